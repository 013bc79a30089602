using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Engine;

namespace OvellPlugins;

/// <summary>Something that signs what it writes to the log.</summary>
public interface ISignatureItem
{
    string Signature { get; }
}

/// <summary>Part of a program that works from some version on only.</summary>
public interface IVersionDependent : ISignatureItem
{
    Version TargetVesion { get; }
    Version AppVersion { get; }
    bool ValidateVersion();
}

/// <summary>Everything from this level on is written.</summary>
public enum LogLevel { Verbose = -1, Debug = 0, Warn = 1, Error = 2, Assert = 3, Suppress = 4 }

public class LoggerSettings
{
    public LogLevel logLevel = LogLevel.Verbose;

    /// <summary>Keeps what is logged, by anyone, for <see cref="Logger.WriteLog"/>.</summary>
    public bool receiveLogs;

    /// <summary>Writes what is kept to the file when it is too much; else the oldest is forgotten.</summary>
    public bool autoWriteLog;

    /// <summary>One more than this is kept.</summary>
    public int logsCapacity = 100;
}

/// <summary>Writes signed lines to the log, from a chosen level on, and can keep the log in a file for each day.</summary>
public static class Logger
{
    static readonly Dictionary<LogSeverity, (LogLevel Level, LogSeverity WrittenAs)> severities = new()
    {
        [LogSeverity.Log] = (LogLevel.Debug, LogSeverity.Log),
        [LogSeverity.Assert] = (LogLevel.Debug, LogSeverity.Log),
        [LogSeverity.Warning] = (LogLevel.Warn, LogSeverity.Warning),
        [LogSeverity.Error] = (LogLevel.Error, LogSeverity.Error),
        [LogSeverity.Exception] = (LogLevel.Assert, LogSeverity.Error),
    };

    static readonly Queue<ILog> _logs = [];
    static LoggerSettings _settings;

    static Logger() => World.OnNewWorld(() =>
    {
        Init(new LoggerSettings());
        ClearCurrentLogs();
    });

    public static string actualLogPath => GetFullPath($"Logs/logs.{Now("dd-MM-yyyy")}.gd");

    public static void Init(LoggerSettings settings)
    {
        _settings = settings;
        EngineLog.Written -= Keep;
        if (settings.receiveLogs)
            EngineLog.Written += Keep;
    }

    public static void PushLog(string message, LogSeverity messageType = LogSeverity.Log)
    {
        var (level, writtenAs) = severities[messageType];
        if (level >= _settings.logLevel)
            EngineLog.Write(writtenAs, message);
    }

    public static void Log(this ISignatureItem item, string message, LogSeverity messageType = LogSeverity.Log) =>
        PushLog($"[{item.Signature}]: {message}", messageType);

    public static void LogWarning(this ISignatureItem item, string message) => item.Log(message, LogSeverity.Warning);
    public static void LogError(this ISignatureItem item, string message) => item.Log(message, LogSeverity.Error);
    public static void LogException(this ISignatureItem item, Exception exception) => item.LogError(exception.Message);

    public static void LogVersionMismatch(this IVersionDependent target, LogSeverity messageType = LogSeverity.Warning) => PushLog(
        $"Module [{target}] functionality is not available in [{target.AppVersion}] version of the application!"
        + $"The module requires [{target.TargetVesion}] version of the application!", messageType);

    /// <summary>Appends what is kept to the day's file, and keeps it.</summary>
    public static void WriteLog()
    {
        lock (_logs)
            WriteLines(_logs.SelectMany(log => log.ToString().Split('\n')));
    }

    public static void ClearCurrentLogs()
    {
        lock (_logs)
            _logs.Clear();
    }

    public static string GetFullPath(string filename) => Path.Combine(World.Current.Storage.Folder, filename);

    internal static void WriteApplicationPause(bool pause)
    {
        if (pause)
            WriteLog();
        WriteSession(pause ? "STOP" : "PLAY");
    }

    internal static void WriteApplicagionStart() => WriteSession("START");

    static string Now(string format) => World.Current.Time.LocalNow.ToString(format, CultureInfo.InvariantCulture);

    static void WriteSession(string mark) =>
        WriteLines([$"SESSION {mark}:\t{Now("dd-MM-yyyy HH:mm:ss")}\t{new string('-', 20)}", "\n\n"]);

    static void WriteLines(IEnumerable<string> lines)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(actualLogPath)!);
        File.AppendAllLines(actualLogPath, lines);
    }

    // Hears every thread, and must not log itself.
    static void Keep(string message, string trace, LogSeverity severity)
    {
        lock (_logs)
        {
            while (_logs.Count > _settings.logsCapacity)
                if (_settings.autoWriteLog && TryWriteLog())
                    _logs.Clear();
                else
                    _logs.Dequeue();
            _logs.Enqueue(new Log(message, trace, severity));
        }
    }

    static bool TryWriteLog()
    {
        try
        {
            WriteLog();
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
