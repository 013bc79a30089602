using System.Globalization;

namespace GameCore;

/// <summary>The refrigerator that a cell belongs to.</summary>
public sealed class RefrigeratorInfo
{
    public int Id;

    public RefrigeratorInfo() { }

    public RefrigeratorInfo(int id) => Id = id;

    public string Encode() => Id.ToString(CultureInfo.InvariantCulture);

    public static bool TryParse(string value, out RefrigeratorInfo result)
    {
        result = new();
        return SpecialText.TryGetNumber(SpecialText.Split(value), 0, out result.Id);
    }
}
