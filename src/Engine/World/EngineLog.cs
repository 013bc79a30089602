namespace Engine;

public enum LogSeverity { Error, Assert, Warning, Log, Exception }

public static class LogSeverities
{
    /// <summary>Worse than a warning: something went wrong.</summary>
    public static bool IsFault(this LogSeverity severity) => severity is not (LogSeverity.Log or LogSeverity.Warning);
}

/// <summary>What the program has to say to its makers. Whoever listens decides where it goes.</summary>
public static class EngineLog
{
    /// <summary>Message, stack trace and severity. Raised on the thread that writes.</summary>
    public static event Action<string, string, LogSeverity>? Written;

    public static bool Enabled { get; set; } = true;

    /// <summary>The log for code that is handed one.</summary>
    public static ILogger Logger { get; } = new EngineLogger();

    public static void Info(string message) => Write(LogSeverity.Log, message);
    public static void Warning(string message) => Write(LogSeverity.Warning, message);
    public static void Error(string message) => Write(LogSeverity.Error, message);
    public static void Exception(Exception exception, string where = "") =>
        Write(LogSeverity.Exception, where == "" ? exception.Message : $"{where}: {exception.Message}", exception.ToString());

    public static void Write(LogSeverity severity, string message, string? trace = null)
    {
        if (!Enabled)
            return;
        if (Written is { } written)
            written(message, trace ?? "", severity);
        else
            TryWriteLine(Console.Error, trace is null ? $"{severity}: {message}" : $"{severity}: {message}\n{trace}");
    }

    /// <summary>For what can go unread: a full disk or a terminal that was closed is no reason to end the game.</summary>
    public static void TryWriteLine(TextWriter file, string line)
    {
        try
        {
            file.WriteLine(line);
        }
        catch (Exception exception) when (SafeFile.IsRefusal(exception))
        {
        }
    }

    sealed class EngineLogger : ILogger
    {
        public void Log(LogSeverity severity, object? message) => Write(severity, $"{message}");
        public void LogException(Exception exception) => Exception(exception);
    }
}
