namespace Engine;

/// <summary>
/// Adds up all that sounds. A sound device asks it for samples from its own thread; without one the world's steps
/// let the time of every sound pass, so that whoever waits for its end goes on.
/// </summary>
public sealed class Mixer
{
    const int MostVoices = 48;

    /// <summary>Seconds between two starts of one effect. Closer ones only add up to a louder one, or to a buzz.</summary>
    const float LeastDistance = 0.08f;

    /// <summary>The same where the next one sounds a step higher, and so is heard beside the last.</summary>
    const float LeastDistanceOfSteps = 0.035f;

    readonly Lock @lock = new();
    readonly List<Voice> voices = [];
    readonly Limiter limiter = new();
    double now;
    int started;

    /// <summary>Samples a second of what <see cref="Mix"/> gives. The game's own sounds are recorded at this rate and so pass unchanged.</summary>
    public const int Rate = 44100;

    /// <summary>The volume of everything.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>Whether a device takes the samples and so moves time on.</summary>
    public bool HasDevice
    {
        get;
        set
        {
            // Else the device would wait for them at its first sound.
            _ = UnpackingThreads.Ready;
            field = value;
        }
    }

    /// <summary>Gives the next samples, left and right in turn. A device gets them at once, also while music is still being unpacked.</summary>
    public void Mix(Span<float> stereo)
    {
        stereo.Clear();
        lock (@lock)
        {
            foreach (var voice in voices)
                if (!voice.IsPaused)
                    voice.Mix(stereo, Rate, waits: !HasDevice);
            RemoveEnded();
            now += stereo.Length / 2 / (double)Rate;
        }
        limiter.Pass(stereo, Volume);
    }

    internal void Advance(float seconds)
    {
        if (HasDevice)
            return;
        lock (@lock)
        {
            foreach (var voice in voices)
                if (!voice.IsPaused)
                    voice.Skip(seconds);
            RemoveEnded();
            now += seconds;
        }
    }

    /// <returns>Null for an effect that has only just begun, wherever it is played: one of them is enough.</returns>
    internal Voice? Start(SoundClip clip, SoundSource source, bool isOneShot)
    {
        lock (@lock)
        {
            var before = voices.FindLast(voice => voice.Clip == clip && !voice.IsEnding);
            var isEffect = !clip.IsStreamed && (isOneShot || !source.Loop);
            var step = before is null ? 0 : Math.Min(before.Step + 1, source.Steps.Length - 1);
            if (isEffect && before is not null && now - before.StartedAt < (step > before.Step ? LeastDistanceOfSteps : LeastDistance))
                return null;
            if (voices.Count >= MostVoices && voices.Find(static other => other is { IsOneShot: true, IsEnding: false }) is { } oldest)
                oldest.IsEnding = true;
            // Multiples of the golden ratio are spread evenly, and no two that follow each other are close.
            var detuning = (started++ * 0.618034f % 1 * 2 - 1) * source.Variety;
            var voice = new Voice(clip, source, isOneShot)
            {
                StartedAt = now,
                Step = step,
                Tuning = (source.Steps.Length > 0 ? source.Steps[step] : 1) * (1 + detuning),
            };
            voices.Add(voice);
            return voice;
        }
    }

    internal void Change<T>(Voice voice, T value, Action<Voice, T> change)
    {
        lock (@lock)
            change(voice, value);
    }

    /// <summary>Ends all that sounds.</summary>
    internal void Close()
    {
        lock (@lock)
        {
            voices.ForEach(static voice => voice.Close());
            voices.Clear();
        }
    }

    void RemoveEnded()
    {
        for (var i = voices.Count - 1; i >= 0; i--)
            if (voices[i].IsOver)
            {
                voices[i].Close();
                voices.RemoveAt(i);
            }
    }
}
