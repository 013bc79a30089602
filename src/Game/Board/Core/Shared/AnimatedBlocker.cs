using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GameCore;

/// <summary>Shows how a blocker holds, breaks and goes, each by a clip of its name.</summary>
public class AnimatedBlocker : Component
{
    [Stored] protected string m_BlockKey = "Block";
    [Stored] protected string m_BreakKey = "Break";
    [Stored] protected string m_DestroyKey = "Destroy";

    /// <summary>The player on the same object when none is given.</summary>
    public ClipPlayer m_Animation;

    /// <summary>Raised for every pose.</summary>
    public SceneEvent m_OnUpdate = new();

    /// <summary>The clip that plays now; a new one brings it to its end.</summary>
    [NotStored] public Tween CurrentTween;

    List<string> m_Animations;

    public string BlockKey => m_BlockKey;
    public string BreakKey => m_BreakKey;
    public string DestroyKey => m_DestroyKey;

    public ClipPlayer Animation => m_Animation != null ? m_Animation : m_Animation = Get<ClipPlayer>();

    public List<string> Animations => m_Animations ??= [.. Animation.States.Select(state => state.Clip.Name)];

    public Tween GetAnimationTween(string key) => GetAnimationTween(Animation[key].Clip);

    public Tween GetAnimationTween(string key, float time) => GetAnimationTween(Animation[key].Clip, time);

    public Tween GetAnimationTween(Clip clip) => GetAnimationTween(clip, clip.Length);

    /// <summary>Plays the clip within that time, however long it is.</summary>
    public virtual Tween GetAnimationTween(Clip clip, float time)
    {
        CurrentTween.Kill(completes: true);
        return CurrentTween = Tween.Value(0, clip.Length, time, at =>
        {
            clip.Pose(SceneObject, at);
            m_OnUpdate.Raise();
        }).Of(this);
    }
}

/// <summary>The knot of a rope.</summary>
public sealed class KnotEffect : AnimatedBlocker;
