using Engine;
using GlobalExtentions;

namespace Meta.Story;

/// <summary>A frame that finds its object by a path. One that it doesn't find is looked for again the next time.</summary>
public abstract class TargetedFrame : Frame, IHasTarget
{
    /// <summary>A path can't tell two objects of one name apart.</summary>
    SceneObject aimedAt;

    public abstract string TargetPath { get; protected set; }

    /// <summary>Each piece of the path is a regular expression.</summary>
    protected virtual bool IsPattern => false;

    public virtual void SetTarget(SceneObject target) => (aimedAt, TargetPath) = (target, ScenePathAttribute.GetScenePath(target));
    public virtual void SetTarget(string path) => (aimedAt, TargetPath) = (null, path);

    /// <summary>Whether the path leads to an object of the running scene. One that is empty is given later.</summary>
    public bool FindsTarget() => TargetPath is null or "" || FindTarget() != null;

    /// <summary>Null, and an error in the log, when nothing is there.</summary>
    protected SceneObject FindTarget()
    {
        if (aimedAt != null)
            return aimedAt;
        return IsPattern ? SceneObject.Scene.FindByRegexPath(TargetPath) : SceneObject.Scene.Find(TargetPath);
    }
}
