using System.Globalization;

namespace GameCore;

/// <summary>One end of a teleport: an entrance and an exit of one number belong together.</summary>
public sealed class TeleportInfo
{
    public int ID;
    public bool entrance;

    /// <summary>Shows a portal.</summary>
    public bool visible;

    /// <summary>The portal's <see cref="TeleportDirection"/>.</summary>
    public int Direction;

    public TeleportInfo() { }

    public TeleportInfo(int ID, bool entrance, bool visible = false, int direction = 0)
    {
        this.ID = ID;
        this.entrance = entrance;
        this.visible = visible;
        Direction = direction;
    }

    public int GetDirection() => Direction;

    public string Encode() => string.Create(CultureInfo.InvariantCulture, $"{ID}:{entrance}:{visible}:{Direction}");

    /// <summary>Older texts lack the last two parts. What comes before a damaged part counts.</summary>
    public static bool TryParse(string value, out TeleportInfo result)
    {
        result = new();
        var parts = SpecialText.Split(value);
        return SpecialText.TryGetNumber(parts, 0, out result.ID)
            && SpecialText.TryGetFlag(parts, 1, out result.entrance)
            && (parts.Length < 3 || SpecialText.TryGetFlag(parts, 2, out result.visible))
            && (parts.Length != 4 || SpecialText.TryGetNumber(parts, 3, out result.Direction));
    }
}

public enum TeleportDirection
{
    Top = 0,
    Bottom = 1,
    Left = 2,
    Right = 3,
}
