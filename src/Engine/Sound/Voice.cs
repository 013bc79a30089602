using System.Buffers;

namespace Engine;

/// <summary>One playing of a clip. Only the mixer touches it, under its lock.</summary>
sealed class Voice(SoundClip clip, SoundSource source, bool isOneShot)
{
    // The first frame repeats the last one of the block before, so that every sample has a neighbour to blend with.
    float[] block = [];
    ISampleReader? reader;
    int filled;

    /// <summary>Where in the block the next sample lies, in frames and parts of a frame.</summary>
    double at;

    /// <summary>The clip's frame at the block's beginning.</summary>
    int start;

    // Follows the wished volume over some milliseconds, because a jump would click.
    float volume = source.Volume;

    public bool IsOver { get; private set; }
    public bool IsPaused { get; set; }

    /// <summary>Set to end the voice: it fades out within a few milliseconds.</summary>
    public bool IsEnding { get; set; }

    public bool IsOneShot => isOneShot;

    public float Seconds
    {
        get => (float)((start + at) / clip.Rate);
        set
        {
            start = Math.Clamp((int)(value * clip.Rate), 0, clip.Frames);
            (at, filled) = (0, 0);
            reader?.Seek(start);
        }
    }

    bool Loops => source.Loop && !IsOneShot;

    public void Mix(Span<float> into, int rate)
    {
        var step = (double)clip.Rate / rate * Math.Max(0, source.Pitch);
        var wished = IsEnding ? 0 : source.Volume;
        var change = (wished - volume) / Math.Min(into.Length / 2, rate / 200);
        for (var i = 0; i < into.Length; i += 2)
        {
            if (at >= filled - 1 && !TryFill())
                return;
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
        var position = Seconds + seconds * Math.Max(0, source.Pitch);
        if (position >= clip.Length && Loops && clip.Frames > 0)
            position %= clip.Length;
        IsOver = position >= clip.Length || IsEnding;
        Seconds = (float)position;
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
    bool TryFill()
    {
        try
        {
            IsOver = !Fill();
        }
        catch (Exception exception)
        {
            IsOver = true;
            EngineLog.Exception(exception, $"sound {clip.Name}");
        }
        return !IsOver;
    }

    bool Fill()
    {
        if (reader is null)
        {
            block = ArrayPool<float>.Shared.Rent(1024);
            reader = clip.Read();
            reader.Seek(start);
        }
        var kept = 0;
        if (filled > 0)
        {
            block.AsSpan((filled - 1) * 2, 2).CopyTo(block);
            start += filled - 1;
            at -= filled - 1;
            kept = 1;
        }
        filled = kept;
        while (at >= filled - 1)
        {
            var read = reader.Read(block.AsSpan(filled * 2));
            if (read > 0)
            {
                filled += read;
                continue;
            }
            if (!Loops || clip.Frames == 0)
                return false;
            // The clip's first frame follows its last without a gap.
            start = -filled;
            reader.Seek(0);
        }
        return true;
    }
}
