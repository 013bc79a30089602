using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// Downloaded bundles on disk, each by its name and hash. An entry appears only when its file is complete and
/// fits its hash, so whatever is found here can be opened.
/// </summary>
public sealed class DownloadCache
{
    const string UnfinishedEnding = ".part";

    // Entries that were removed, but that the system doesn't let go of.
    readonly ConcurrentDictionary<string, bool> stuck = [];

    public DownloadCache(string folder)
    {
        Folder = folder;
        // A run that was killed leaves its downloads behind.
        if (Directory.Exists(folder))
            foreach (var file in Directory.GetFiles(folder, "*" + UnfinishedEnding))
                TryDelete(file);
    }

    public string Folder { get; }

    /// <summary>The cached versions of a bundle, oldest first.</summary>
    public IReadOnlyList<string> Versions(string name)
    {
        var of = new DirectoryInfo(FolderOf(name));
        if (!of.Exists)
            return [];
        var usable = of.EnumerateFiles().Where(file => IsHash(file.Name) && Contains(name, file.Name));
        return [.. usable.OrderBy(file => file.LastWriteTimeUtc).ThenBy(file => file.Name).Select(file => file.Name)];
    }

    public bool Contains(string name, string hash)
    {
        var path = PathOf(name, hash);
        return File.Exists(path) && !stuck.ContainsKey(path);
    }

    public bool ContainsAny(string name) => Versions(name).Count > 0;

    /// <summary>The file of a version, whether it exists or not.</summary>
    public string PathOf(string name, string hash) =>
        IsHash(hash) ? Path.Combine(FolderOf(name), hash) : throw new ContentException($"\"{hash}\" is no hash of a bundle");

    /// <summary>Takes in a complete download. A file that doesn't fit the hash is refused.</summary>
    public void Store(string name, string hash, string download)
    {
        var file = File.ReadAllBytes(download);
        BundleFile.Open(file, name);
        if (BundleFile.HashOf(file) != hash)
            throw new ContentException($"the download of {name} is another version than the one asked for");
        Directory.CreateDirectory(FolderOf(name));
        File.Move(download, PathOf(name, hash), overwrite: true);
        stuck.TryRemove(PathOf(name, hash), out _);
    }

    /// <summary>A file for a download on its way, in the cache's own folder, so that storing it is a mere renaming.</summary>
    public string NewDownload()
    {
        Directory.CreateDirectory(Folder);
        return Path.Combine(Folder, $"{Guid.NewGuid():N}{UnfinishedEnding}");
    }

    /// <summary>Leaves only one version of a bundle. Tells whether anything went.</summary>
    public bool RemoveOthers(string name, string hash)
    {
        var others = Versions(name).Where(version => version != hash).ToArray();
        foreach (var version in others)
            Drop(PathOf(name, version));
        return others.Length > 0;
    }

    public bool Remove(string name)
    {
        var versions = Versions(name);
        foreach (var version in versions)
            Drop(PathOf(name, version));
        return versions.Count > 0;
    }

    public void Clear()
    {
        if (!Directory.Exists(Folder))
            return;
        foreach (var file in Directory.GetFiles(Folder, "*", SearchOption.AllDirectories))
            Drop(file);
    }

    /// <summary>From then on the entry counts as gone, also where its file stays.</summary>
    void Drop(string path)
    {
        if (!TryDelete(path))
            stuck[path] = true;
    }

    static bool TryDelete(string path)
    {
        try
        {
            File.Delete(path);
            return true;
        }
        catch (Exception exception) when (SafeFile.IsRefusal(exception))
        {
            EngineLog.Warning($"{path} can't be deleted: {exception.Message}");
            return false;
        }
    }

    string FolderOf(string name) => Path.Combine(Folder, Storage.FileNameFor(name));

    static bool IsHash(string text) => text.Length == 32 && text.All(char.IsAsciiHexDigitLower);
}
