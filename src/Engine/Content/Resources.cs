namespace Engine;

/// <summary>Gives engine objects by path: a folder of bundles, the atlases of pictures, the sounds.</summary>
public interface IContentSource
{
    /// <summary>The object of that path and type, or null.</summary>
    EngineObject? Load(Type type, string path);

    /// <summary>Every object of that type whose path is the given one or lies below it, in a lasting order.</summary>
    IEnumerable<EngineObject> LoadAll(Type type, string path);

    /// <summary>Drops what is kept of the object, so that the next request reads it anew.</summary>
    void Unload(EngineObject asset) { }
}

/// <summary>
/// The content that ships with the game, by path without extension: "Data/GameDefines", "ui/button-green".
/// What was loaded is shared and stays until it is unloaded.
/// </summary>
public sealed class Resources : IContentNames, IContentSource
{
    readonly List<IContentSource> sources = [];
    readonly Dictionary<string, EngineObject> added = [];

    public Resources(params IEnumerable<IContentSource> sources) => this.sources.AddRange(sources);

    public void Add(IContentSource source) => sources.Add(source);

    /// <summary>Puts an object made by hand at a path; it comes before all others.</summary>
    public void Add(string path, EngineObject asset) => added[path] = asset;

    public T? Load<T>(string path) where T : class => Load(typeof(T), path) as T;

    public EngineObject? Load(Type type, string path)
    {
        path = WithoutExtension(path);
        if (added.TryGetValue(path, out var asset) && As(type, asset) is { } made)
            return made;
        foreach (var source in sources)
            if (source.Load(type, path) is { IsDestroyed: false } found)
                return found;
        return null;
    }

    public IEnumerable<T> LoadAll<T>(string path) where T : class => LoadAll(typeof(T), path).OfType<T>();

    public IEnumerable<EngineObject> LoadAll(Type type, string path)
    {
        path = WithoutExtension(path);
        return added.Where(entry => IsWithin(entry.Key, path)).Select(entry => As(type, entry.Value)).OfType<EngineObject>()
            .Concat(sources.SelectMany(source => source.LoadAll(type, path)));
    }

    /// <summary>
    /// Frees the memory that an object takes. Pictures are read anew when they are shown again; of everything else the next
    /// request gives a new one.
    /// </summary>
    public void Unload(EngineObject asset)
    {
        if ((asset as Texture ?? (asset as Sprite)?.Texture) is { } texture)
        {
            texture.Unload();
            return;
        }
        foreach (var source in sources)
            source.Unload(asset);
    }

    /// <summary>Frees the memory of pictures that the running scene has not shown yet: for the moment after another one was left.</summary>
    public void UnloadUnused() => Texture.UnloadUnused();

    string? IContentNames.NameOf(EngineObject thing) => Load(thing.GetType(), thing.Name) == thing ? thing.Name : null;
    EngineObject? IContentNames.Find(Type type, string name) => Load(type, name);

    /// <summary>A template can be asked for by the type of a component that it carries.</summary>
    internal static EngineObject? As(Type type, EngineObject? asset) =>
        type.IsInstanceOfType(asset) ? asset
        : asset is SceneObject template ? template.Components.FirstOrDefault(type.IsInstanceOfType)
        : null;

    internal static bool IsWithin(string name, string path) =>
        path == "" || name == path || name.Length > path.Length && name[path.Length] == '/' && name.StartsWith(path, StringComparison.Ordinal);

    static string WithoutExtension(string path) => Path.HasExtension(path) ? path[..path.LastIndexOf('.')] : path;
}
