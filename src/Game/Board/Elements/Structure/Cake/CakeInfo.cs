using System.Collections.Generic;
using Engine;

namespace GameCore;

/// <summary>The colours of a cake's parts.</summary>
public sealed class CakeInfo
{
    public List<PureGemColors> Colors = [PureGemColors.Red, PureGemColors.Blue, PureGemColors.Green, PureGemColors.Magenta];

    public string Encode() => EngineJson.Write(this, indent: true);

    public static void TryParse(string text, out CakeInfo info) => info = SpecialText.Read(text, EngineJson.Read<CakeInfo>);
}
