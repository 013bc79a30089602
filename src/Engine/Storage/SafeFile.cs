using System.Collections.Concurrent;

namespace Engine;

/// <summary>Files that are always whole: the new content stands complete beside the old before it takes its place.</summary>
public static class SafeFile
{
    const int Attempts = 10;
    const int MillisecondsBetween = 50;

    /// <summary>Files whose last content may not have reached the disk yet.</summary>
    static readonly ConcurrentDictionary<string, Task> onTheirWay = [];

    /// <summary>The name under which an earlier content is kept, when that is asked for.</summary>
    public static string PreviousOf(string path) => path + ".previous";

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
    /// <param name="keepPrevious">
    /// Keeps an earlier content that surely is on the disk. With it to fall back on, the call needn't wait for the disk.
    /// </param>
    public static void Write(string path, ReadOnlySpan<byte> content, bool keepPrevious = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var beside = path + ".new";
        var hasEarlier = keepPrevious && File.Exists(path);
        using (var file = new FileStream(beside, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0))
        {
            file.Write(content);
            if (!hasEarlier)
                file.Flush(flushToDisk: true);
        }
        if (!hasEarlier)
        {
            File.Move(beside, path, overwrite: true);
            return;
        }
        if (!onTheirWay.TryGetValue(path, out var earlier) || earlier.IsCompletedSuccessfully)
        {
            File.Replace(beside, path, PreviousOf(path));
        }
        else
        {
            // Windows lets no file take the place of one that is still open.
            if (OperatingSystem.IsWindows())
                Task.WaitAny(earlier);
            File.Move(beside, path, overwrite: true);
        }
        onTheirWay[path] = Task.Run(() => SendToDisk(path));
    }

    /// <summary>Returns when the file's content surely is on the disk.</summary>
    public static void WaitForDisk(string path)
    {
        if (onTheirWay.TryGetValue(path, out var sending))
            sending.GetAwaiter().GetResult();
    }

    static void SendToDisk(string path)
    {
        try
        {
            using var file = new FileStream(path, FileMode.Open, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete, bufferSize: 0);
            file.Flush(flushToDisk: true);
        }
        catch (Exception exception) when (File.Exists(path))
        {
            EngineLog.Error($"{path} may not have reached the disk: {exception.Message}");
            throw;
        }
    }
}
