using System.Numerics;

namespace Engine;

/// <summary>The one source of chance: the same seed gives the same game on every machine.</summary>
public sealed class RandomSource
{
    ulong a, b;

    public RandomSource(ulong seed) => Seed = seed;

    /// <summary>The seed that was set last; setting it starts the row anew.</summary>
    public ulong Seed
    {
        get;
        set
        {
            field = value;
            a = Scramble(value + 0x9E3779B97F4A7C15);
            b = Scramble(value + 0x3C6EF372FE94F82A);
        }
    }

    /// <summary>0 to 1, both included.</summary>
    public float Value => (Next() >> 40) / (float)((1 << 24) - 1);

    /// <summary>Both ends included.</summary>
    public float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>The upper end is left out; an empty range gives its lower end.</summary>
    public int Range(int min, int max) =>
        max <= min ? min : (int)(min + (long)((UInt128)Next() * (ulong)((long)max - min) >> 64));

    public Vector2 InsideUnitCircle => OnUnitCircle * MathF.Sqrt(Value);

    public Vector2 OnUnitCircle
    {
        get
        {
            var (sin, cos) = MathF.SinCos(Range(0, MathF.Tau));
            return new(cos, sin);
        }
    }

    // xoroshiro128+
    ulong Next()
    {
        var result = a + b;
        b ^= a;
        a = BitOperations.RotateLeft(a, 24) ^ b ^ (b << 16);
        b = BitOperations.RotateLeft(b, 37);
        return result;
    }

    static ulong Scramble(ulong x)
    {
        x = (x ^ (x >> 30)) * 0xBF58476D1CE4E5B9;
        x = (x ^ (x >> 27)) * 0x94D049BB133111EB;
        return x ^ (x >> 31);
    }
}
