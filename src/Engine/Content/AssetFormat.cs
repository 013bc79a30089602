using System.IO.Compression;
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>How a kind of asset that is no record of fields stands in a bundle.</summary>
public abstract class AssetFormat
{
    static readonly Dictionary<Type, AssetFormat> known = new()
    {
        [typeof(Texture)] = new TextureFormat(),
        [typeof(Sprite)] = new SpriteFormat(),
        [typeof(SoundClip)] = new SoundClipFormat(),
    };

    internal static AssetFormat? Of(Type type) => known.GetValueOrDefault(type);

    internal abstract void Write(Freezer to, EngineObject asset);
    internal abstract EngineObject Read(Thawer from);
}

/// <summary>Premultiplied pixels, deflated: faster to read than PNG, and smaller.</summary>
sealed class TextureFormat : AssetFormat
{
    const int MaxSide = 8192;

    internal override void Write(Freezer to, EngineObject asset)
    {
        var texture = (Texture)asset;
        var pixels = texture.Packed ?? Deflate(texture);
        to.Out.Text(texture.Name);
        to.Out.Count(texture.Width);
        to.Out.Count(texture.Height);
        to.Out.Raw(texture.IsFine);
        to.Out.Count(pixels.Length);
        to.Out.Bytes(pixels.Span);
    }

    static ReadOnlyMemory<byte> Deflate(Texture texture)
    {
        using var bitmap = new SKBitmap(Describe(texture.Width, texture.Height));
        if (!texture.Image.ReadPixels(bitmap.Info, bitmap.GetPixels()))
            throw new ContentException($"the pixels of {texture} can't be read");
        var pixels = new MemoryStream();
        using (var deflate = new DeflateStream(pixels, CompressionLevel.Optimal, leaveOpen: true))
            deflate.Write(bitmap.GetPixelSpan());
        return pixels.GetBuffer().AsMemory(0, (int)pixels.Length);
    }

    internal override EngineObject Read(Thawer from)
    {
        var name = from.In.Text();
        var width = from.In.Count();
        var height = from.In.Count();
        var isFine = from.In.Raw<bool>();
        if (width is < 1 or > MaxSide || height is < 1 or > MaxSide)
            throw new ContentException($"the picture \"{name}\" is {width} x {height} pixels large");
        var pixels = from.In.TakeMemory(from.In.Count());
        return new Texture(name, width, height, () => Inflate(name, pixels, Describe(width, height))) { Packed = pixels, IsFine = isFine };
    }

    static SKImage Inflate(string name, ReadOnlyMemory<byte> pixels, SKImageInfo info)
    {
        using var bitmap = new SKBitmap(info);
        try
        {
            MemoryMarshal.TryGetArray(pixels, out var bytes);
            using var inflate = new DeflateStream(new MemoryStream(bytes.Array!, bytes.Offset, bytes.Count), CompressionMode.Decompress);
            inflate.ReadExactly(bitmap.GetPixelSpan());
        }
        catch (Exception exception) when (exception is IOException or InvalidDataException)
        {
            EngineLog.Exception(exception, $"The picture \"{name}\" can't be read");
            bitmap.Erase(SKColors.Magenta);
        }
        // An image of an immutable bitmap shares its pixels.
        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);
    }

    static SKImageInfo Describe(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
}

sealed class SpriteFormat : AssetFormat
{
    internal override void Write(Freezer to, EngineObject asset)
    {
        var sprite = (Sprite)asset;
        to.Out.Text(sprite.Name);
        to.Reference(sprite.Texture);
        to.Out.Raw(sprite.Region);
        to.Out.Raw(sprite.Size);
        to.Out.Raw(sprite.Trimmed);
        to.Out.Raw(sprite.Pivot);
        to.Out.Raw(sprite.PixelsPerUnit);
        to.Out.Raw(sprite.Border);
        ValueFormat.Of(typeof(Vector2[][])).WriteBoxed(to, sprite.Outline);
    }

    internal override EngineObject Read(Thawer from)
    {
        var name = from.In.Text();
        var texture = from.Reference<Texture>() ?? throw new ContentException($"the sprite \"{name}\" has no texture");
        return new Sprite(name, texture, from.In.Raw<Rect>())
        {
            Size = from.In.Raw<Vector2>(),
            Trimmed = from.In.Raw<Rect>(),
            Pivot = from.In.Raw<Vector2>(),
            PixelsPerUnit = from.In.Raw<float>(),
            Border = from.In.Raw<Vector4>(),
            Outline = (Vector2[][])ValueFormat.Of(typeof(Vector2[][])).ReadBoxed(from)!,
        };
    }
}

sealed class SoundClipFormat : AssetFormat
{
    internal override void Write(Freezer to, EngineObject asset)
    {
        var clip = (SoundClip)asset;
        to.Out.Text(clip.Name);
        to.Out.Raw(clip.IsStreamed);
        to.Out.Count(clip.Rate);
        to.Out.Count(clip.Frames);
        to.Out.Count(clip.Encoded.Length);
        to.Out.Bytes(clip.Encoded);
    }

    internal override EngineObject Read(Thawer from)
    {
        var name = from.In.Text();
        var isStreamed = from.In.Raw<bool>();
        var rate = from.In.Count();
        var frames = from.In.Count();
        return new SoundClip(name, from.In.Take(from.In.Count()).ToArray(), isStreamed, rate, frames);
    }
}
