using System.Collections.Concurrent;
using SkiaSharp;

namespace Engine;

/// <summary>The pictures that ship with the game, by name: "ui/window".</summary>
public static class Pictures
{
    static readonly ConcurrentDictionary<string, Sprite> known = [];
    static readonly Lazy<Sprite> missing = new(DrawMissing);

    public static BundleFolder Source { get; } = new(Path.Combine(ContentFolder.Path, "pictures"));

    /// <summary>The picture of that name, or a loud pattern in its place.</summary>
    public static Sprite Get(string name)
    {
        if (known.TryGetValue(name, out var sprite))
            return sprite;
        sprite = Source.Load(typeof(Sprite), name) as Sprite;
        if (sprite is null)
            EngineLog.Error($"There is no picture \"{name}\" in {ContentFolder.Path}");
        return known[name] = sprite ?? missing.Value;
    }

    /// <summary>Starts to read the pixels of all pictures of a folder, so that the first frame that shows them needn't wait.</summary>
    public static void Prepare(string folder)
    {
        foreach (var sprite in Source.LoadAll(typeof(Sprite), folder).Cast<Sprite>())
            sprite.Texture.Prepare();
    }

    static Sprite DrawMissing()
    {
        using var surface = SKSurface.Create(new SKImageInfo(64, 64));
        surface.Canvas.Clear(SKColors.Magenta);
        using var paint = new SKPaint { Color = SKColors.Black };
        surface.Canvas.DrawRect(0, 0, 32, 32, paint);
        surface.Canvas.DrawRect(32, 32, 32, 32, paint);
        return new("missing", new("missing", surface.Snapshot()), new(0, 0, 64, 64));
    }
}
