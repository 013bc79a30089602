namespace Engine;

/// <summary>
/// Content by lasting keys, wherever it lies: in the game's own folder, in the cache, or still on the content service.
/// Several lists can be in use; the one added last is asked first, and the game's own <see cref="Resources"/> last.
/// </summary>
public sealed partial class Catalogue
{
    readonly List<CatalogueFile> files = [];
    readonly Dictionary<string, Task<Bundle>> open = [];
    readonly List<ContentHandle> running = [];
    readonly DownloadCache? cache;
    readonly string? builtInFolder;

    /// <param name="builtInFolder">Where the bundles without an address lie, and the lists that ship with the game (*.json).</param>
    /// <param name="cache">Where downloaded bundles and lists are kept; without one nothing is downloaded.</param>
    public Catalogue(string? builtInFolder = null, DownloadCache? cache = null)
    {
        this.builtInFolder = builtInFolder;
        this.cache = cache;
    }

    public IReadOnlyList<CatalogueFile> Files => files;

    DownloadCache Cache => cache ?? throw new ContentException("there is no cache for downloads");

    /// <summary>Takes a list into use, in place of an older one of the same id.</summary>
    public void Add(CatalogueFile file)
    {
        Remove(file.Id);
        files.Insert(0, file);
    }

    public void Remove(string id) => files.RemoveAll(file => file.Id == id);

    /// <summary>Reads a list from a file and takes it into use.</summary>
    public ContentHandle LoadFile(string path)
    {
        CatalogueFile? file = null;
        return Run(path, () => Task.Run(() => { file = CatalogueFile.Parse(File.ReadAllBytes(path)); }), () =>
        {
            Add(file!);
            return file;
        });
    }

    /// <summary>The object behind a key, with what it needs: <typeparamref name="T"/> may be a component of a template.</summary>
    public ContentHandle Load<T>(string key) where T : class => Load(typeof(T), key);

    public ContentHandle Load(Type type, string key)
    {
        if (Find(key) is not { } entry)
            return Run(key, () => Task.CompletedTask, () => World.Current.Resources.Load(type, key)
                ?? throw new ContentException($"neither a catalogue nor the game itself has {type.Name} \"{key}\""));
        Task<Bundle>? bundle = null;
        return Run(key, () => bundle = Open(entry.Bundle), () => bundle!.Result.Load(type, entry.Object)
            ?? throw new ContentException($"the bundle {entry.Bundle} has no {type.Name} named \"{entry.Object}\""));
    }

    public bool Contains(string key) => Find(key) is not null;

    /// <summary>The keys of everything that carries the label.</summary>
    public IReadOnlyList<string> KeysOf(string label) =>
        [.. files.SelectMany(file => file.Entries).Where(entry => entry.Labels.Contains(label)).Select(entry => entry.Key).Distinct()];

    /// <summary>Bytes still to be downloaded before everything behind a key or label can be loaded; 0 when it is all here.</summary>
    public long DownloadSize(string keyOrLabel) => Missing(keyOrLabel).Sum(source => source.Size);

    /// <summary>Brings everything behind a key or label into the cache.</summary>
    public ContentHandle Download(string keyOrLabel)
    {
        var requests = new List<BundleRequest>();
        return Run(keyOrLabel, () => Task.WhenAll(Missing(keyOrLabel).Select(source => Fetch(source, requests)).ToArray()), () => null,
            () => requests.Count == 0 ? 0 : requests.Average(request => request.Progress));
    }

    internal void Advance()
    {
        for (var i = 0; i < running.Count; i++)
            if (running[i].TryFinish())
                running.RemoveAt(i--);
    }

    ContentHandle Run(string name, Func<Task> begin, Func<object?> finish, Func<float>? progress = null)
    {
        Task work;
        try
        {
            work = begin();
        }
        catch (Exception exception)
        {
            work = Task.FromException(exception);
        }
        var handle = new ContentHandle(name, work, finish, progress);
        running.Add(handle);
        return handle;
    }

    CatalogueFile.Entry? Find(string key) =>
        files.Select(file => Array.Find(file.Entries, entry => entry.Key == key)).FirstOrDefault(entry => entry is not null);

    CatalogueFile.Source SourceOf(string bundle) =>
        files.Select(file => Array.Find(file.Bundles, source => source.Name == bundle)).FirstOrDefault(source => source is not null)
        ?? throw new ContentException($"no catalogue says where the bundle {bundle} is");

    IEnumerable<CatalogueFile.Source> Missing(string keyOrLabel) =>
        files.SelectMany(file => file.Entries).Where(entry => entry.Key == keyOrLabel || entry.Labels.Contains(keyOrLabel))
            .Select(entry => entry.Bundle).Distinct().Select(SourceOf)
            .Where(source => source.Address is not null && cache?.Contains(source.Name, source.Hash) != true);

    // One bundle is opened once, however many ask for it at the same time.
    Task<Bundle> Open(string name)
    {
        var source = SourceOf(name);
        var key = $"{name} {source.Hash}";
        if (open.TryGetValue(key, out var known) && !known.IsFaulted && !(known.IsCompletedSuccessfully && known.Result.IsDestroyed))
            return known;
        var outside = World.Current.Resources;
        return open[key] = Task.Run(async () =>
        {
            if (source.Address is null)
                return Bundle.Open(Path.Combine(builtInFolder ?? throw new ContentException("there is no folder of built-in bundles"), name), outside);
            await Fetch(source, []).ConfigureAwait(false);
            return Bundle.Open(cache!.PathOf(source.Name, source.Hash), outside);
        });
    }

    async Task Fetch(CatalogueFile.Source source, List<BundleRequest> requests)
    {
        var request = new BundleRequest(source.Address!, source.Name, source.Hash, Cache);
        lock (requests)
            requests.Add(request);
        await request.Fetch().ConfigureAwait(false);
    }
}
