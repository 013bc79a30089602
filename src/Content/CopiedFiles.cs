namespace Content;

/// <summary>What players get just as it lies among the assets.</summary>
static class CopiedFiles
{
    static readonly string[] folders = ["sounds", "music", "texts"];

    public static void Run(BuiltFiles built)
    {
        foreach (var folder in folders)
            foreach (var path in Directory.GetFiles(Path.Combine(Folders.Assets, folder)))
                built.Add($"{folder}/{Path.GetFileName(path)}", "", [path], () => File.ReadAllBytes(path));
    }
}
