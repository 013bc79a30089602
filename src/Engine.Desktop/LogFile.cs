using System.Globalization;

namespace Engine.Desktop;

/// <summary>Writes what the program says to a file; errors also get a line in the terminal. The file of the run before is kept beside it.</summary>
sealed class LogFile : IDisposable
{
    readonly Lock writing = new();
    readonly StreamWriter? file;

    public LogFile(string folder)
    {
        Path = System.IO.Path.Combine(folder, "log.txt");
        try
        {
            Directory.CreateDirectory(folder);
            if (File.Exists(Path))
                File.Move(Path, System.IO.Path.Combine(folder, "log-before.txt"), overwrite: true);
            // Without a buffer of its own a line that the disk refuses is gone, and the next one has its own try.
            file = new(new FileStream(Path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite, bufferSize: 0)) { AutoFlush = true };
        }
        catch (Exception exception) when (SafeFile.IsRefusal(exception))
        {
            EngineLog.TryWriteLine(Console.Error, $"No log is kept: {exception.Message}");
        }
        EngineLog.Written += Write;
    }

    public string Path { get; }

    void Write(string message, string trace, LogSeverity severity)
    {
        var line = string.Create(CultureInfo.InvariantCulture, $"{DateTime.UtcNow:HH:mm:ss.fff} {severity}: {message}");
        if (trace != "")
            line += "\n" + trace;
        lock (writing)
        {
            if (file is not null)
                EngineLog.TryWriteLine(file, line);
            if (severity.IsFault())
                EngineLog.TryWriteLine(Console.Error, $"{severity}: {message}");
        }
    }

    public void Dispose()
    {
        EngineLog.Written -= Write;
        file?.Dispose();
    }
}
