using System.Text.RegularExpressions;
using Engine;

namespace Content;

/// <summary>Draws the pictures of each folder into one bundle.</summary>
static class PictureBuild
{
    /// <summary>Raise it when the same drawings would now give other pictures.</summary>
    const int Version = 2;

    public static void Run(BuiltFiles built)
    {
        var table = File.ReadAllLines(Folders.PictureFacts);
        var folders = Directory.GetFiles(Folders.Pictures, "*.svg", SearchOption.AllDirectories)
            .Order(StringComparer.Ordinal)
            .Select(path => (Path: path, Name: NameOf(path), Facts: PictureFacts.Of(NameOf(path), table)))
            .GroupBy(source => NameOf(Path.GetDirectoryName(source.Path)!));
        // Whoever loads a drawing that shows others waits for a second thread of the pool, which by itself grows by one a second. Every
        // core may have several folders in hand, each with several such drawings.
        ThreadPool.SetMinThreads(20 * Environment.ProcessorCount, Environment.ProcessorCount);
        Parallel.ForEach(folders, folder => built.AddShared(
            $"assets/{folder.Key}{BundleFolder.Ending}",
            $"{Version} {string.Join('\n', folder.Select(source => $"{source.Name} {source.Facts}"))}",
            folder.SelectMany(source => FilesOf(source.Path)),
            () => Draw(folder.Key, folder.AsParallel().AsOrdered().Select(source => new Drawing(source.Name, source.Path, source.Facts)))));
    }

    /// <summary>"ui/window" for the file ui/window.svg.</summary>
    static string NameOf(string path) => Path.ChangeExtension(Path.GetRelativePath(Folders.Pictures, path), null).Replace('\\', '/');

    /// <summary>A drawing, the others that it shows, and those that they show.</summary>
    static IEnumerable<string> FilesOf(string path) =>
    [
        path,
        .. Regex.Matches(File.ReadAllText(path), @"<image href=""(.+?\.svg)""")
            .SelectMany(image => FilesOf(Path.Combine(Path.GetDirectoryName(path)!, image.Groups[1].Value))),
    ];

    static byte[] Draw(string folder, IEnumerable<Drawing> sources)
    {
        var drawings = sources.ToList();
        var freezer = new Freezer();
        foreach (var sprite in Atlas.Build(folder, drawings))
            freezer.Add(sprite.Name, sprite);
        var bundle = freezer.Write();
        drawings.ForEach(drawing => drawing.Dispose());
        return bundle;
    }
}
