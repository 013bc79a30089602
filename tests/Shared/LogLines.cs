using Engine;

namespace Tests;

/// <summary>Hears what is logged, for a test that expects it.</summary>
sealed class LogLines : List<string>, IDisposable
{
    public LogLines() => EngineLog.Written += Add;

    public void Dispose() => EngineLog.Written -= Add;

    void Add(string message, string trace, LogSeverity severity) => Add($"{severity}: {message}");
}
