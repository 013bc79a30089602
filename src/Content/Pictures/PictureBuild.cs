/*
 * Packs the SVG files of each folder into one picture file, the folders in parallel. Run groups
 * the files, Build leaves a folder alone if the hash stored in its file still fits and otherwise
 * draws, packs and writes it, and RemoveOthers then deletes what belongs to no folder. The hash
 * covers Version and each picture's name, facts and bytes.
 */
using System.Security.Cryptography;
using System.Text;
using Engine;

namespace Content;

/// <summary>Draws the pictures of each folder into one file, if anything that it depends on has changed.</summary>
static class PictureBuild
{
    /// <summary>Raise it when the same drawings would now give other files.</summary>
    const int Version = 2;

    static readonly string target = Path.Combine(Folders.Built, "pictures");

    public static void Run()
    {
        var table = File.ReadAllLines(Path.Combine(Folders.Pictures, "facts.txt"));
        // Ordinal order keeps the hash and the atlas independent of the file system and the
        // culture.
        var folders = Directory.GetFiles(Folders.Pictures, "*.svg", SearchOption.AllDirectories)
            .Order(StringComparer.Ordinal)
            .GroupBy(path => NameOf(Path.GetDirectoryName(path)!))
            .ToList();
        Parallel.ForEach(folders, folder => Build(folder.Key, [.. folder], table));
        RemoveOthers([.. folders.Select(folder => FileOf(folder.Key))]);
    }

    /// <summary>"ui/window" for the file ui/window.svg.</summary>
    static string NameOf(string path) => Path.ChangeExtension(Path.GetRelativePath(Folders.Pictures, path), null).Replace('\\', '/');

    static string FileOf(string folder) => Path.Combine(target, folder + PictureFile.Ending);

    static void Build(string folder, string[] paths, string[] table)
    {
        // Facts are looked up per picture, so a changed line redraws only the folders whose facts
        // it alters.
        var sources = paths.Select(path => (Name: NameOf(path), Path: path, Facts: PictureFacts.Of(NameOf(path), table))).ToList();
        var source = Hash(sources.Select(source => ($"{source.Name} {source.Facts}", source.Path)));
        if (PictureFile.ReadSource(FileOf(folder)) == source)
            return;
        // Drawn in parallel, but AsOrdered hands them to the atlas in sorted order.
        var drawings = sources.AsParallel().AsOrdered().Select(source => new Drawing(source.Name, source.Path, source.Facts)).ToList();
        var (pages, sprites) = Atlas.Build(folder, drawings);
        // The file of "ui/icons" lies in a subfolder "ui" of the target, which may not exist yet.
        Directory.CreateDirectory(Path.GetDirectoryName(FileOf(folder))!);
        PictureFile.Write(FileOf(folder), source, pages, sprites);
        drawings.ForEach(drawing => drawing.Dispose());
        pages.ForEach(page => page.DestroyNow());
        Console.WriteLine($"{folder}: {sprites.Count} pictures on {pages.Count} pages");
    }

    static string Hash(IEnumerable<(string Facts, string Path)> sources)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        // Part of every hash, so raising it redraws all folders.
        hash.AppendData(BitConverter.GetBytes(Version));
        foreach (var (facts, path) in sources)
        {
            hash.AppendData(Encoding.UTF8.GetBytes(facts));
            hash.AppendData(File.ReadAllBytes(path));
        }
        return Convert.ToHexString(hash.GetHashAndReset());
    }

    static void RemoveOthers(HashSet<string> wanted)
    {
        foreach (var file in Directory.GetFiles(target, "*", SearchOption.AllDirectories).Where(file => !wanted.Contains(file)))
            File.Delete(file);
    }
}
