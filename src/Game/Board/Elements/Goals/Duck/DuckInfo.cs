using System.Collections.Generic;
using Engine;

namespace GameCore;

/// <summary>What a duck carries.</summary>
public sealed class DuckInfo
{
    // All but the last are for whoever designs levels.
    public List<AttributeType> avalibleAttributes =
    [
        AttributeType.Rainbow, AttributeType.BangPowerup, AttributeType.Fireworks,
        AttributeType.GooJar, AttributeType.Glass, AttributeType.RubikCube,
    ];

    public int currentAttribute;
    public int CountMoves = 2;

    /// <summary>The kinds that it leaves behind; chosen by chance when there are none.</summary>
    public List<AttributeType> attributes = [];

    public DuckInfo() { }

    public DuckInfo(int countMoves, List<AttributeType> avalibleTypes)
    {
        CountMoves = countMoves;
        attributes = avalibleTypes;
    }

    public string Encode() => EngineJson.Write(this, indent: true);

    public static void TryParse(string value, out DuckInfo item) => item = SpecialText.Read(value, EngineJson.Read<DuckInfo>);
}
