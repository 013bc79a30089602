using System.Collections.Generic;
using System.Text.RegularExpressions;

namespace GameCore;

/// <summary>The blanket that a cell belongs to, and the gems that it wants.</summary>
public sealed partial class BlanketInfo
{
    public int Id;
    public List<BlanketInfoTarget> Targets = [];

    public string Encode() => JsonHelper.Encoding(this);

    public static void TryParse(string value, out BlanketInfo result) =>
        result = SpecialText.Read(value, static text => OldText().IsMatch(text) ? ReadOld(text) : JsonHelper.Decoding<BlanketInfo>(text));

    // Older levels hold the number and whether the colour is fixed.
    [GeneratedRegex(@"\d+:(\bFalse|True\b)")]
    private static partial Regex OldText();

    static BlanketInfo ReadOld(string text)
    {
        var parts = SpecialText.Split(text);
        var blanket = new BlanketInfo();
        var target = new BlanketInfoTarget();
        SpecialText.TryGetNumber(parts, 0, out blanket.Id);
        SpecialText.TryGetFlag(parts, 1, out target.isColored);
        blanket.Targets.Add(target);
        return blanket;
    }

    public sealed class BlanketInfoTarget
    {
        /// <summary>The level chose the colour.</summary>
        public bool isColored;

        public PureGemColors color;
        public int count;
    }
}
