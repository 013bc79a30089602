namespace Service;

/// <summary>
/// Offers the files that the operator put into the folder "bundles", and to testers those of "testing/bundles". A bundle's first folder is
/// its group in the manifest. The game uses its own copy of every bundle that isn't listed. Level packs lie in a folder
/// for each cohort of a test: "bundles/level_cohorts/a1/levels/101-200.bundle". A pack that a cohort lacks there comes from "a1".
/// </summary>
public sealed class Bundles(string folder) : Feature
{
    const string Ending = ".bundle", Cohorts = "bundles/level_cohorts/", CommonFolder = "a1";

    // A bundle begins with a mark of four bytes and its hash.
    const int HashStart = 4, HashEnd = 20;

    public override Route[] Routes => [.. RoutesOf(""), .. RoutesOf("testing/")];

    /// <param name="name">As the game knows it: "rooms/attic".</param>
    internal bool Offers(string name) => Offered("").Contains($"bundles/{name}{Ending}");

    Route[] RoutesOf(string root) =>
    [
        new($"{root}api/bundles/v2/*/*/*", call => Manifest(root, call.Text("cohort"))) { IsOpen = true, NeedsNoTables = true },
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

    object Manifest(string root, string cohort)
    {
        var offered = Offered(root).ToArray();
        // The game knows a level pack by the last part of its name, so it may see only one of each: its own cohort's, or else the common one.
        var packs = new[] { FolderOf(cohort), CommonFolder }
            .SelectMany(pack => offered.Where(file => file.StartsWith($"{Cohorts}{pack}/")))
            .DistinctBy(Path.GetFileName);
        return packs.Concat(offered.Where(file => !file.StartsWith(Cohorts))).GroupBy(file => file.Split('/') is [_, var group, _, ..] ? group : "main").ToDictionary(
            group => group.Key,
            group => group.ToDictionary(
                file => file["bundles/".Length..^Ending.Length],
                file => new { name = Path.GetFileNameWithoutExtension(file), file, manifest = "", hash = HashOf(Path.Combine(folder, root, file)) }));
    }

    /// <summary>A game names its cohort by number or, outside any test, by name.</summary>
    static string FolderOf(string cohort) => cohort switch
    {
        "1" => "a2",
        "2" => "b",
        _ => CommonFolder,
    };

    // Only what is offered is sent, so no path can lead elsewhere.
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
