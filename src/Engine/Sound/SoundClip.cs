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
        Decode = () => new VorbisSamples(Open());
        samples = new(Unpack);
    }

    /// <summary>Plain samples made by the program, left and right in turn.</summary>
    public SoundClip(string name, float[] stereo, int rate)
    {
        Name = name;
        Rate = rate;
        Frames = stereo.Length / 2;
        file = [];
        Decode = () => new KeptSamples(stereo);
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

    /// <summary>Begins to unpack the file.</summary>
    internal Func<ISampleReader> Decode { private get; init; }

    /// <summary>Costs whoever mixes next to nothing: what isn't unpacked yet, another thread unpacks.</summary>
    internal ISampleReader Read()
    {
        if (IsStreamed)
            return new SamplesAhead(Decode);
        return samples.IsValueCreated ? new KeptSamples(samples.Value) : new SamplesAhead(() => new KeptSamples(samples.Value));
    }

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
        using var reader = Decode();
        for (var at = 0; at < unpacked.Length && reader.Read(unpacked.AsSpan(at)) is > 0 and var frames;)
            at += frames * 2;
        return unpacked;
    }
}

/// <summary>Hands out a clip's samples in order, left and right in turn.</summary>
interface ISampleReader : IDisposable
{
    /// <summary>Whether <see cref="Read"/> has an answer without waiting.</summary>
    bool IsReady => true;

    /// <summary>Fills whole frames and tells how many: 0 at the end, after which the clip begins again.</summary>
    int Read(Span<float> stereo);
}

sealed class KeptSamples(float[] samples) : ISampleReader
{
    int at;

    public int Read(Span<float> stereo)
    {
        var count = Math.Min(stereo.Length, samples.Length - at);
        samples.AsSpan(at, count).CopyTo(stereo);
        at = count == 0 ? 0 : at + count;
        return count / 2;
    }

    public void Dispose() { }
}

sealed class VorbisSamples(VorbisReader reader) : ISampleReader
{
    public int Read(Span<float> stereo)
    {
        var isMono = reader.Channels == 1;
        var frames = isMono ? reader.ReadSamples(stereo[..(stereo.Length / 2)]) : reader.ReadSamples(stereo) / 2;
        if (isMono)
            for (var i = frames - 1; i >= 0; i--)
                stereo[i * 2] = stereo[i * 2 + 1] = stereo[i];
        // Only the very beginning can be sought: at some other places the reader never comes back.
        if (frames == 0)
            reader.SeekTo(0);
        return frames;
    }

    public void Dispose() => reader.Dispose();
}
