namespace Engine;

/// <summary>Files that are always whole: the new content stands complete beside the old before it takes its place.</summary>
public static class SafeFile
{
    /// <summary>The name under which the content before the last write is kept, when that is asked for.</summary>
    public static string PreviousOf(string path) => path + ".previous";

    public static void Write(string path, ReadOnlySpan<byte> content, bool keepPrevious = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var beside = path + ".new";
        using (var file = new FileStream(beside, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0))
        {
            file.Write(content);
            file.Flush(flushToDisk: true);
        }
        if (keepPrevious && File.Exists(path))
            File.Move(path, PreviousOf(path), overwrite: true);
        File.Move(beside, path, overwrite: true);
    }
}
