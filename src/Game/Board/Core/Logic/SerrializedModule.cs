using System;
using System.Linq;

namespace GameCore;

/// <summary>The rule module of one kind as a level stores it.</summary>
[Serializable]
public sealed class SerrializedModule
{
    const int PieceLength = 1000;

    public AttributeType type;

    /// <summary>The module's text in pieces of equal length.</summary>
    public string[] splitted_data;

    public SerrializedModule() { }

    public SerrializedModule(AttributeType type, string data_string)
    {
        this.type = type;
        splitted_data = data_string.Chunk(PieceLength).Select(piece => new string(piece)).ToArray();
    }

    public string DataString => string.Concat(splitted_data ?? []);
}
