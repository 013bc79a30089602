/*
 * Wraps texts in the tags that the interface reads, or changes their characters directly for
 * strokes and superscripts. Each call returns a new string, so calls can be chained.
 */
using System.Globalization;
using System.Linq;
using Engine;

namespace GlobalExtentions.String;

/// <summary>Marks texts as the interface shows them.</summary>
public static class RichText
{
    /// <summary>
    /// A digit's value is its index here: '7' - '0' is 7. A minus sign would give -3 and throw.
    /// </summary>
    const string superscriptDigits = "⁰¹²³⁴⁵⁶⁷⁸⁹";

    public static string Bold(this string text) => $"<b>{text}</b>";
    public static string Italic(this string text) => $"<i>{text}</i>";
    public static string Size(this string text, int size) => $"<size={size}>{text}</size>";
    public static string Color(this string text, string hex) => $"<color=#{hex}>{text}</color>";
    /// <summary>
    /// The mask drops alpha: 0x8000FF7F becomes "00FF7F", with leading zeros kept.
    /// </summary>
    public static string Color(this string text, Color color) => text.Color($"{color.Argb & 0xFFFFFF:X6}");
    public static char NewLine() => '\n';

    /// <summary>Puts a stroke through every letter.</summary>
    public static string CrossOut(this string text) => string.Concat(text.Select(letter => $"{letter}\u0336"));

    /// <param name="value">0 or more.</param>
    public static string Superscript(this int value) =>
        string.Concat(value.ToString(CultureInfo.InvariantCulture).Select(digit => superscriptDigits[digit - '0']));
}
