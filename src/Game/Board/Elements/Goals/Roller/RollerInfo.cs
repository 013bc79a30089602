using System.Globalization;

namespace GameCore;

/// <summary>Where a roller goes, and whether the level chose its colour.</summary>
public sealed class RollerInfo
{
    /// <summary>A <see cref="GameCore.Direction"/>.</summary>
    public int Direction;

    public bool IsColored;

    public RollerInfo() { }

    public RollerInfo(int direction, bool isColored)
    {
        Direction = direction;
        IsColored = isColored;
    }

    public string Encode() => string.Create(CultureInfo.InvariantCulture, $"{Direction}:{IsColored}");

    /// <summary>What comes before a damaged part counts.</summary>
    public static bool TryParse(string value, out RollerInfo result)
    {
        result = new();
        var parts = SpecialText.Split(value);
        return SpecialText.TryGetNumber(parts, 0, out result.Direction) && SpecialText.TryGetFlag(parts, 1, out result.IsColored);
    }
}
