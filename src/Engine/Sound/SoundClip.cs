using NVorbis;

namespace Engine;

/// <summary>A recorded sound, kept as Ogg Vorbis. A short one is unpacked once, music bit by bit while it plays.</summary>
public sealed class SoundClip : EngineObject
{
    readonly byte[] file;
    readonly Lazy<float[]> samples;

    public SoundClip(string name, byte[] file, bool isStreamed = false) : this(name, file, isStreamed, 0, 0)
    {
        using var reader = Open();
        Rate = reader.SampleRate;
        Frames = (int)reader.TotalSamples;
    }

    internal SoundClip(string name, byte[] file, bool isStreamed, int rate, int frames)
    {
        Name = name;
        IsStreamed = isStreamed;
        this.file = file;
        Rate = rate;
        Frames = frames;
        samples = new(Unpack);
    }

    /// <summary>Plain samples made by the program, left and right in turn.</summary>
    public SoundClip(string name, float[] stereo, int rate)
    {
        Name = name;
        Rate = rate;
        Frames = stereo.Length / 2;
        file = [];
        samples = new(stereo);
    }

    public bool IsStreamed { get; }

    /// <summary>Seconds.</summary>
    public float Length => Frames / (float)Rate;

    /// <summary>Unpacks a kept sound now, on any thread, so that its first playing doesn't wait for that.</summary>
    public void Prepare()
    {
        if (!IsStreamed)
            _ = samples.Value;
    }

    internal int Rate { get; }
    internal int Frames { get; }
    internal byte[] Encoded => file;

    internal ISampleReader Read() => IsStreamed ? new VorbisSamples(Open()) : new KeptSamples(samples.Value);

    VorbisReader Open()
    {
        try
        {
            return new VorbisReader(new MemoryStream(file, writable: false));
        }
        catch (Exception exception)
        {
            throw new ContentException($"the sound \"{Name}\" can't be read: {exception.Message}", exception);
        }
    }

    float[] Unpack()
    {
        var unpacked = new float[Frames * 2];
        using var reader = new VorbisSamples(Open());
        for (var at = 0; at < unpacked.Length && reader.Read(unpacked.AsSpan(at)) is > 0 and var frames;)
            at += frames * 2;
        return unpacked;
    }
}

/// <summary>Hands out a clip's samples in order, left and right in turn.</summary>
interface ISampleReader : IDisposable
{
    /// <summary>Fills whole frames and tells how many; 0 at the end.</summary>
    int Read(Span<float> stereo);
    void Seek(int frame);
}

sealed class KeptSamples(float[] samples) : ISampleReader
{
    int at;

    public int Read(Span<float> stereo)
    {
        var count = Math.Min(stereo.Length, samples.Length - at);
        samples.AsSpan(at, count).CopyTo(stereo);
        at += count;
        return count / 2;
    }

    public void Seek(int frame) => at = Math.Min(frame * 2, samples.Length);
    public void Dispose() { }
}

sealed class VorbisSamples(VorbisReader reader) : ISampleReader
{
    readonly float[] mono = reader.Channels == 1 ? new float[1024] : [];
    bool isAtEnd;

    public int Read(Span<float> stereo)
    {
        if (isAtEnd)
            return 0;
        if (reader.Channels != 1)
            return reader.ReadSamples(stereo) / 2;
        var frames = reader.ReadSamples(mono.AsSpan(0, Math.Min(mono.Length, stereo.Length / 2)));
        for (var i = 0; i < frames; i++)
            stereo[i * 2] = stereo[i * 2 + 1] = mono[i];
        return frames;
    }

    public void Seek(int frame)
    {
        // The reader finds its pages only after it has seen the last one, and none for the very end.
        isAtEnd = frame >= reader.TotalSamples;
        if (!isAtEnd)
            reader.SeekTo(frame);
    }

    public void Dispose() => reader.Dispose();
}
