using System;
using System.Collections.Generic;
using System.Globalization;

namespace GameCore;

/// <summary>The boom box that a cell belongs to, and the colours that it wants.</summary>
public sealed class BoomboxInfo
{
    static readonly string[] colorNames = Enum.GetNames<PureGemColors>();

    public int Id;

    /// <summary>For whoever designs levels; no rule reads it.</summary>
    public int ColorSize;

    public List<PureGemColors> Colors = [];

    public BoomboxInfo() { }

    public BoomboxInfo(int id, List<PureGemColors> colors)
    {
        Id = id;
        Colors = colors;
    }

    public string Encode() => string.Create(CultureInfo.InvariantCulture, $"{Id}:{ColorSize}:{ListToString(Colors)}");

    public static string ListToString(List<PureGemColors> list) => string.Join(',', list);

    public static bool TryParse(string value, out BoomboxInfo result)
    {
        result = new();
        var parts = SpecialText.Split(value);
        if (!SpecialText.TryGetNumber(parts, 0, out result.Id))
            return false;
        SpecialText.TryGetNumber(parts, 1, out result.ColorSize);
        ParseList(parts.Length > 2 ? parts[2] : "", out result.Colors);
        return true;
    }

    /// <summary>Takes the names of colours between commas and leaves out all else.</summary>
    public static void ParseList(string str, out List<PureGemColors> result)
    {
        result = [];
        foreach (var name in (str ?? "").Split(','))
            if (Array.IndexOf(colorNames, name) is >= 0 and var color)
                result.Add((PureGemColors)color);
    }
}
