/*
 * Brings the names and values of parameters into the form that services and the log take. Info
 * checks a key and a value when it is made; ParseToEventParameter then keeps numbers as numbers,
 * while ParseToOvell turns every value into text. Both clean names through NormalizeParam, which
 * trims the end and leaves the rest to Utils.Normalize. Shown serves the log instead, where
 * AnalyticsArgs and AnalyticsManager use it to mask account identifiers.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Engine;
using Plugins;

namespace Game.Services;

/// <summary>The words in which the game reports what players do.</summary>
public static partial class Analytics
{
    public const string DefaultKey = "unknown_key";
    public const string DefaultValue = "null";

    /// <summary>A name as services take it: "Level №" is Level_N, "Time : " is Time.</summary>
    public static string NormalizeParam(string text) => Utils.Normalize(text.TrimEnd().TrimEnd(':', ' '));

    /// <summary>
    /// The invariant culture makes 1.5 the text "1.5" on a device that would write "1,5". Null
    /// gives an empty text.
    /// </summary>
    internal static string TextOf(object value) => Convert.ToString(value, CultureInfo.InvariantCulture);

    /// <summary>A value for the log. Players pass their log on, so whatever names their account stays out.</summary>
    internal static string Shown(string name, object value) =>
        name is Param.USER_ID or UserProperties.USER_DEVICE_ID or "user_profile_id" or "auto_profile_id" or "player_id" or "auto_player_id" ? "***" : TextOf(value);

    /// <summary>One parameter of an event.</summary>
    public readonly struct Info
    {
        readonly string key;
        readonly object value;

        public Info(string key, object value)
        {
            if (string.IsNullOrEmpty(key))
                EngineLog.Error($"Try to create analytics event with nullable key and value [{value}]! Set key to default!");
            if (value is null)
                EngineLog.Error($"Try to create analytics event [{key}] with nullable value! Set value to default!");
            // A missing key or value is logged and replaced, not thrown, so the event can still go
            // out: an empty key with 5 becomes unknown_key with 5.
            this.key = string.IsNullOrEmpty(key) ? DefaultKey : key;
            this.value = value ?? DefaultValue;
        }

        public string Key => key;
        public object InfoValue => value;

        /// <summary>
        /// An int 5 becomes the long 5 and a float 1.5 the double 1.5. The rest, bool and decimal
        /// among them, becomes cleaned text, which also loses its colons: "12:30" turns into
        /// "1230".
        /// </summary>
        public static KeyValuePair<string, object> ParseToEventParameter(Info info) => new(NormalizeParam(info.key), info.value switch
        {
            int or long => Convert.ToInt64(info.value),
            float or double => Convert.ToDouble(info.value),
            _ => (object)NormalizeParam(TextOf(info.value)),
        });

        public static OvellAnalyticsParameter ParseToOvell(Info info)
        {
            // A value's own ToString may throw. The failure then costs this one parameter, which
            // is sent as error_key, and not the whole event.
            try
            {
                return new() { key = NormalizeParam(info.key), value = NormalizeParam(TextOf(info.value)) };
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception);
                EngineLog.Error($"Can't create OvellParameter form info with key [{info.key}]; value [{info.value}];");
                return new() { key = "error_key", value = "error_value" };
            }
        }
    }

    public static class Utils
    {
        /// <summary>
        /// Drops a single space at the end, then replaces inside: "Level № 5" becomes "Level_N_5".
        /// </summary>
        public static string Normalize(string text) => (text.EndsWith(' ') ? text[..^1] : text).Replace(' ', '_').Replace(":", "").Replace('№', 'N');
    }
}

public static class AnalyticsUtils
{
    public static string NoneIfEmpty(string text) => string.IsNullOrEmpty(text) ? Analytics.Value.NONE : text;

    /// <summary>Also "none", in spite of its name.</summary>
    public static string OIfEmpty(string text) => NoneIfEmpty(text);
}
