using System.Threading.Channels;

namespace Engine;

/// <summary>
/// Has a clip unpacked on another thread, some pieces ahead of what is heard and across its end. So nobody waits for the decoder:
/// neither whoever mixes nor the game, which shares a lock with him.
/// </summary>
sealed class SamplesAhead : ISampleReader
{
    const int Pieces = 5;

    readonly Channel<Piece> free = Channel.CreateUnbounded<Piece>();
    readonly Channel<Piece> unpacked = Channel.CreateUnbounded<Piece>();

    /// <summary>The piece that is heard: at first an empty one.</summary>
    Piece piece = new();
    int at;

    public SamplesAhead(Func<ISampleReader> open)
    {
        for (var i = 1; i < Pieces; i++)
            free.Writer.TryWrite(new Piece());
        Task.Factory.StartNew(() => Unpack(open), default, TaskCreationOptions.None, UnpackingThreads.Ready);
    }

    public bool IsReady => at < piece.Length || unpacked.Reader.Count > 0 || unpacked.Reader.Completion.IsCompleted;

    public int Read(Span<float> stereo)
    {
        if (at == piece.Length)
        {
            var heard = piece;
            while (!unpacked.Reader.TryRead(out piece!))
                unpacked.Reader.WaitToReadAsync().AsTask().GetAwaiter().GetResult();
            at = 0;
            free.Writer.TryWrite(heard);
        }
        var count = Math.Min(stereo.Length, piece.Length - at);
        piece.Samples.AsSpan(at, count).CopyTo(stereo);
        at += count;
        return count / 2;
    }

    public void Dispose() => free.Writer.Complete();

    /// <summary>Goes on whenever a piece has been heard, always on the threads on which it began.</summary>
    async Task Unpack(Func<ISampleReader> open)
    {
        try
        {
            using var decoder = open();
            // Reading all as one sequence would go through the shared threads between two pieces.
            while (await free.Reader.WaitToReadAsync())
                while (free.Reader.TryRead(out var next))
                {
                    next.Length = decoder.Read(next.Samples) * 2;
                    unpacked.Writer.TryWrite(next);
                }
        }
        catch (Exception exception)
        {
            unpacked.Writer.Complete(exception);
        }
    }

    /// <summary>A fifth of a second. An empty one is the clip's end, after which it begins again.</summary>
    sealed class Piece
    {
        public readonly float[] Samples = new float[Mixer.Rate / 5 * 2];
        public int Length;
    }
}
