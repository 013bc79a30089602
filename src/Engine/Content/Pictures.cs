using SkiaSharp;

namespace Engine;

/// <summary>Every picture that was built into the content folder, by name: "ui/window".</summary>
public static class Pictures
{
    static readonly Lazy<Dictionary<string, Sprite>> all = new(Open);
    static readonly Lazy<Sprite> missing = new(DrawMissing);

    public static IReadOnlyCollection<Sprite> All => all.Value.Values;

    public static bool TryGet(string name, out Sprite? sprite) => all.Value.TryGetValue(name, out sprite);

    /// <summary>The picture of that name, or a loud pattern in its place.</summary>
    public static Sprite Get(string name)
    {
        if (all.Value.TryGetValue(name, out var sprite))
            return sprite;
        EngineLog.Error($"There is no picture \"{name}\" in {ContentFolder.Path}");
        return all.Value[name] = missing.Value;
    }

    static Dictionary<string, Sprite> Open()
    {
        var folder = Path.Combine(ContentFolder.Path, "pictures");
        var files = Directory.Exists(folder) ? Directory.GetFiles(folder, "*" + PictureFile.Ending, SearchOption.AllDirectories) : [];
        return files.AsParallel().SelectMany(PictureFile.Read).ToDictionary(sprite => sprite.Name);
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
