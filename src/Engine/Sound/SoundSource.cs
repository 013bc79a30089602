namespace Engine;

/// <summary>Plays a clip: one at a time from its beginning, and any number of one-shots on top.</summary>
public sealed class SoundSource : Component
{
    public SoundClip? Clip;

    /// <summary>0 to 1; playing sounds, one-shots too, follow it.</summary>
    public float Volume = 1;

    /// <summary>Speed and height together; 1 as recorded.</summary>
    public float Pitch = 1;

    public bool Loop;

    /// <summary>Starts by itself each time the object becomes active.</summary>
    public bool PlaysOnCreation;

    [NotStored] Voice? voice;

    /// <summary>False also while paused.</summary>
    public bool IsPlaying => voice is { IsOver: false, IsPaused: false, IsEnding: false };

    /// <summary>Seconds from the clip's beginning.</summary>
    public float Time
    {
        get => voice is { IsOver: false } ? voice.Seconds : 0;
        set
        {
            if (voice is { } current)
                World.Mixer.Change(() => current.Seconds = value);
        }
    }

    /// <summary>Plays the clip from its beginning.</summary>
    public void Play()
    {
        Stop();
        if (Clip is { IsDestroyed: false } clip && IsActive)
            voice = World.Mixer.Start(clip, this, isOneShot: false);
    }

    /// <summary>Plays a clip, the own one unless another is given, beside what is playing already.</summary>
    public void PlayOneShot(SoundClip? clip = null)
    {
        clip ??= Clip;
        if (clip is { IsDestroyed: false } && IsActive)
            World.Mixer.Start(clip, this, isOneShot: true);
    }

    public void Pause()
    {
        if (voice is { } current)
            World.Mixer.Change(() => current.IsPaused = true);
    }

    public void Resume()
    {
        if (voice is { } current)
            World.Mixer.Change(() => current.IsPaused = false);
    }

    public void Stop()
    {
        if (voice is { } current)
            World.Mixer.Change(() => (current.IsEnding, current.IsPaused) = (true, false));
        voice = null;
    }

    protected internal override void OnEnabled()
    {
        if (PlaysOnCreation)
            Play();
    }

    protected internal override void OnDisabled() => Stop();
}
