using System;

static class RandomSource
{
    static readonly Random shared = new();

    /// <summary>The same draws for the same seed; without one, the game's own random source.</summary>
    public static Random From(int? seed) => seed is { } value ? new Random(value) : shared;
}
