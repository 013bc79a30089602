using System.Numerics;

namespace Engine;

/// <summary>Smooth hills without a pattern, the same at every place for ever: Perlin's noise.</summary>
public static class Noise
{
    /// <summary>0 to 1. On whole coordinates it is one half, and between them it changes gently.</summary>
    public static float At(float x, float y)
    {
        var (left, low) = (MathF.Floor(x), MathF.Floor(y));
        var (column, row) = ((int)left, (int)low);
        var from = new Vector2(x - left, y - low);
        var (across, up) = (Smooth(from.X), Smooth(from.Y));
        var lower = float.Lerp(Slope(column, row, from), Slope(column + 1, row, from - Vector2.UnitX), across);
        var upper = float.Lerp(Slope(column, row + 1, from - Vector2.UnitY), Slope(column + 1, row + 1, from - Vector2.One), across);
        return Math.Clamp(0.5f + float.Lerp(lower, upper, up) / MathF.Sqrt(2), 0, 1);
    }

    static float Smooth(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    /// <summary>The height at a place that a slope through a corner of the grid gives it; each corner's runs in a direction of its own.</summary>
    static float Slope(int column, int row, Vector2 from)
    {
        var mixed = (uint)column * 0x9E3779B1 ^ (uint)row * 0x85EBCA77;
        mixed = (mixed ^ mixed >> 15) * 0x2C1B3C6D;
        var (sin, cos) = MathF.SinCos((mixed >> 8) * (MathF.Tau / (1 << 24)));
        return Vector2.Dot(new(cos, sin), from);
    }
}
