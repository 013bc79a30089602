using System.Numerics;

namespace Engine;

/// <summary>
/// A corner of a letter's quad. Four make a letter: upper left, upper right, lower right, lower left. Effects may move
/// and colour them.
/// </summary>
public struct GlyphVertex
{
    /// <summary>In pixels from the text's pivot, y up.</summary>
    public Vector3 Position;
    public Color Color;

    /// <summary>In pixels of the letter's texture.</summary>
    public Vector2 Texel;

    /// <summary>Which letter's picture it belongs to.</summary>
    internal GlyphCell Cell;
}
