using System;
using Engine;

namespace RarozUzod.Extentions;

public static class TextUtility
{
    public static string FindAndRemove(this string text, string value) => text.Replace(value, "", StringComparison.Ordinal);
}

public static class Strings
{
    /// <summary>Pixels that the text takes up in the interface's plain type.</summary>
    public static float Width(this string text) => new TextGenerator().PreferredWidth(text, new TextSettings());
}

/// <summary>The match code's texts go to the log, where marks would only disturb: these leave them as they are.</summary>
public static class RichText
{
    public static string Bold(this string text) => text;
    public static string Italic(this string text) => text;
    public static string Size(this string text, int size) => text;
    public static string Color(this string text, string hex) => text;
    public static string Color(this string text, Color color) => text;
}
