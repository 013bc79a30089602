using Engine;

namespace Tests;

static class Copies
{
    /// <summary>A temporary folder with the same files, as they stand on the disk now.</summary>
    public static string Of(string folder)
    {
        var copy = Directory.CreateDirectory(Storage.Temporary().Folder).FullName;
        foreach (var file in Directory.GetFiles(folder))
            File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        return copy;
    }
}
