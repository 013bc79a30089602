using System.Security.Cryptography;

namespace Engine;

/// <summary>Where everything that was built for players lies: beside the program, or among a checkout's artifacts.</summary>
public static class ContentFolder
{
    /// <summary>Names the files without which the game can't be played, each behind its hash.</summary>
    public const string List = "files.txt";

    static readonly Lazy<string> path = new(Find);
    static readonly Lazy<Task> check = new(() => Task.Run(CheckFiles));

    public static string Path => path.Value;

    /// <summary>Looks through the files of the <see cref="List"/>, once. It fails with a <see cref="ContentException"/> when one is missing or damaged.</summary>
    public static Task Check => check.Value;

    static void CheckFiles()
    {
        var list = System.IO.Path.Combine(Path, List);
        var lines = File.Exists(list) ? File.ReadAllLines(list) : [];
        if (lines is [])
            throw new ContentException($"{list} is missing or empty");
        if (Array.Find(lines, line => !IsWhole(line)) is { } damaged)
            throw new ContentException($"{damaged.Split(' ', 2)[^1]} is missing or damaged");
    }

    static bool IsWhole(string line)
    {
        try
        {
            return line.Split(' ', 2) is [var hash, var name] && HashOf(System.IO.Path.Combine(Path, name)) == hash;
        }
        catch (Exception exception) when (SafeFile.IsRefusal(exception))
        {
            return false;
        }
    }

    public static string HashOf(string file)
    {
        using var bytes = File.OpenRead(file);
        return Convert.ToHexStringLower(SHA256.HashData(bytes));
    }

    /// <summary>All templates, records, pictures and sounds, for one world: what a run changes in them is gone with it.</summary>
    public static Resources Open()
    {
        var resources = new Resources(Assets.Source);
        resources.Add(new BundleFolder(System.IO.Path.Combine(Path, "objects"), resources));
        return resources;
    }

    public static ISceneSource OpenScenes(Resources resources) => new SceneFolder(System.IO.Path.Combine(Path, "scenes"), resources);

    static string Find()
    {
        var beside = System.IO.Path.Combine(AppContext.BaseDirectory, "content");
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null && !Directory.Exists(beside); folder = folder.Parent)
            if (System.IO.Path.Combine(folder.FullName, "artifacts", "content") is var built && Directory.Exists(built))
                return built;
        return beside;
    }
}
