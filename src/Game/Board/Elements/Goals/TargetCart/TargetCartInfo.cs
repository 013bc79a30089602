using System.Globalization;

namespace GameCore;

/// <summary>The cart that a cell belongs to, and the statues that it builds.</summary>
public sealed class TargetCartInfo
{
    public int Id;
    public int BigCnt;
    public int SmallCnt;

    public TargetCartInfo() { }

    public TargetCartInfo(int id, int b, int s)
    {
        Id = id;
        BigCnt = b;
        SmallCnt = s;
    }

    public string Encode() => string.Create(CultureInfo.InvariantCulture, $"{Id}:{BigCnt}:{SmallCnt}");

    /// <summary>What comes before a damaged part counts.</summary>
    public static bool TryParse(string value, out TargetCartInfo result)
    {
        result = new();
        var parts = SpecialText.Split(value);
        return SpecialText.TryGetNumber(parts, 0, out result.Id)
            && SpecialText.TryGetNumber(parts, 1, out result.BigCnt)
            && SpecialText.TryGetNumber(parts, 2, out result.SmallCnt);
    }
}
