namespace Engine;

/// <summary>Where everything that was built for players lies: beside the program, or among a checkout's artifacts.</summary>
public static class ContentFolder
{
    static readonly Lazy<string> path = new(Find);

    public static string Path => path.Value;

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
