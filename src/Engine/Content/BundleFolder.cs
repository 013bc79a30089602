namespace Engine;

/// <summary>
/// A folder of bundles that hold what lies below their own names, or bears them: "ui/window" is found in the bundle "ui".
/// Each is opened when something of it is first asked for.
/// </summary>
public sealed class BundleFolder : IContentSource
{
    public const string Ending = ".bundle";

    readonly SortedDictionary<string, Lazy<Bundle?>> bundles = new(StringComparer.Ordinal);

    public BundleFolder(string folder, IContentNames? outside = null)
    {
        if (!Directory.Exists(folder))
            return;
        foreach (var file in Directory.EnumerateFiles(folder, "*" + Ending, SearchOption.AllDirectories))
            bundles.Add(Path.GetRelativePath(folder, file)[..^Ending.Length].Replace('\\', '/'), new(() => Bundle.TryOpen(file, outside)));
    }

    public EngineObject? Load(Type type, string path)
    {
        for (var end = path.Length; end > 0; end = path.LastIndexOf('/', end - 1))
            if (bundles.TryGetValue(path[..end], out var bundle) && bundle.Value?.Load(type, path) is { } found)
                return found;
        return null;
    }

    public IEnumerable<EngineObject> LoadAll(Type type, string path)
    {
        bool MayHold(string bundle) => Resources.IsWithin(bundle, path) || Resources.IsWithin(path, bundle);
        var found = bundles.Where(bundle => MayHold(bundle.Key)).Select(bundle => bundle.Value).ToList();
        Parallel.ForEach(found, bundle => _ = bundle.Value);
        return found.SelectMany(bundle => bundle.Value?.LoadAll(type, path) ?? []);
    }

    public void Unload(EngineObject asset)
    {
        foreach (var bundle in bundles.Values)
            if (bundle.IsValueCreated)
                bundle.Value?.Unload(asset);
    }
}
