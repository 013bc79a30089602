namespace Engine;

/// <summary>
/// Has a clip unpacked on another thread, one piece ahead of what is heard. So nobody waits for the decoder: neither
/// whoever mixes nor the game, which shares a lock with him.
/// </summary>
sealed class SamplesAhead : ISampleReader
{
    readonly Func<ISampleReader> open;
    ISampleReader? decoder;

    // Half a second each.
    float[] piece = new float[Mixer.Rate];
    float[] following = new float[Mixer.Rate];
    Task<int> coming;
    int at, end;

    public SamplesAhead(Func<ISampleReader> open)
    {
        this.open = open;
        coming = ReadOn();
    }

    public bool IsReady => at < end || coming.IsCompleted;

    public int Read(Span<float> stereo)
    {
        if (at == end)
        {
            (at, end) = (0, coming.GetAwaiter().GetResult() * 2);
            (piece, following) = (following, piece);
            coming = ReadOn();
        }
        var count = Math.Min(stereo.Length, end - at);
        piece.AsSpan(at, count).CopyTo(stereo);
        at += count;
        return count / 2;
    }

    public void Dispose() => coming.ContinueWith(_ => decoder?.Dispose(), TaskScheduler.Default);

    // A thread of its own: the shared ones may all be busy with loading a scene.
    Task<int> ReadOn() =>
        Task.Factory.StartNew(() => (decoder ??= open()).Read(following), default, TaskCreationOptions.LongRunning, TaskScheduler.Default);
}
