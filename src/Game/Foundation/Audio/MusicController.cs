using Engine;
using RorirIzido;

namespace MatchAudio;

/// <summary>A track that plays on across scenes. A second one of its kind, as a scene that comes again brings, goes at once.</summary>
public class MusicController : BaseAudio
{
    public MusicType music_type;

    bool _isMainMusic;

    CTween fadeTween;

    public MusicType GetMusicType => music_type;

    public override Audio GetAudio => AudioManager.Music;

    protected override void Initialization()
    {
        if (AudioManager.Music.ContainsMusic(music_type))
        {
            // Off first, so that it makes no sound in its last frame.
            SceneObject.Active = false;
            SceneObject.Destroy();
            return;
        }
        _isMainMusic = true;
        AudioManager.Music.AddMusic(music_type, this);
        World.Keep(SceneObject);
        ApplyVolume(GetGlobalVolume());
        audioSource.Loop = Loop;
    }

    protected override void OnDestroyed()
    {
        if (_isMainMusic)
            AudioManager.Music.RemoveMusic(music_type);
    }

    /// <inheritdoc cref="FadeVolumeTweener"/>
    public void FadeVolume(float endVolume = 0, float time = 0.3f, CTweenEase ease = CTweenEase.Linear, bool pauseOnZero = true) =>
        FadeVolumeTweener(endVolume, time, pauseOnZero).SetEase(ease).Play();

    /// <summary>
    /// Fades to a volume, whatever the group's switch says: ask <see cref="Audio.Unmuted"/> first. With
    /// <paramref name="pauseOnZero"/> the track rests at volume 0, and the next such fade goes on from there.
    /// </summary>
    public CTween<float> FadeVolumeTweener(float endVolume = 0, float time = 0.3f, bool pauseOnZero = true)
    {
        fadeTween?.Destroy(true);
        var source = audioSource;
        if (pauseOnZero)
            source.Resume();
        if (!source.IsPlaying)
            source.Play();
        var fade = CTween.Do(() => source.Volume, volume => source.Volume = volume, endVolume, time).Of(source);
        fade.SetOnComplete(() =>
        {
            if (pauseOnZero && endVolume == 0)
                source.Pause();
        });
        fadeTween = fade;
        return fade;
    }
}
