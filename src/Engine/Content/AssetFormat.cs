using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>How a kind of asset that is no record of fields stands in a bundle.</summary>
public abstract class AssetFormat
{
    static readonly Dictionary<Type, AssetFormat> known = new()
    {
        [typeof(Texture)] = new TextureFormat(),
        [typeof(Sprite)] = new SpriteFormat(),
    };

    internal static AssetFormat? Of(Type type) => known.GetValueOrDefault(type);

    internal abstract void Write(Freezer to, EngineObject asset);
    internal abstract EngineObject Read(Thawer from);
}

sealed class TextureFormat : AssetFormat
{
    internal override void Write(Freezer to, EngineObject asset)
    {
        var texture = (Texture)asset;
        using var data = texture.Image.Encode(SKEncodedImageFormat.Png, 100);
        to.Out.Text(texture.Name);
        to.Out.Count((int)data.Size);
        to.Out.Bytes(data.AsSpan());
    }

    internal override EngineObject Read(Thawer from)
    {
        var name = from.In.Text();
        using var data = SKData.CreateCopy(from.In.Take(from.In.Count()));
        using var encoded = SKImage.FromEncodedData(data) ?? throw new ContentException($"the picture \"{name}\" can't be read");
        return new Texture(name, encoded.ToRasterImage(ensurePixelData: true));
    }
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
        to.Out.Raw(sprite.Trimmed ?? new Rect(0, 0, sprite.Size.X, sprite.Size.Y));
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
