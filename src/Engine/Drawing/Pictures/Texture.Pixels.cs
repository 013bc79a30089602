using SkiaSharp;

namespace Engine;

// Pixels as the game reads and writes them: red, green, blue and alpha, a byte each, rows from the bottom up.
public sealed partial class Texture
{
    const int PixelBytes = 4;

    /// <summary>A picture made by the program.</summary>
    public Texture(string name, int width, int height, ReadOnlySpan<byte> pixels) : this(name, ImageOf(width, height, pixels)) { }

    /// <summary>A clear picture, to be drawn into by a camera or written to.</summary>
    public Texture(string name, int width, int height) : this(name, width, height, new byte[width * height * PixelBytes]) { }

    public byte[] ReadPixels()
    {
        var pixels = new byte[Width * Height * PixelBytes];
        unsafe
        {
            fixed (byte* first = pixels)
            {
                using var target = new SKPixmap(InfoOf(Width, Height), (nint)first);
                if (!Image.ScalePixels(target, smooth))
                    throw new InvalidOperationException($"{this} can't be read back");
            }
        }
        TurnOver(pixels, Width);
        return pixels;
    }

    /// <summary>Changes a part of the picture, whose lower left corner is given.</summary>
    public void WritePixels(int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        if (x < 0 || y < 0 || width < 0 || height < 0 || x + width > Width || y + height > Height || pixels.Length < width * height * PixelBytes)
            throw new ArgumentOutOfRangeException(nameof(x), $"{width} x {height} pixels at {x}, {y} don't fit into {this} of {Width} x {Height}");
        var all = ReadPixels();
        for (var row = 0; row < height; row++)
            pixels.Slice(row * width * PixelBytes, width * PixelBytes).CopyTo(all.AsSpan(((y + row) * Width + x) * PixelBytes));
        Replace(ImageOf(Width, Height, all));
    }

    static SKImageInfo InfoOf(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);

    static SKImage ImageOf(int width, int height, ReadOnlySpan<byte> pixels)
    {
        var turned = pixels[..(width * height * PixelBytes)].ToArray();
        TurnOver(turned, width);
        return SKImage.FromPixelCopy(InfoOf(width, height), turned);
    }

    static void TurnOver(Span<byte> pixels, int width)
    {
        var row = width * PixelBytes;
        var kept = new byte[row];
        for (int lower = 0, upper = pixels.Length - row; lower < upper; lower += row, upper -= row)
        {
            pixels.Slice(lower, row).CopyTo(kept);
            pixels.Slice(upper, row).CopyTo(pixels[lower..]);
            kept.CopyTo(pixels[upper..]);
        }
    }
}
