namespace Engine;

/// <summary>Files that are always whole: the new content stands complete beside the old before it takes its place.</summary>
public static class SafeFile
{
    const int Attempts = 10;
    const int MillisecondsBetween = 50;

    /// <summary>All that the file holds. Whoever else has it open, such as a virus scanner, is given a moment to let go.</summary>
    public static byte[] Read(string path)
    {
        for (var attempt = 1; ; attempt++)
            try
            {
                using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete, bufferSize: 0);
                var content = new byte[file.Length];
                file.ReadExactly(content);
                return content;
            }
            catch (IOException exception) when (exception is not (FileNotFoundException or DirectoryNotFoundException) && attempt < Attempts)
            {
                Thread.Sleep(MillisecondsBetween);
            }
    }

    /// <param name="path">Its folder is made if it is missing.</param>
    /// <param name="content">All that the file will hold.</param>
    /// <param name="waitsForDisk">Without it a power cut may leave the file damaged: only for what stands in another file too.</param>
    public static void Write(string path, ReadOnlySpan<byte> content, bool waitsForDisk = true)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var beside = path + ".new";
        using (var file = new FileStream(beside, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0))
        {
            file.Write(content);
            file.Flush(waitsForDisk);
        }
        Replace(path, beside);
    }

    /// <summary>Here, too, whoever has the old file open is given a moment. Windows then says that access is denied.</summary>
    static void Replace(string path, string beside)
    {
        for (var attempt = 1; ; attempt++)
            try
            {
                File.Move(beside, path, overwrite: true);
                return;
            }
            catch (Exception exception) when (IsRefusal(exception) && attempt < Attempts)
            {
                Thread.Sleep(MillisecondsBetween);
            }
    }

    /// <summary>Whether that is the disk's way of saying no.</summary>
    public static bool IsRefusal(Exception exception) => exception is IOException or UnauthorizedAccessException;
}
