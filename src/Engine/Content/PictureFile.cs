/*
 * Writes textures and sprites into one binary file and reads them back. The file holds a line with
 * version and source, the table of textures, the sprites, and at the end the deflated pixels of
 * one texture after another. Read takes in all but the pixels and gives each texture a function
 * that opens the file again and unpacks its own block. Nothing in the file marks its fields, so
 * the writing and reading methods must keep to the same order and types.
 */
using System.IO.Compression;
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// One file of sprites and of the textures that they are cut from. Reading it costs little: a texture's pixels
/// (premultiplied, deflated) are read when they are needed.
/// </summary>
public static class PictureFile
{
    public const string Ending = ".pictures";

    /// <summary>Part of every file's first line. A file of another version counts as missing.</summary>
    const string Header = "pictures 1 ";
    /// <summary>
    /// The longest side in pixels that Read accepts, so textures given to Write must keep to it.
    /// </summary>
    const int MaxSide = 8192;

    static readonly SKColorType colors = SKColorType.Rgba8888;

    /// <param name="source">Tells what the file was made from, for <see cref="ReadSource"/>.</param>
    public static void Write(string path, string source, List<Texture> textures, List<Sprite> sprites)
    {
        // Packing runs in parallel, but AsOrdered keeps the results in the order of the textures,
        // on which the pairing below and the position of each block rest.
        var pixels = textures.AsParallel().AsOrdered().Select(texture => Deflate(texture.Image)).ToList();
        // Everything goes to a second file first, which takes the place of the real one only when
        // it is complete and closed. A run that breaks off leaves the former file as it was.
        var temporary = path + ".part";
        using (var output = new BinaryWriter(File.Create(temporary)))
        {
            output.Write(Header + source);
            output.Write(textures.Count);
            foreach (var (texture, bytes) in textures.Zip(pixels))
            {
                output.Write(texture.Name);
                output.Write(texture.Width);
                output.Write(texture.Height);
                output.Write(bytes.Length);
            }
            output.Write(sprites.Count);
            foreach (var sprite in sprites)
            {
                // The sprite's texture must be one of the list: for any other, IndexOf gives -1,
                // which Read can't use as an index.
                output.Write(textures.IndexOf(sprite.Texture));
                WriteSprite(output, sprite);
            }
            foreach (var bytes in pixels)
                output.Write(bytes);
        }
        File.Move(temporary, path, overwrite: true);
    }

    /// <summary>What an existing file was made from; null if it is missing, damaged or of another version.</summary>
    public static string? ReadSource(string path)
    {
        if (!File.Exists(path))
            return null;
        try
        {
            // Reads only the first string. A file that ends too early raises an IOException, a
            // malformed string length a FormatException, and both give null.
            using var input = new BinaryReader(File.OpenRead(path));
            return ReadSource(input);
        }
        catch (Exception e) when (e is IOException or FormatException)
        {
            return null;
        }
    }

    public static List<Sprite> Read(string path)
    {
        using var input = new BinaryReader(new BufferedStream(File.OpenRead(path), 1 << 16));
        if (ReadSource(input) is null)
            throw new InvalidDataException($"{path} is no file of pictures of this version");
        var sizes = new (string Name, int Width, int Height, int Length)[input.ReadInt32()];
        for (var i = 0; i < sizes.Length; i++)
        {
            sizes[i] = (input.ReadString(), input.ReadInt32(), input.ReadInt32(), input.ReadInt32());
            // Checked before any texture is made, so a damaged table fails here with the texture's
            // name and not later, when pixels are needed.
            if (sizes[i].Width is < 1 or > MaxSide || sizes[i].Height is < 1 or > MaxSide || sizes[i].Length < 0)
                throw new InvalidDataException($"{path}: texture {sizes[i].Name} has a wrong size");
        }
        var textures = new Texture[sizes.Length];
        var start = new long[sizes.Length];
        for (var i = 0; i < textures.Length; i++)
        {
            // The loop variable is shared by all the functions made here and would have its final
            // value when they run, so each round takes its own copy. The array start is captured
            // as a whole, because its positions are filled in only further down.
            var (at, (name, width, height, length)) = (i, sizes[i]);
            textures[i] = new(name, width, height, () => ReadPixels(path, start[at], length, width, height));
        }
        var sprites = new List<Sprite>(input.ReadInt32());
        // The capacity is exactly the number just read, and it is taken before the first Add. The
        // texture's index comes before the sprite's own data, as Write puts it.
        for (var i = sprites.Capacity; i > 0; i--)
            sprites.Add(ReadSprite(input, textures[input.ReadInt32()]));
        // The first pixel block begins where the sprites end. With the position at 500 and lengths
        // of 120 and 80, the blocks start at 500 and 620. The position must come from the buffered
        // stream, as the file beneath has been read further ahead.
        var next = input.BaseStream.Position;
        for (var i = 0; i < start.Length; i++)
            (start[i], next) = (next, next + sizes[i].Length);
        return sprites;
    }

    static string? ReadSource(BinaryReader input)
    {
        var line = input.ReadString();
        // A first line of "pictures 1 birds" gives "birds"; one with another beginning gives null.
        return line.StartsWith(Header) ? line[Header.Length..] : null;
    }

    static void WriteSprite(BinaryWriter output, Sprite sprite)
    {
        output.Write(sprite.Name);
        Write(output, sprite.Region);
        Write(output, sprite.Size);
        // A sprite without a trimmed area is written with one of its full size, which ReadSprite
        // turns back into null. The file so needs no extra flag.
        Write(output, sprite.Trimmed ?? new(Vector2.Zero, sprite.Size));
        Write(output, sprite.Pivot);
        output.Write(sprite.PixelsPerUnit);
        // The rectangle only serves to write the four numbers of the border in a row; ReadSprite
        // takes them back one by one.
        Write(output, new Rect(sprite.Border.X, sprite.Border.Y, sprite.Border.Z, sprite.Border.W));
        output.Write(sprite.Outline.Length);
        foreach (var path in sprite.Outline)
        {
            output.Write(path.Length);
            foreach (var point in path)
                Write(output, point);
        }
    }

    static Sprite ReadSprite(BinaryReader input, Texture texture)
    {
        // The values are read from left to right, and the initializer below goes on from top to
        // bottom. Moving a line there changes what is read from the file.
        var (name, region, size, trimmed, pivot) = (input.ReadString(), ReadRect(input), ReadVector(input), ReadRect(input), ReadVector(input));
        return new(name, texture, region, pivot)
        {
            Size = size,
            Trimmed = trimmed.Size == size ? null : trimmed,
            PixelsPerUnit = input.ReadSingle(),
            Border = new(input.ReadSingle(), input.ReadSingle(), input.ReadSingle(), input.ReadSingle()),
            Outline = ReadOutline(input),
        };
    }

    static Vector2[][] ReadOutline(BinaryReader input)
    {
        var paths = new Vector2[input.ReadInt32()][];
        for (var i = 0; i < paths.Length; i++)
        {
            paths[i] = new Vector2[input.ReadInt32()];
            for (var j = 0; j < paths[i].Length; j++)
                paths[i][j] = ReadVector(input);
        }
        return paths;
    }

    static void Write(BinaryWriter output, Vector2 v)
    {
        output.Write(v.X);
        output.Write(v.Y);
    }

    static void Write(BinaryWriter output, Rect r)
    {
        Write(output, r.Min);
        Write(output, r.Size);
    }

    static Vector2 ReadVector(BinaryReader input) => new(input.ReadSingle(), input.ReadSingle());
    static Rect ReadRect(BinaryReader input) => new(ReadVector(input), ReadVector(input));

    static byte[] Deflate(SKImage image)
    {
        // Asks for the pixels in the form that Describe gives, whatever form the image has, so
        // that ReadPixels can unpack them straight into a bitmap of the same kind.
        using var bitmap = new SKBitmap(Describe(image.Width, image.Height));
        image.ReadPixels(bitmap.Info, bitmap.GetPixels());
        var packed = new MemoryStream();
        using (var deflate = new DeflateStream(packed, CompressionLevel.Optimal))
            deflate.Write(bitmap.GetPixelSpan());
        return packed.ToArray();
    }

    /// <summary>
    /// Runs when a texture needs its pixels, maybe long after Read. The file must then still lie at
    /// the same path with the same contents, since the start was worked out from them.
    /// </summary>
    static unsafe SKImage ReadPixels(string path, long start, int length, int width, int height)
    {
        var bitmap = new SKBitmap(Describe(width, height));
        try
        {
            using var file = File.OpenRead(path);
            file.Position = start;
            // BufferedStream refuses a size of 0, hence the lower bound of 1; the upper one keeps
            // the buffer at 1 MiB for large blocks.
            using var pixels = new DeflateStream(new BufferedStream(file, Math.Clamp(length, 1, 1 << 20)), CompressionMode.Decompress);
            // Fills the bitmap's own memory without an array between. The amount follows from the
            // bitmap, four bytes a pixel: 256 by 128 needs 131072. Fewer raise an
            // EndOfStreamException, which is caught below as an IOException.
            pixels.ReadExactly(new Span<byte>((void*)bitmap.GetPixels(), bitmap.ByteCount));
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            EngineLog.Exception(e, $"Pictures of {path} can't be read");
            // The texture keeps its size and shows up in magenta, so a file that can't be read
            // doesn't stop the caller.
            bitmap.Erase(SKColors.Magenta);
        }
        bitmap.SetImmutable();
        // An immutable bitmap is shared, not copied; the image keeps its pixels alive.
        return SKImage.FromBitmap(bitmap);
    }

    /// <summary>
    /// Shared by packing and unpacking. Another pixel form here makes existing files unreadable, so
    /// the version in Header must change with it.
    /// </summary>
    static SKImageInfo Describe(int width, int height) => new(width, height, colors, SKAlphaType.Premul);
}
