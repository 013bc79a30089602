using Engine;

namespace OvellPlugins;

/// <summary>Something that was logged.</summary>
public interface ILog
{
    string Log { get; }
    string StackTrace { get; }
    LogSeverity LogType { get; }
}

public struct Log(string log, string stackTrace, LogSeverity logType) : ILog
{
    public string log = log;
    public string stackTrace = stackTrace;
    public LogSeverity logType = logType;

    readonly string ILog.Log => log;
    public readonly string StackTrace => stackTrace;
    public readonly LogSeverity LogType => logType;

    public override readonly string ToString() => $"[{logType}]: {log}\n{stackTrace}";
}
