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
        int[] numbers = [.. key.Split('.').Where(piece => int.TryParse(piece, out _)).Select(int.Parse)];
        if (numbers is not [var first, .. var others])
            return 0;
        return float.TryParse($"{first}.{string.Concat(others)}", CultureInfo.InvariantCulture, out var version) ? version : 0;
    }
}
