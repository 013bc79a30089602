/*
 * Carries the name and parameters of one event from the game to the services, and writes them out
 * for the log with account identifiers masked.
 */
using System.Collections.Generic;
using System.Text;

namespace Game.Services;

/// <summary>One event that the game reports, with its parameters in their order.</summary>
public readonly struct AnalyticsArgs(string key, Dictionary<string, object> parameters)
{
    public AnalyticsArgs(string key) : this(key, []) { }

    public string Key { get; } = key;
    /// <summary>
    /// Copies of this struct share one dictionary, so a parameter added through one copy appears in
    /// the others. A default struct has null here.
    /// </summary>
    public Dictionary<string, object> Params { get; } = parameters;

    public override string ToString()
    {
        var text = new StringBuilder($"EventKey - {Key}\n");
        foreach (var (name, value) in Params ?? [])
            text.Append($"{name} - {Analytics.Shown(name, value)}\n");
        return text.ToString();
    }
}
