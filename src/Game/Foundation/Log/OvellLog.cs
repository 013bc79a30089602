/*
 * Sends the game's messages to the engine's log. The public methods of the static class build the
 * text and end in one private writer, which turns the message type into the engine's severity and
 * the context object into its text.
 */
using System;
using Engine;

namespace Meta.Core;

/// <summary>Part of the game that works from some version on only.</summary>
public interface IVersionDependent
{
    Version TargetVersion { get; }
    Version AppVersion { get; }
    bool ValidateVersion();
}

public static class OvellLog
{
    public enum MessageType { Log = 0, Warning = 1, Error = 2 }

    public static void Log(string message, MessageType type = MessageType.Log, EngineObject context = null) => Write(type, message, context);

    /// <summary>
    /// Literal braces in the format must be doubled even without arguments, because string.Format
    /// runs regardless.
    /// </summary>
    public static void LogFormat(MessageType type, string format, params object[] args) => Write(type, string.Format(format, args), null);

    /// <param name="context">The object that the line is about.</param>
    public static void LogFormat(MessageType type, EngineObject context, string format, params object[] args) =>
        Write(type, string.Format(format, args), context);

    /// <summary>
    /// Compares no versions itself; the caller decides that there is a mismatch.
    /// </summary>
    public static void VersionMismatch(IVersionDependent target) => Log(
        $"Module [{target}] functionality is not available in [{target.AppVersion}] version of the application!"
        + $"The module requires [{target.TargetVersion}] version of the application!", MessageType.Warning);

    /// <summary>
    /// A type outside the enum counts as a plain log, and a null context is passed on as null.
    /// </summary>
    static void Write(MessageType type, string message, EngineObject context) => EngineLog.Write(type switch
    {
        MessageType.Error => LogSeverity.Error,
        MessageType.Warning => LogSeverity.Warning,
        _ => LogSeverity.Log,
    }, message, context?.ToString());
}
