using Engine;

#if PLUGINS
namespace OvellPlugins.Tweens.Extentions.Animations;
#else
namespace RorirIzido.Extentions.Animations;
#endif

/// <summary>Plays clips as tweens of the clip's time, with all that tweens can do. No clip event is raised.</summary>
public static class AnimationExtentions
{
    /// <summary>Plays the player's clip of that name.</summary>
    public static CTween<float> GetAnimationTween(this ClipPlayer animation, string key) => animation.GetAnimationTween(Find(animation, key));
    public static CTween<float> GetAnimationTween(this ClipPlayer animation, string key, float time) => animation.GetAnimationTween(Find(animation, key), time);

    public static CTween<float> GetAnimationTween(this ClipPlayer animation, Clip clip) => animation.SceneObject.DoClip(clip);
    public static CTween<float> GetAnimationTween(this ClipPlayer animation, Clip clip, float time) => animation.SceneObject.DoClip(clip, time);

    public static CTween<float> DoClip(this SceneObject animation, Clip clip) => animation.DoClip(clip, clip.Length);
    public static CTween<float> DoClip(this SceneObject animation, Clip clip, float time) => Sample(animation, clip, 0, clip.Length, time);

    public static CTween<float> DoClipInvert(this SceneObject animation, Clip clip) => animation.DoClipInvert(clip, clip.Length);
    public static CTween<float> DoClipInvert(this SceneObject animation, Clip clip, float time) => Sample(animation, clip, clip.Length, 0, time);

    static CTween<float> Sample(SceneObject target, Clip clip, float from, float to, float time) =>
        CTween.Do(from, to, time, at => clip.Pose(target, at)).Of(target);

    // An empty clip in place of a missing one lets the caller's queue go on.
    static Clip Find(ClipPlayer animation, string key)
    {
        if (animation[key]?.Clip is { } clip)
            return clip;
        EngineLog.Error($"{animation} has no clip \"{key}\"");
        return new Clip(key, 0);
    }
}
