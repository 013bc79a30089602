using System.Buffers;

namespace Engine;

/// <summary>One playing of a clip. Only the mixer touches it, under its lock.</summary>
sealed class Voice(SoundClip clip, SoundSource source, bool isOneShot)
{
    /// <summary>Frames: what hasn't come after ten seconds will never come.</summary>
    const int LongestSilence = 10 * Mixer.Rate;

    // The first frame repeats the last one of the block before, so that every sample has a neighbour to blend with.
    float[] block = [];
    ISampleReader? reader;
    int filled;

    /// <summary>Where in the block the next sample lies, in frames and parts of a frame. Beyond its end, what lies between is left out.</summary>
    double at;

    /// <summary>The clip's frame that follows the block.</summary>
    int next;

    /// <summary>Frames that passed in silence because the clip's samples weren't there.</summary>
    int missed;

    // Follows the wished volume over some milliseconds, because a jump would click.
    float volume = source.Volume;

    public bool IsOver { get; private set; }
    public bool IsPaused { get; set; }

    /// <summary>Set to end the voice: it fades out within a few milliseconds.</summary>
    public bool IsEnding { get; set; }

    public bool IsOneShot => isOneShot;
    public SoundClip Clip => clip;

    /// <summary>By the mixer's time.</summary>
    public double StartedAt { get; init; }

    /// <summary>Which of the source's steps it sounds on.</summary>
    public int Step { get; init; }

    /// <summary>Its own part of the pitch.</summary>
    public float Tuning { get; init; } = 1;

    public float Seconds => (float)(Position / clip.Rate);

    double Position => next - filled + at;

    double Pitch => Math.Max(0, source.Pitch) * Tuning;

    bool Loops => source.Loop && !IsOneShot && clip.Frames > 0;

    /// <param name="into">Left and right in turn.</param>
    /// <param name="rate">Frames a second.</param>
    /// <param name="waits">For samples that aren't there yet. Otherwise there is silence until they are.</param>
    public void Mix(Span<float> into, int rate, bool waits)
    {
        // One that was never heard needs no fading out, and so no samples.
        if (IsEnding && reader is null)
        {
            IsOver = true;
            return;
        }
        var step = Pitch * clip.Rate / rate;
        var wished = IsEnding ? 0 : source.Volume;
        var change = (wished - volume) / Math.Min(into.Length / 2, rate / 200);
        for (var i = 0; i < into.Length; i += 2)
        {
            if (at >= filled - 1 && !TryFill(waits))
            {
                missed += (into.Length - i) / 2;
                return;
            }
            var left = (int)at * 2;
            var part = (float)(at - (int)at);
            volume = change > 0 ? Math.Min(volume + change, wished) : Math.Max(volume + change, wished);
            into[i] += (block[left] + (block[left + 2] - block[left]) * part) * volume;
            into[i + 1] += (block[left + 1] + (block[left + 3] - block[left + 1]) * part) * volume;
            at += step;
        }
        IsOver = IsEnding && volume == 0;
    }

    /// <summary>Lets time pass without a sound.</summary>
    public void Skip(double seconds)
    {
        at += seconds * clip.Rate * Pitch;
        if (Loops && reader is null)
            at %= clip.Frames;
        IsOver = IsEnding || (Position >= clip.Frames && !Loops);
    }

    public void Close()
    {
        if (reader is null)
            return;
        reader.Dispose();
        reader = null;
        ArrayPool<float>.Shared.Return(block);
    }

    // A damaged clip ends here: the others play on.
    bool TryFill(bool waits)
    {
        try
        {
            return Fill(waits);
        }
        catch (Exception exception)
        {
            IsOver = true;
            EngineLog.Exception(exception, $"sound {clip.Name}");
            return false;
        }
    }

    /// <summary>Reads on until the block has the next sample. False when the clip is over, or that sample isn't there yet.</summary>
    bool Fill(bool waits)
    {
        if (reader is null)
        {
            block = ArrayPool<float>.Shared.Rent(1024);
            reader = clip.Read();
        }
        while (at >= filled - 1)
        {
            if (!waits && !reader.IsReady)
            {
                IsOver = IsEnding;
                return missed < LongestSilence ? false : throw new TimeoutException("it can't be unpacked");
            }
            missed = 0;
            if (filled > 1)
            {
                block.AsSpan((filled - 1) * 2, 2).CopyTo(block);
                at -= filled - 1;
                filled = 1;
            }
            var read = reader.Read(block.AsSpan(filled * 2));
            if (read == 0)
            {
                IsOver = !Loops || next == 0;
                if (IsOver)
                    return false;
                // The clip's first frame follows its last without a gap.
                next = 0;
            }
            next += read;
            filled += read;
        }
        return true;
    }
}
