using System;
using System.Numerics;
using Engine;

namespace Game.Ui;

public enum NoiseType { Perlin = 0, Value = 1, Simplex = 2, Voronoi = 3, Worley = 4 }

/// <summary>Layers of one noise, each twice as fine and half as strong as the one before. One layer runs from about -1 to 1.</summary>
public sealed class FractalNoise(NoiseType type, int seed, int octaves, float frequency)
{
    public float At(Vector2 point)
    {
        var sum = 0f;
        for (var (octave, scale) = (0, 1f); octave < octaves; octave++, scale *= 2)
            sum += Layer(point * frequency * scale) / scale;
        return sum;
    }

    float Layer(Vector2 point) => type switch
    {
        NoiseType.Value => Value(point),
        NoiseType.Simplex => Simplex(point),
        NoiseType.Voronoi or NoiseType.Worley => Cellular(point),
        _ => 2 * Noise.At(point.X + (seed & 0xFF), point.Y + (seed >> 8 & 0xFF)) - 1,
    };

    /// <summary>Random heights on a grid, joined smoothly.</summary>
    float Value(Vector2 point)
    {
        var corner = Floor(point);
        var part = point - corner;
        part *= part * (new Vector2(3) - 2 * part);
        var lower = float.Lerp(Chance(corner), Chance(corner + Vector2.UnitX), part.X);
        var upper = float.Lerp(Chance(corner + Vector2.UnitY), Chance(corner + Vector2.One), part.X);
        return 2 * float.Lerp(lower, upper, part.Y) - 1;
    }

    /// <summary>Random slopes on a grid of triangles.</summary>
    float Simplex(Vector2 point)
    {
        const float skew = 0.36602540f, unskew = 0.21132487f, fullHeight = 99;
        var first = Floor(point + new Vector2((point.X + point.Y) * skew));
        Vector2 From(Vector2 corner) => point - corner + new Vector2((corner.X + corner.Y) * unskew);
        float Share(Vector2 corner)
        {
            var (sin, cos) = MathF.SinCos(Chance(corner) * MathF.Tau);
            return MathF.Pow(MathF.Max(0.5f - From(corner).LengthSquared(), 0), 4) * Vector2.Dot(new(cos, sin), From(corner));
        }
        return fullHeight * (Share(first) + Share(first + (From(first).X > From(first).Y ? Vector2.UnitX : Vector2.UnitY)) + Share(first + Vector2.One));
    }

    /// <summary>A random point in each square: how far the nearest is (Worley), or how much further the second is (Voronoi).</summary>
    float Cellular(Vector2 point)
    {
        var (nearest, second) = (float.MaxValue, float.MaxValue);
        for (var i = 0; i < 9; i++)
        {
            var square = Floor(point) + new Vector2(i % 3 - 1, i / 3 - 1);
            var distance = Vector2.Distance(point, square + new Vector2(Chance(square), Chance(square, 1)));
            (nearest, second) = (MathF.Min(nearest, distance), MathF.Min(second, MathF.Max(nearest, distance)));
        }
        return 2 * MathF.Min(type == NoiseType.Worley ? nearest : second - nearest, 1) - 1;
    }

    /// <summary>0 to 1, always the same for a corner.</summary>
    float Chance(Vector2 corner, int draw = 0)
    {
        var mixed = (uint)(int)corner.X * 0x9E3779B1 ^ (uint)(int)corner.Y * 0x85EBCA77 ^ (uint)(seed + draw) * 0xC2B2AE3D;
        mixed = (mixed ^ mixed >> 15) * 0x2C1B3C6D;
        return (mixed >> 8) / (float)(1 << 24);
    }

    static Vector2 Floor(Vector2 point) => new(MathF.Floor(point.X), MathF.Floor(point.Y));
}
