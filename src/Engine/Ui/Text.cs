using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Changes the letters of a text on the same object each time they are laid out, for as long as it is enabled.</summary>
public interface ITextEffect
{
    /// <summary>Four corners make a letter. They may be moved and coloured, and letters added or removed.</summary>
    void Change(List<GlyphVertex> letters);
}

/// <summary>Has a say in what a text on the same object lays out, and how, for as long as it is enabled.</summary>
public interface ITextPreparer
{
    void Prepare(ref string text, ref TextSettings settings);
}

/// <summary>Shows a text in a rectangle.</summary>
public sealed class Text : Graphic, ILayoutSize
{
    static readonly TextGenerator measurer = new();

    [Stored] string content = "";
    [Stored] TextSettings settings = new();

    TextGenerator? generator;
    GlyphMesh? mesh;
    List<GlyphVertex>? letters;
    Rect builtArea;
    float builtScale;
    bool isBuilt;
    Vector2 preferred = new(-1);
    float preferredAtWidth;

    public Text() { }

    public Text(string content, float fontSize = 24, TextAnchor alignment = TextAnchor.MiddleCenter)
    {
        this.content = content;
        settings.FontSize = fontSize;
        settings.Anchor = alignment;
    }

    [Operation]
    public string Content
    {
        get => content;
        set
        {
            if (content == value)
                return;
            content = value ?? "";
            OnLayoutChanged();
        }
    }

    /// <summary>All settings but colour and size, which belong to the object.</summary>
    public TextSettings Settings
    {
        get => settings;
        set
        {
            if (settings == value)
                return;
            settings = value;
            OnLayoutChanged();
        }
    }

    /// <summary>What the text is laid out by in a rectangle of that size, colour and scale included: for effects that lay it out themselves.</summary>
    public TextSettings SettingsFor(Vector2 extents) =>
        settings with { Color = Color, Extents = extents, Pivot = Rectangle.Pivot, ScaleFactor = LetterScale };

    /// <summary>What is really laid out in a rectangle of that size.</summary>
    public (string Text, TextSettings Settings) Prepared(Vector2 extents) => Prepared(content, SettingsFor(extents));

    (string, TextSettings) Prepared(string text, TextSettings wanted)
    {
        if (SceneObject?.Get<ITextPreparer>() is { } preparer and Component { Enabled: true })
            preparer.Prepare(ref text, ref wanted);
        return (text, wanted);
    }

    float LetterScale => Canvas.OutermostAbove(SceneObject)?.LetterScale ?? 1;

    public Font? Font
    {
        get => settings.Font;
        set => Settings = settings with { Font = value };
    }

    public float FontSize
    {
        get => settings.FontSize;
        set => Settings = settings with { FontSize = value };
    }

    public FontStyle Style
    {
        get => settings.Style;
        set => Settings = settings with { Style = value };
    }

    public TextAnchor Alignment
    {
        get => settings.Anchor;
        set => Settings = settings with { Anchor = value };
    }

    /// <summary>The laid out lines and letters, as they are drawn.</summary>
    public TextGenerator Letters
    {
        get
        {
            Update();
            return generator!;
        }
    }

    /// <summary>The caret before a character, as seen from the pivot; its width is 0.</summary>
    public Rect CaretAt(int index)
    {
        var caret = Letters.CaretAt(index);
        return new(caret.Min / builtScale, caret.Size / builtScale);
    }

    /// <summary>The place between characters that is nearest to a point, as seen from the pivot.</summary>
    public int IndexAt(Vector2 point) => Letters.IndexAt(point * builtScale);

    /// <summary>Width of the text when nothing wraps it, in units of the canvas.</summary>
    public float PreferredWidth => Measure(content).X;

    /// <summary>Size that another text would take with the same settings; wrapped if a width is given.</summary>
    public Vector2 Measure(string text, float width = float.PositiveInfinity)
    {
        (text, var plain) = Prepared(text, settings with { Extents = new(width, 0), ScaleFactor = 1 });
        return new(measurer.PreferredWidth(text, plain), measurer.PreferredHeight(text, plain));
    }

    /// <summary>Lays the text out anew, for effects whose own settings changed.</summary>
    public void Refresh() => isBuilt = false;

    protected override void OnLooksChanged() => isBuilt = false;

    void OnLayoutChanged()
    {
        isBuilt = false;
        preferred = new(-1);
        Layouts.Changed(this);
    }

    protected internal override void OnEnabled() => Layouts.Changed(this);
    protected internal override void OnDisabled() => Layouts.Changed(this);

    private protected override void LayOut(Camera seenBy)
    {
        if (content != "")
            Update();
    }

    protected override void DrawPicture(DrawBatch batch, Material? material)
    {
        if (content != "")
            mesh!.Draw(batch, Transform, material);
    }

    void Update()
    {
        var area = Rectangle.LocalRect;
        var scale = LetterScale;
        if (isBuilt && builtArea == area && builtScale == scale)
            return;
        isBuilt = true;
        builtArea = area;
        builtScale = scale;
        generator ??= new();
        mesh ??= new();
        var (text, prepared) = Prepared(area.Size);
        generator.Generate(text, prepared);
        mesh.Build(WithEffects(generator.Vertices), SceneObject.Get<Outline>() is { Enabled: true } outline ? outline.Rim : default, scale);
    }

    ReadOnlySpan<GlyphVertex> WithEffects(ReadOnlySpan<GlyphVertex> plain)
    {
        if (SceneObject.Get<ITextEffect>() is null)
            return plain;
        letters ??= [];
        letters.Clear();
        letters.AddRange(plain);
        foreach (var component in SceneObject.ComponentList)
            if (component is ITextEffect effect && component.Enabled)
                effect.Change(letters);
        return CollectionsMarshal.AsSpan(letters);
    }

    // ---- what layouts ask

    void ILayoutSize.Measure(Axis axis)
    {
        if (axis == Axis.Horizontal)
        {
            if (preferred.X < 0)
                (preferred, preferredAtWidth) = (Measure(content), float.PositiveInfinity);
            return;
        }
        var width = Rectangle.Width;
        if (settings.HorizontalOverflow == HorizontalOverflow.Overflow || preferredAtWidth == width)
            return;
        preferredAtWidth = width;
        preferred.Y = Measure(content, width).Y;
    }

    LayoutSize ILayoutSize.SizeOn(Axis axis) => new(0, axis == Axis.Horizontal ? preferred.X : preferred.Y);
}
