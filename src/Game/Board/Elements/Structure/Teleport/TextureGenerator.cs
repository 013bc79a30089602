using System;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>Makes grey patterns along which pictures dissolve.</summary>
public static class TextureGenerator
{
    /// <summary>Grows darker towards the direction, with up at the top; white without one.</summary>
    public static Texture CreateGradientTexture(Vector2 direction, int width, int height) => Draw(width, height, at => GradientAt(at, direction));

    /// <summary>The same, roughened by noise of that scale.</summary>
    public static Texture CreateNoiseTexture(Vector2 direction, float scale, int width, int height)
    {
        var offset = new Vector2(World.Current.Random.Range(0f, 100f), World.Current.Random.Range(0f, 100f));
        return Draw(width, height, at => 1.2f * (GradientAt(at, direction) + Noise.At(offset.X + at.X * scale, offset.Y + at.Y * scale)));
    }

    static float GradientAt(Vector2 at, Vector2 direction)
    {
        var along = Vector2.Abs(at * (direction == Vector2.Zero ? direction : Vector2.Normalize(direction)));
        return 1 - (direction.X >= 0 ? along.X : 1 - along.X) - (direction.Y >= 0 ? along.Y : 1 - along.Y);
    }

    static Texture Draw(int width, int height, Func<Vector2, float> greyAt)
    {
        var pixels = new byte[width * height * 4];
        for (var i = 0; i < width * height; i++)
        {
            var grey = greyAt(new Vector2((float)(i % width) / width, 1 - (float)(i / width) / height));
            pixels.AsSpan(4 * i, 3).Fill((byte)(255 * Math.Clamp(grey, 0, 1)));
            pixels[4 * i + 3] = 255;
        }
        return new Texture("Pattern", width, height, pixels);
    }
}
