using System.Globalization;
using System.Linq;
using Engine;

public static class MetaHelpers
{
    public static bool MapIsReady = true;

    /// <summary>Makes the loading screen stay a second longer.</summary>
    public static bool IsInitMap;

    /// <summary>While true, the interface and the controls of the board stay as they are.</summary>
    public static bool TaskIsPlaying;

    static MetaHelpers() => World.OnNewWorld(() =>
    {
        MapIsReady = true;
        IsInitMap = false;
        TaskIsPlaying = false;
    });

    /// <summary>A version as a number that shows which is newer, within limits: "1.2.3" is 1.23. 0 for a text without numbers.</summary>
    public static float GetFloatAppVersion(string key)
    {
        var culture = CultureInfo.InvariantCulture;
        var numbers = key.Split('.')
            .Select(piece => int.TryParse(piece, culture, out var number) ? number.ToString(culture) : "")
            .Where(number => number != "").ToList();
        return numbers is [var first, .. var others] && float.TryParse($"{first}.{string.Concat(others)}", culture, out var version) ? version : 0;
    }
}
