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
            file = new(File.Open(Path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite)) { AutoFlush = true };
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"No log is kept: {exception.Message}");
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
            file?.WriteLine(line);
            if (severity.IsFault())
                Console.Error.WriteLine($"{severity}: {message}");
        }
    }

    public void Dispose()
    {
        EngineLog.Written -= Write;
        file?.Dispose();
    }
}
