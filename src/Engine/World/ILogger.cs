namespace Engine;

/// <summary>A way to the log that can be handed on and wrapped. The first is <see cref="EngineLog.Logger"/>.</summary>
public interface ILogger
{
    void Log(LogSeverity severity, object? message);
    void Log(object? message) => Log(LogSeverity.Log, message);
    void LogException(Exception exception);
}
