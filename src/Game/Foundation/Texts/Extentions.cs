using System;
using System.Linq;
using Engine;

namespace GlobalExtentions.String;

public static class Extentions
{
    public static string Shuffle(this string word) => new(LinqExtention.Shuffle(word).ToArray());

    public static string ReplaceIfContains(this string str, string match, string replace) => str.Replace(match, replace);

    // The log never holds the text: the player's restore key passes through here.
    public static void CopyToClipboard(this string text)
    {
        World.Current.Device.Clipboard = text;
        EngineLog.Info("copied to clipboard!");
    }

    public static string PasteFromClipboard() => World.Current.Device.Clipboard;

    /// <summary>Joins texts that may bring a separator at either end. The array keeps them without it.</summary>
    public static string SmartJoin(string separator, string[] objs)
    {
        for (var i = 0; i < objs.Length; i++)
        {
            if (objs[i].StartsWith(separator, StringComparison.InvariantCultureIgnoreCase))
                objs[i] = objs[i][1..];
            if (objs[i].EndsWith(separator, StringComparison.InvariantCultureIgnoreCase))
                objs[i] = objs[i][..^1];
        }
        return string.Join(separator, objs);
    }
}
