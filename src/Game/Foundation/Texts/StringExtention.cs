using System;
using System.Collections.Generic;
using System.Linq;

namespace GlobalExtentions.String;

public static class StringExtention
{
    /// <summary>Cuts the text into pieces of that length; the last one may be shorter.</summary>
    public static IEnumerable<string> SplitByLength(this string str, int maxLength) => str.Chunk(maxLength).Select(piece => new string(piece));

    public static bool ContainsAny(this string haystack, params ReadOnlySpan<string> needles)
    {
        foreach (var needle in needles)
            if (haystack.Contains(needle, StringComparison.Ordinal))
                return true;
        return false;
    }
}
