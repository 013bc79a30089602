using System;
using System.Globalization;
using System.Text.Json;
using Engine;

namespace GameCore;

/// <summary>Reads what kinds write into <see cref="Attribute.special"/>: numbers and flags between colons, or a record as JSON.</summary>
static class SpecialText
{
    public static string[] Split(string text) => string.IsNullOrEmpty(text) ? [] : text.Split(':');

    /// <summary>Takes the part at that place; false when it is missing or no number.</summary>
    public static bool TryGetNumber(string[] parts, int place, out int number)
    {
        number = 0;
        return place < parts.Length && int.TryParse(parts[place], NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
    }

    /// <inheritdoc cref="TryGetNumber"/>
    public static bool TryGetFlag(string[] parts, int place, out bool flag)
    {
        flag = false;
        return place < parts.Length && bool.TryParse(parts[place], out flag);
    }

    /// <summary>The record, or a new one when there is no text or a damaged one.</summary>
    public static T Read<T>(string text, Func<string, T> read) where T : new()
    {
        if (string.IsNullOrEmpty(text))
            return new T();
        try
        {
            return read(text) ?? new T();
        }
        catch (JsonException damage)
        {
            EngineLog.Exception(damage, typeof(T).Name);
            return new T();
        }
    }
}
