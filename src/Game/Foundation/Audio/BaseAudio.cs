using Engine;

namespace MatchAudio;

/// <summary>
/// Plays the clip of the sound source on its own object, as loud as its group allows. Without a clip it is silent.
/// </summary>
public abstract class BaseAudio : Component
{
    /// <summary>The player's own part of the volume, 0 to 1.</summary>
    public float LocalVolume = 1;

    public bool Loop;

    public virtual SoundSource audioSource => SceneObject.GetOrAdd<SoundSource>();

    /// <summary>The group whose switch counts.</summary>
    public virtual Audio GetAudio => AudioManager.Sound;

    /// <summary>Where the next sound comes from.</summary>
    protected virtual SoundSource NextSource() => audioSource;

    protected override void OnCreated() => Initialization();

    protected virtual void Initialization() { }

    public virtual float GetGlobalVolume() => GetAudio.GetVolume();

    public bool IsPlaying() => audioSource.IsPlaying;

    /// <param name="volume">That of the group.</param>
    public virtual void ApplyVolume(float volume) => audioSource.Volume = LocalVolume * volume;

    /// <summary>Plays from the beginning.</summary>
    [Operation]
    public virtual void Play() => Ready()?.Play();

    /// <summary>Plays once, on top of what plays already.</summary>
    [Operation]
    public virtual void PlayOneShot()
    {
        if (Ready() is not { } source)
            return;
        source.Loop = false;
        source.PlayOneShot();
    }

    [Operation]
    public virtual void PlayLoop()
    {
        if (Ready() is not { } source)
            return;
        source.Loop = true;
        source.Play();
    }

    /// <summary>Seconds.</summary>
    public virtual float Duration() => audioSource.Clip.IfAlive()?.Length ?? 0;

    [Operation]
    public virtual void Pause() => audioSource.Pause();

    [Operation]
    public virtual void UnPause()
    {
        ApplyVolume(GetGlobalVolume());
        audioSource.Resume();
    }

    [Operation]
    public virtual void Stop() => audioSource.Stop();

    public virtual void SetAudioClip(SoundClip clip)
    {
        audioSource.Stop();
        audioSource.Clip = clip;
    }

    SoundSource Ready()
    {
        var source = NextSource();
        if (source?.Clip == null)
            return null;
        source.Volume = GetGlobalVolume() * LocalVolume;
        return source;
    }
}
