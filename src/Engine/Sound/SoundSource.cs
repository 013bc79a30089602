namespace Engine;

/// <summary>Plays a clip: one at a time from its beginning, and any number of one-shots on top.</summary>
public sealed class SoundSource : Component
{
    public SoundClip? Clip;

    /// <summary>0 to 1; playing sounds, one-shots too, follow it.</summary>
    public float Volume = 1;

    /// <summary>Speed and height together; 1 as recorded.</summary>
    public float Pitch = 1;

    /// <summary>By how much of its pitch each playing differs from the others, up and down.</summary>
    public float Variety;

    /// <summary>Factors of the pitch, from low to high: a start of the clip while another sounds, wherever that was, goes a step on.</summary>
    public float[] Steps = [];

    public bool Loop;

    /// <summary>Starts by itself each time the object becomes active.</summary>
    public bool PlaysOnCreation;

    Voice? Voice { get; set; }

    /// <summary>False also while paused.</summary>
    public bool IsPlaying => Voice is { IsOver: false, IsPaused: false, IsEnding: false };

    /// <summary>Seconds from the clip's beginning.</summary>
    public float Time => Voice is { IsOver: false } voice ? voice.Seconds : 0;

    /// <summary>Plays the clip from its beginning, unless an effect has only just begun.</summary>
    public void Play()
    {
        if (Clip is not { IsDestroyed: false } clip || !IsActive)
            Stop();
        else if (World.Mixer.Start(clip, this, isOneShot: false) is { } voice)
        {
            Stop();
            Voice = voice;
        }
    }

    /// <summary>Plays a clip, the own one unless another is given, beside what is playing already.</summary>
    public void PlayOneShot(SoundClip? clip = null)
    {
        clip ??= Clip;
        if (clip is { IsDestroyed: false } && IsActive)
            World.Mixer.Start(clip, this, isOneShot: true);
    }

    public void Pause() => Change(true, static (voice, paused) => voice.IsPaused = paused);

    /// <summary>Goes on where it was paused.</summary>
    public void Resume() => Change(false, static (voice, paused) => voice.IsPaused = paused);

    public void Stop()
    {
        Change(true, static (voice, ending) => (voice.IsEnding, voice.IsPaused) = (ending, false));
        Voice = null;
    }

    void Change<T>(T value, Action<Voice, T> change)
    {
        if (Voice is { } voice)
            World.Mixer.Change(voice, value, change);
    }

    protected internal override void OnEnabled()
    {
        if (PlaysOnCreation)
            Play();
    }

    protected internal override void OnDisabled() => Stop();
}
