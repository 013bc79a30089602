using System.Buffers.Binary;
using System.Text;
using SkiaSharp;

namespace Content;

/// <summary>The game's icon in the files that Windows and macOS want, drawn anew for each size.</summary>
static class ProgramIcon
{
    const int BytesPerPixel = 4;

    /// <summary>A Mac's icons leave some room around their tile.</summary>
    const float MacTile = 824 / 1024f;

    static readonly int[] windowsSizes = [16, 24, 32, 48, 64, 256];
    static readonly (string Type, int Size)[] macSizes = [("ic11", 32), ("ic12", 64), ("ic07", 128), ("ic08", 256), ("ic09", 512), ("ic10", 1024)];

    public static void WriteForWindows(string path)
    {
        using var file = new BinaryWriter(File.Create(path));
        file.Write([0, 0, 1, 0]);
        file.Write((short)windowsSizes.Length);
        var bitmaps = Array.ConvertAll(windowsSizes, Bitmap);
        var place = 6 + 16 * bitmaps.Length;
        foreach (var (size, bitmap) in windowsSizes.Zip(bitmaps))
        {
            // 256 is written as 0; then come one plane and the bits of a pixel.
            file.Write([(byte)size, (byte)size, 0, 0, 1, 0, 8 * BytesPerPixel, 0]);
            file.Write(bitmap.Length);
            file.Write(place);
            place += bitmap.Length;
        }
        Array.ForEach(bitmaps, file.Write);
    }

    public static void WriteForMac(string path)
    {
        var pictures = Array.ConvertAll(macSizes, picture =>
        {
            using var drawn = Draw(picture.Size, MacTile);
            using var png = drawn.Encode(SKEncodedImageFormat.Png, 100);
            return Block(picture.Type, png.ToArray());
        });
        File.WriteAllBytes(path, Block("icns", [.. pictures.SelectMany(picture => picture)]));
    }

    static byte[] Block(string type, byte[] content)
    {
        var length = new byte[4];
        BinaryPrimitives.WriteInt32BigEndian(length, 8 + content.Length);
        return [.. Encoding.ASCII.GetBytes(type), .. length, .. content];
    }

    /// <summary>A bitmap without a file's header. Windows shows small pictures reliably only in this form.</summary>
    static byte[] Bitmap(int size)
    {
        using var drawn = Draw(size, 1);
        using var plain = new SKBitmap(drawn.Info.WithAlphaType(SKAlphaType.Unpremul));
        drawn.PeekPixels().ReadPixels(plain.PeekPixels());
        var bytes = new MemoryStream();
        using var bitmap = new BinaryWriter(bytes);
        // The height counts twice, for the mask that follows: it is empty, since the pixels have their own opacity.
        Array.ForEach([40, size, 2 * size, 1 | 8 * BytesPerPixel << 16, 0, 0, 0, 0, 0, 0], bitmap.Write);
        for (var y = size - 1; y >= 0; y--)
            bitmap.Write(plain.GetPixelSpan().Slice(y * plain.RowBytes, size * BytesPerPixel));
        bitmap.Write(new byte[(size + 31) / 32 * 4 * size]);
        return bytes.ToArray();
    }

    /// <param name="share">How much of the icon its tile takes.</param>
    static SKBitmap Draw(int size, float share)
    {
        const int drawnAt = 256;
        var margin = (int)MathF.Round(size * (1 - share) / 2);
        var facts = PictureFacts.Of("title/app-icon", []) with { Density = (size - 2 * margin) / (float)drawnAt, IsWhole = true };
        using var drawing = new Drawing("app-icon", Path.Combine(Folders.Pictures, "title", "app-icon.svg"), facts);
        var icon = new SKBitmap(size, size, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(icon);
        drawing.DrawOn(canvas, new(margin, margin), 0);
        return icon;
    }
}
