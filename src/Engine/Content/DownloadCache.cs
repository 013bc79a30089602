namespace Engine;

/// <summary>
/// Downloaded bundles on disk, each by its name and hash. An entry appears only when its file is complete and
/// fits its hash, so whatever is found here can be opened.
/// </summary>
public sealed class DownloadCache(string folder)
{
    public string Folder => folder;

    /// <summary>The cached versions of a bundle, oldest first.</summary>
    public IReadOnlyList<string> Versions(string name)
    {
        var of = new DirectoryInfo(FolderOf(name));
        return of.Exists
            ? [.. of.EnumerateFiles().Where(file => IsHash(file.Name)).OrderBy(file => file.LastWriteTimeUtc).ThenBy(file => file.Name).Select(file => file.Name)]
            : [];
    }

    public bool Contains(string name, string hash) => File.Exists(PathOf(name, hash));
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
    }

    /// <summary>A file for a download on its way, in the cache's own folder, so that storing it is a mere renaming.</summary>
    public string NewDownload()
    {
        Directory.CreateDirectory(folder);
        return Path.Combine(folder, $"{Guid.NewGuid():N}.part");
    }

    /// <summary>Leaves only one version of a bundle. Tells whether anything went.</summary>
    public bool RemoveOthers(string name, string hash)
    {
        var others = Versions(name).Where(version => version != hash).ToArray();
        foreach (var version in others)
            File.Delete(PathOf(name, version));
        return others.Length > 0;
    }

    public bool Remove(string name)
    {
        if (!ContainsAny(name))
            return false;
        Directory.Delete(FolderOf(name), recursive: true);
        return true;
    }

    public void Clear()
    {
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
    }

    string FolderOf(string name) => Path.Combine(folder, Storage.FileNameFor(name));

    static bool IsHash(string text) => text.Length == 32 && text.All(char.IsAsciiHexDigitLower);
}
