namespace Content;

/// <summary>The places of a checkout that content is built from and to.</summary>
static class Folders
{
    public static string Root { get; } = FindRoot();
    public static string Assets => Path.Combine(Root, "assets");
    public static string Pictures => Path.Combine(Assets, "pictures");
    public static string PictureFacts => Path.Combine(Pictures, "facts.txt");
    public static string Texts => Path.Combine(Assets, "texts");
    public static string Story => Path.Combine(Assets, "story");
    public static string Built => Path.Combine(Root, "artifacts", "content");

    /// <summary>The program's own libraries and the story, for whatever is made by code: any of it may take part.</summary>
    public static IEnumerable<string> Code =>
        new[] { "Engine.dll", "Plugins.dll", "Game.dll", "Service.dll", "Content.dll" }
            .Select(file => Path.Combine(AppContext.BaseDirectory, file)).Concat(Content.Story.Script.Files);

    static string FindRoot()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
            if (Directory.Exists(Path.Combine(folder.FullName, "assets", "pictures")))
                return folder.FullName;
        throw new DirectoryNotFoundException($"No folder above {AppContext.BaseDirectory} holds assets/pictures");
    }
}
