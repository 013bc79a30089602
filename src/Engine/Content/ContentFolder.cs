namespace Engine;

/// <summary>Where everything that was built for players lies: beside the program, or among a checkout's artifacts.</summary>
public static class ContentFolder
{
    static readonly Lazy<string> path = new(Find);

    public static string Path => path.Value;

    static string Find()
    {
        var beside = System.IO.Path.Combine(AppContext.BaseDirectory, "content");
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null && !Directory.Exists(beside); folder = folder.Parent)
            if (System.IO.Path.Combine(folder.FullName, "artifacts", "content") is var built && Directory.Exists(built))
                return built;
        return beside;
    }
}
