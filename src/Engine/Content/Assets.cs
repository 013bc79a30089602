using System.Collections.Concurrent;
using SkiaSharp;

namespace Engine;

/// <summary>The pictures and sounds that ship with the game, by name: "ui/window", "sounds/match-1". They never change, so all worlds share them.</summary>
public static class Assets
{
    static readonly ConcurrentDictionary<string, Sprite> pictures = [];
    static readonly ConcurrentDictionary<string, SoundClip> sounds = [];

    public static BundleFolder Source { get; } = new(Path.Combine(ContentFolder.Path, "assets"));

    /// <summary>The picture of that name, or a loud pattern in its place.</summary>
    public static Sprite Picture(string name) => Get(pictures, name, DrawMissing);

    /// <summary>The sound of that name, or silence in its place.</summary>
    public static SoundClip Sound(string name) => Get(sounds, name, () => new("missing", new float[2], 44100));

    /// <summary>Reads all pictures and short sounds of these folders, beside the frames, and keeps them: nobody has to wait who first shows or plays them.</summary>
    public static Task Prepare(params string[] folders) => Task.Run(() =>
    {
        foreach (var folder in folders)
        {
            foreach (var sprite in Source.LoadAll(typeof(Sprite), folder).Cast<Sprite>())
            {
                sprite.Texture.IsKept = true;
                sprite.Texture.Prepare();
            }
            foreach (var sound in Source.LoadAll(typeof(SoundClip), folder).Cast<SoundClip>())
                sound.Prepare();
        }
    });

    static T Get<T>(ConcurrentDictionary<string, T> known, string name, Func<T> replace) where T : EngineObject
    {
        if (known.TryGetValue(name, out var asset))
            return asset;
        asset = Source.Load(typeof(T), name) as T;
        if (asset is null)
            EngineLog.Error($"There is no {typeof(T).Name} \"{name}\" in {ContentFolder.Path}");
        return known[name] = asset ?? replace();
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
