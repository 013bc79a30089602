namespace Service;

/// <summary>
/// Offers the files that the operator put into the folder "bundles", and to testers those of "testing/bundles". A bundle's first folder is
/// its group in the manifest. The game uses its own copy of every bundle that isn't listed.
/// </summary>
public sealed class Bundles(string folder) : Feature
{
    const string Ending = ".bundle";

    // A bundle begins with a mark of four bytes and its hash.
    const int HashStart = 4, HashEnd = 20;

    public override Route[] Routes => [.. RoutesOf(""), .. RoutesOf("testing/")];

    Route[] RoutesOf(string root) =>
    [
        new($"{root}api/bundles/v2/*/*/*", _ => Manifest(root)) { IsOpen = true, NeedsNoTables = true },
        new($"{root}bundles/**", call => Send(root, call.Request.Path.Trim('/')[root.Length..])) { IsOpen = true, NeedsNoTables = true, Method = "GET" },
    ];

    /// <summary>Each as the manifest names it: "bundles/rooms/attic.bundle".</summary>
    IEnumerable<string> Offered(string root)
    {
        var shelf = Path.Combine(folder, root, "bundles");
        if (!Directory.Exists(shelf))
            return [];
        return Directory.GetFiles(shelf, $"*{Ending}", SearchOption.AllDirectories)
            .Select(path => Path.GetRelativePath(Path.Combine(folder, root), path).Replace('\\', '/'))
            .Order(StringComparer.Ordinal);
    }

    object Manifest(string root) => Offered(root).GroupBy(file => file.Split('/') is [_, var group, _, ..] ? group : "main").ToDictionary(
        group => group.Key,
        group => group.ToDictionary(
            file => file["bundles/".Length..^Ending.Length],
            file => new { name = Path.GetFileNameWithoutExtension(file), file, manifest = "", hash = HashOf(Path.Combine(folder, root, file)) }));

    // Only what the manifest lists is sent, so no path can lead elsewhere.
    Answer Send(string root, string file)
    {
        if (!Offered(root).Contains(file))
            throw new Refusal(404, "there is no such bundle");
        return new Answer(200, [], Path.GetFullPath(Path.Combine(folder, root, file)));
    }

    static string HashOf(string path)
    {
        using var file = File.OpenRead(path);
        var head = new byte[HashEnd];
        file.ReadAtLeast(head, head.Length, throwOnEndOfStream: false);
        return Convert.ToHexStringLower(head.AsSpan(HashStart));
    }
}
