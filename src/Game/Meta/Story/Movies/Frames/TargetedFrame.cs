using Engine;
using GlobalExtentions;

namespace Meta.Story;

/// <summary>A frame that finds its object by a path. One that it doesn't find is looked for again the next time.</summary>
public abstract class TargetedFrame : Frame, IHasTarget
{
    public abstract string TargetPath { get; protected set; }

    /// <summary>Each piece of the path is a regular expression.</summary>
    protected virtual bool IsPattern => false;

    public virtual void SetTarget(SceneObject target) => TargetPath = ScenePathAttribute.GetScenePath(target);
    public virtual void SetTarget(string path) => TargetPath = path;

    /// <summary>Null, and an error in the log, when nothing is there.</summary>
    protected SceneObject FindTarget() => IsPattern ? SceneObject.Scene.FindByRegexPath(TargetPath) : SceneObject.Scene.Find(TargetPath);
}
