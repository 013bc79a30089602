namespace Engine;

/// <summary>
/// Adds up all that sounds. A sound device asks it for samples from its own thread; without one the world's steps
/// let the time of every sound pass, so that whoever waits for its end goes on.
/// </summary>
public sealed class Mixer
{
    const int MostVoices = 48;

    readonly Lock @lock = new();
    readonly List<Voice> voices = [];
    float loudness = 1;

    /// <summary>Samples a second of what <see cref="Mix"/> gives. The game's own sounds are recorded at this rate and so pass unchanged.</summary>
    public const int Rate = 44100;

    // Seconds in which the whole gets quieter before a peak, and louder again after it.
    const float Attack = 0.002f;
    const float Release = 0.4f;

    /// <summary>The volume of everything.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>Whether a device takes the samples and so moves time on.</summary>
    public bool HasDevice { get; set; }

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
        }
        Limit(stereo);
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
        }
    }

    internal Voice Start(SoundClip clip, SoundSource source, bool isOneShot)
    {
        lock (@lock)
        {
            if (voices.Count >= MostVoices && voices.Find(static other => other is { IsOneShot: true, IsEnding: false }) is { } oldest)
                oldest.IsEnding = true;
            var voice = new Voice(clip, source, isOneShot);
            voices.Add(voice);
            return voice;
        }
    }

    internal void Change<T>(Voice voice, T value, Action<Voice, T> change)
    {
        lock (@lock)
            change(voice, value);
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

    // Many sounds at once get quieter together instead of being cut off.
    void Limit(Span<float> stereo)
    {
        var peak = 0f;
        foreach (var sample in stereo)
            peak = Math.Max(peak, Math.Abs(sample));
        var wished = Volume * (peak * Volume > 0.98f ? 0.98f / (peak * Volume) : 1);
        var change = wished < loudness ? (wished - loudness) / (Attack * Rate) : 1 / (Release * Rate);
        for (var i = 0; i < stereo.Length; i += 2)
        {
            loudness = change < 0 ? Math.Max(loudness + change, wished) : Math.Min(loudness + change, wished);
            stereo[i] = Math.Clamp(stereo[i] * loudness, -1, 1);
            stereo[i + 1] = Math.Clamp(stereo[i + 1] * loudness, -1, 1);
        }
    }
}
