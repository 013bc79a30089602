/*
 * Wraps a logger in others that prefix or silence its messages, each handing on to the logger it
 * holds, so wrappers can be stacked. A message without a severity goes through the abstract
 * overload as a plain log, so a subclass covers both by overriding one method.
 */
using System;
using Engine;

namespace OvellPlugins.Systems;

/// <summary>Changes what goes to another logger. Exceptions always pass.</summary>
public abstract class LoggerDecorator(ILogger context) : ILogger
{
    protected readonly ILogger _context = context;

    public abstract void Log(LogSeverity severity, object message);
    public void Log(object message) => Log(LogSeverity.Log, message);
    public void LogException(Exception exception) => _context.LogException(exception);
}

public class WithPrefixLogger(ILogger context, string prefix) : LoggerDecorator(context)
{
    public override void Log(LogSeverity severity, object message) => _context.Log(severity, $"{prefix}{message}");
}

public class MutableLogger(ILogger context, bool isMuted) : LoggerDecorator(context)
{
    public bool IsMuted { get; private set; } = isMuted;

    public void Mute() => IsMuted = true;
    public void UnMute() => IsMuted = false;

    public override void Log(LogSeverity severity, object message)
    {
        if (!IsMuted)
            _context.Log(severity, message);
    }
}

public static class LoggerExtensions
{
    /// <summary>
    /// The prefix added last ends up nearest the message: WithPrefix("A: ").WithPrefix("B: ") turns
    /// "x" into "A: B: x".
    /// </summary>
    public static WithPrefixLogger WithPrefix(this ILogger logger, string prefix) => new(logger, prefix);
    public static MutableLogger Mutable(this ILogger logger, bool isMuted = false) => new(logger, isMuted);
}
