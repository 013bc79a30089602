using System.Collections.Concurrent;
using Engine;

namespace Game.App;

/// <summary>Shows testers the last warnings and errors, over whatever scene.</summary>
public sealed class DeveloperConsole : Component
{
    const int MostLines = 12, LongestLine = 170;

    public Text m_Lines;

    // Any thread may write to the log.
    readonly ConcurrentQueue<string> _lines = [];
    volatile bool _hasNews;

    protected override void OnEnabled() => EngineLog.Written += Hear;
    protected override void OnDisabled() => EngineLog.Written -= Hear;

    protected override void OnFrame()
    {
        if (!_hasNews)
            return;
        _hasNews = false;
        m_Lines.Content = string.Join('\n', _lines);
    }

    void Hear(string message, string trace, LogSeverity severity)
    {
        if (severity == LogSeverity.Log)
            return;
        var line = $"{severity}: {message.ReplaceLineEndings(" ")}";
        _lines.Enqueue(line.Length > LongestLine ? line[..LongestLine] : line);
        if (_lines.Count > MostLines)
            _lines.TryDequeue(out _);
        _hasNews = true;
    }
}
