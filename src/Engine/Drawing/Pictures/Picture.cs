using SkiaSharp;

namespace Engine;

/// <summary>The pixels of a picture of a world, for tests and to look at.</summary>
public sealed class Picture : IDisposable
{
    readonly SKBitmap pixels;

    Picture(SKBitmap pixels) => this.pixels = pixels;

    public int Width => pixels.Width;
    public int Height => pixels.Height;

    /// <summary>Counted from the lower left corner.</summary>
    public Color this[int x, int y] => Color.FromArgb((uint)pixels.GetPixel(x, Height - 1 - y));

    /// <summary>Draws the world as it is. When the size is new to it, it first takes a frame of no length, so that layouts follow.</summary>
    public static Picture Of(World world, int width = 1280, int height = 720)
    {
        if (world.ScreenSize != new System.Numerics.Vector2(width, height))
        {
            world.Resize(width, height);
            world.Step(0);
        }
        var pixels = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(pixels);
        canvas.Clear();
        world.Draw(canvas);
        return new(pixels);
    }

    public static Picture Of(SKImage image) => new(SKBitmap.FromImage(image));

    public static Picture Load(string path) =>
        new(SKBitmap.Decode(path) ?? throw new InvalidDataException($"{path} is no picture"));

    public void Save(string path)
    {
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder)
            Directory.CreateDirectory(folder);
        using var file = File.Create(path);
        pixels.Encode(file, SKEncodedImageFormat.Png, 100);
    }

    /// <summary>The part of the pixels, 0 to 1, that differ by more than the tolerance in any channel.</summary>
    public float DifferenceFrom(Picture other, float tolerance = 0.1f)
    {
        if ((Width, Height) != (other.Width, other.Height))
            return 1;
        var different = 0;
        var (own, others) = (pixels.Pixels, other.pixels.Pixels);
        for (var i = 0; i < own.Length; i++)
        {
            if (MostApart(own[i], others[i]) > tolerance * 255)
                different++;
        }
        return (float)different / own.Length;
    }

    /// <summary>The difference of the channel in which they differ most.</summary>
    static int MostApart(SKColor a, SKColor b)
    {
        var red = Math.Abs(a.Red - b.Red);
        var green = Math.Abs(a.Green - b.Green);
        var blue = Math.Abs(a.Blue - b.Blue);
        var alpha = Math.Abs(a.Alpha - b.Alpha);
        return Math.Max(Math.Max(red, green), Math.Max(blue, alpha));
    }

    public void Dispose() => pixels.Dispose();
}
