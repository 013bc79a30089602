namespace Engine;

/// <summary>
/// Many sounds at once get quieter together instead of being cut off. What it gives is four milliseconds old: it is
/// down before a peak comes.
/// </summary>
sealed class Limiter
{
    /// <summary>Between two samples the wave rises a little higher, so that a device needs some room.</summary>
    const float Ceiling = 0.84f;

    /// <summary>Two milliseconds of samples, left and right in turn.</summary>
    const int Piece = Mixer.Rate / 500 * 2;

    /// <summary>What it may get louder within a piece: all in 0.4 seconds.</summary>
    const float Rise = Piece / 2 / (0.4f * Mixer.Rate);

    float[] leaving = new float[Piece], waiting = new float[Piece], coming = new float[Piece];
    float waitingPeak;
    int at;

    // The gain runs straight from one end of the leaving piece to the other.
    float first = 1, last = 1;

    public void Pass(Span<float> samples, float volume)
    {
        for (var i = 0; i < samples.Length; i++)
        {
            coming[at] = samples[i];
            samples[i] = leaving[at] * (first + (last - first) * at / Piece);
            if (++at == Piece)
                TakeNext(volume);
        }
    }

    void TakeNext(float volume)
    {
        var peak = 0f;
        foreach (var sample in coming)
            peak = Math.Max(peak, Math.Abs(sample));
        // It suits both pieces that meet here.
        var allowed = Ceiling / Math.Max(Ceiling, volume * Math.Max(peak, waitingPeak)) * volume;
        (first, last) = (last, Math.Min(last + Rise, allowed));
        (leaving, waiting, coming) = (waiting, coming, leaving);
        (waitingPeak, at) = (peak, 0);
    }
}
