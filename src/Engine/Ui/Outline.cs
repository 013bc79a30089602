using System.Numerics;

namespace Engine;

/// <summary>Draws a rim around the letters of the text on its object, and a shadow below them.</summary>
public sealed class Outline : Component
{
    [Stored] TextRim rim;

    public Outline() : this(Color.Black) { }

    public Outline(Color color, float width = 0.09f) => rim = new() { OutlineColor = color, OutlineWidth = width };

    public TextRim Rim
    {
        get => rim;
        set
        {
            if (rim == value)
                return;
            rim = value;
            Refresh();
        }
    }

    public Color Color
    {
        get => rim.OutlineColor;
        set => Rim = rim with { OutlineColor = value };
    }

    /// <summary>How far the rim reaches beyond the letters, as a fraction of the font size.</summary>
    public float Width
    {
        get => rim.OutlineWidth;
        set => Rim = rim with { OutlineWidth = value };
    }

    public Color ShadowColor
    {
        get => rim.ShadowColor;
        set => Rim = rim with { ShadowColor = value };
    }

    /// <summary>Where the shadow lies, as a fraction of the font size, y up.</summary>
    public Vector2 ShadowOffset
    {
        get => rim.ShadowOffset;
        set => Rim = rim with { ShadowOffset = value };
    }

    protected internal override void OnEnabled() => Refresh();
    protected internal override void OnDisabled() => Refresh();

    void Refresh() => SceneObject?.Get<Text>()?.Refresh();
}
