using System.Numerics;

namespace Engine;

public enum FontStyle { Normal, Bold, Italic, BoldAndItalic }

public enum TextAnchor { UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight }

/// <summary>What happens to a line that is too long.</summary>
public enum HorizontalOverflow { Wrap, Overflow }

/// <summary>What happens to lines that don't fit below each other. The first is always shown.</summary>
public enum VerticalOverflow { Truncate, Overflow }

/// <summary>How a text is laid out. Lengths are units of the interface; <see cref="ScaleFactor"/> turns them into pixels.</summary>
public record struct TextSettings()
{
    /// <summary>Null for <see cref="Font.Default"/>.</summary>
    public Font? Font;
    public float FontSize = 24;
    public FontStyle Style;
    public Color Color = Color.White;

    /// <summary>Multiply the colour at the top and at the foot of each line's capitals.</summary>
    public Color TopColor = Color.White;
    public Color BottomColor = Color.White;
    public TextAnchor Anchor;

    /// <summary>Distance of the lines as a multiple of the font's own.</summary>
    public float LineSpacing = 1;

    /// <summary>Obeys the tags b, i, size and color.</summary>
    public bool RichText = true;

    /// <summary>How many characters are drawn. The others keep their room: so words stay where they are while a text is typed.</summary>
    public int Shown = int.MaxValue;

    /// <summary>All digits equally wide: for counters and columns.</summary>
    public bool TabularDigits;

    public HorizontalOverflow HorizontalOverflow;
    public VerticalOverflow VerticalOverflow;

    /// <summary>Takes the largest whole font size from <see cref="MinSize"/> to <see cref="MaxSize"/> at which the text fits its rectangle.</summary>
    public bool BestFit;
    public float MinSize = 10;
    public float MaxSize = 40;

    /// <summary>Size of the rectangle that holds the text, and the point of it (a fraction from the lower left) that positions count from.</summary>
    public Vector2 Extents;
    public Vector2 Pivot = new(0.5f, 0.5f);

    /// <summary>Pixels of the window to a unit. Letters are sharp when drawn at just this scale.</summary>
    public float ScaleFactor = 1;

    /// <summary>Whether a text gets the same glyphs, if perhaps in another place.</summary>
    internal readonly bool IsShapedLike(in TextSettings other) =>
        Font == other.Font && FontSize == other.FontSize && Style == other.Style && RichText == other.RichText && TabularDigits == other.TabularDigits;
}
