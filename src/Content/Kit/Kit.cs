using Engine;
using Game.Delivery;
using Game.Ui;
using RorirIzido;
using TweenType = RarozUzod.TweenType;

namespace Content;

/// <summary>The sizes of type, for a screen of 1280 × 720.</summary>
static class TypeSize
{
    public const float Header = 46, Heading = 32, Number = 34, Body = 29, Small = 22;
}

/// <summary>The pieces that windows and screens are put together from. Places count from the middle of the parent, y up.</summary>
static partial class Kit
{
    public static readonly Color Ink = Color.Parse("#7A431C");
    public static readonly Color Cream = Color.Parse("#FFF8E8");

    /// <summary>For the numbers that matter, on light ground.</summary>
    public static readonly Color Teal = Color.Parse("#0E7C86");
    public static readonly Color Berry = Color.Parse("#8E1530");
    public static readonly Color Sunshine = Color.Parse("#FFD45E");

    /// <summary>What lies behind windows.</summary>
    public static readonly Color Dusk = Color.Parse("#24101C").WithAlpha(0.76f);

    /// <summary>An object with a rectangle and nothing in it yet.</summary>
    public static SceneObject Box(this SceneObject parent, string name, float width, float height, float x = 0, float y = 0) =>
        parent.AddChild(name, new Rectangle(width, height) { AnchoredPosition = new(x, y) });

    public static SceneObject FullBox(this SceneObject parent, string name) => parent.AddChild(name, Rectangle.Filling());

    /// <summary>As wide as its parent, along the lower edge, which is 0, or the upper one, 1.</summary>
    public static SceneObject Across(this SceneObject parent, string name, float height, float edge) =>
        parent.AddChild(name, new Rectangle(0, height) { AnchorMin = new(0, edge), AnchorMax = new(1, edge), Pivot = new(0.5f, edge) });

    /// <summary>Hangs an object by the corner, side or middle of its parent that the fractions say; it keeps its distance from there.</summary>
    public static SceneObject Hang(this SceneObject box, float x, float y)
    {
        box.Rectangle.SetAnchors(new(x, y), new(x, y));
        return box;
    }

    /// <summary>Switched off until somebody shows it.</summary>
    public static T Hidden<T>(this T part) where T : Component
    {
        part.SceneObject.Active = false;
        return part;
    }

    /// <summary>Stands what is put into it side by side, around its middle.</summary>
    public static SceneObject Line(this SceneObject parent, float width, float height, float x = 0, float y = 0, float spacing = 12)
    {
        var line = parent.Box("Line", width, height, x, y);
        line.Add(new HorizontalLayoutGroup
        {
            Spacing = spacing,
            ChildAlignment = TextAnchor.MiddleCenter,
            ChildWidth = ChildSizing.Keep,
            ChildHeight = ChildSizing.Keep,
        });
        return line.InReadingOrder();
    }

    /// <summary>
    /// Mirrors in Arabic what stands on the object. The papers, rows and lines of windows do so by themselves; the HUD and the board stay.
    /// </summary>
    public static SceneObject InReadingOrder(this SceneObject part)
    {
        part.Add<ReadingOrder>();
        return part;
    }

    /// <summary>For an arrow or the filling of a bar: it leads to what is read next.</summary>
    public static Image LeadingOn(this Image picture)
    {
        picture.SceneObject.Add(new ReadingOrder { m_TurnsPicture = true });
        return picture;
    }

    /// <summary>Lets an object move in the same way for as long as it is shown.</summary>
    public static ClipPlayer Loop(this SceneObject part, float seconds, params ClipTrack[] tracks)
    {
        var clip = new Clip("loop", seconds, tracks);
        return part.Add(new ClipPlayer { Clip = clip, PlaysOnStart = true, States = [new() { Clip = clip, Loops = true }] });
    }

    /// <summary>The tracks that let a part grow and shrink without changing its shape.</summary>
    public static ClipTrack[] Scaling(Curve size, string path = "") =>
        [ClipTrack.Of((Transform part) => part.LocalScale.X, size, path), ClipTrack.Of((Transform part) => part.LocalScale.Y, size, path)];

    /// <summary>Makes the object a panel that only fades in and out.</summary>
    public static TweenPanel Fading(this SceneObject part) =>
        part.Add(new TweenPanel { m_OpenInfo = [new(TweenType.Fade, CTweenEase.EaseOutQuad)], m_CloseInfo = [new(TweenType.Fade, CTweenEase.Linear)] });

    // ---- pictures

    /// <summary>A picture that keeps its proportions unless a height is given. It is decoration, which the pointer doesn't meet.</summary>
    public static Image Picture(this SceneObject parent, Sprite sprite, float width, float x = 0, float y = 0, float? height = null) => parent
        .Box(sprite.Name[(sprite.Name.LastIndexOf('/') + 1)..], width, height ?? width * sprite.Size.Y / sprite.Size.X, x, y)
        .Add(new Image(sprite) { CatchesPointer = false });

    /// <summary>A square for pictures of any shape, such as those that the game chooses.</summary>
    public static Image Icon(this SceneObject parent, Sprite sprite, float size, float x = 0, float y = 0) =>
        parent.Box("Icon", size, size, x, y).Add(new Image(sprite) { Type = ImageType.Simple, PreserveAspect = true, CatchesPointer = false });

    /// <summary>A sliced picture to put things on.</summary>
    public static SceneObject Plate(this SceneObject parent, Sprite sprite, float width, float height, float x = 0, float y = 0, float borders = 1)
    {
        var plate = parent.Picture(sprite, width, x, y, height);
        plate.BorderScale = borders;
        return plate.SceneObject;
    }

    /// <summary>A plate that is only stretched in its width: its ends keep their shape at any height.</summary>
    public static SceneObject Band(this SceneObject parent, Sprite sprite, float width, float height, float x = 0, float y = 0) =>
        parent.Plate(sprite, width, height, x, y, borders: height / sprite.Size.Y);

    /// <summary>A sunken field within a window, for what belongs together.</summary>
    public static SceneObject Paper(this SceneObject parent, float width, float height, float x = 0, float y = 0) =>
        parent.Plate(Art.Ui.Paper, width, height, x, y, 0.85f).InReadingOrder();

    /// <summary>A speech bubble whose tail points down, or up.</summary>
    public static SceneObject Tooltip(this SceneObject parent, float width, float height, float x = 0, float y = 0, bool pointsUp = false)
    {
        var bubble = parent.Plate(Art.Ui.Tooltip, width, height, x, y);
        // The tail opens the bubble's rim, which lies further in below, above the shadow.
        var tail = bubble.Picture(Art.Ui.TooltipTail, 56, y: pointsUp ? 5 : 0).SceneObject.Hang(0.5f, pointsUp ? 1 : 0);
        tail.Transform.LocalAngles = new(0, 0, pointsUp ? 180 : 0);
        return bubble;
    }

    /// <summary>The wide, faint light behind a window. It lies between the fade and the HUD, unless it is to lie where it is put.</summary>
    public static void Halo(this SceneObject parent, float size, float strength = 0.5f, bool staysInPlace = false)
    {
        var light = parent.FullBox("Halo");
        if (!staysInPlace)
            light.Add(new Canvas { HasOwnOrder = true, Layer = "UI", Order = Stage.HudOrder - 1 });
        var halo = light.Picture(Art.Effects.WindowGlow, size);
        halo.Color = Color.Parse("#FFC070").WithAlpha(strength);
        halo.SceneObject.Add(new Turning { Speed = -9 });
    }

    /// <summary>Warm rays that turn slowly: behind what is to be admired.</summary>
    public static Image Shine(this SceneObject parent, float size, float x = 0, float y = 0)
    {
        var glow = parent.Picture(Art.Effects.Glow, size, x, y);
        glow.Color = Sunshine.WithAlpha(0.85f);
        var rays = glow.SceneObject.Picture(Art.Effects.Rays, size);
        rays.Color = Color.Parse("#FFC23DB0");
        rays.SceneObject.Add(new Turning { Speed = -14 });
        return glow;
    }

    /// <summary>One of <see cref="Characters"/> from the hips up, breathing, that many units high; in a mood, if one is given.</summary>
    public static Skeleton Figure(this SceneObject parent, Func<SkeletonData> who, float height, float x = 0, float y = 0, string mood = "breathe")
    {
        // Figures are drawn six units high.
        var figure = parent.Box("Figure", height * 0.8f, height, x, y).Box("Body", 0, 0);
        figure.Transform.LocalScale = new(height / 6);
        return figure.Add(new Skeleton { Data = Made.By(who), StartAnimation = mood });
    }

    // ---- texts

    /// <summary>Dark text on light ground. It gets smaller where its box needs that.</summary>
    public static Text Label(this SceneObject parent, LocalizedString text, float size, float width, float height, float x = 0, float y = 0, TextAnchor alignment = TextAnchor.MiddleCenter) =>
        parent.Label("", size, width, height, x, y, alignment).Translate(text);

    /// <summary>The same for numbers, names and whatever the game writes.</summary>
    public static Text Label(this SceneObject parent, string text, float size, float width, float height, float x = 0, float y = 0, TextAnchor alignment = TextAnchor.MiddleCenter)
    {
        var label = parent.Box("Label", width, height, x, y).Add(new Text(text, size, alignment) { Color = Ink, CatchesPointer = false });
        label.Settings = label.Settings with { BestFit = true, MaxSize = size, MinSize = MathF.Floor(size * 0.45f) };
        return ArabicLineInverter.Reverse(alignment) != alignment ? label.TurnedInArabic(isSingleLine: height <= 2.2f * size) : label;
    }

    static Text TurnedInArabic(this Text label, bool isSingleLine = false)
    {
        label.SceneObject.Add(new TextMeshEditor { m_TextMeshHandlers = [new ArabicLineInverter { m_IsSingleLine = isSingleLine }] });
        return label;
    }

    /// <summary>Says within a window what follows below it.</summary>
    public static Text Heading(this SceneObject parent, LocalizedString text, float width, float x = 0, float y = 0) =>
        parent.Label(text, TypeSize.Heading, width, 44, x, y).Bold();

    /// <summary>Light text with a dark rim, for coloured ground.</summary>
    public static Text Title(this SceneObject parent, LocalizedString text, float size, float width, float height, float x = 0, float y = 0, Color? rim = null) =>
        parent.Title("", size, width, height, x, y, rim).Translate(text);

    /// <inheritdoc cref="Label(SceneObject, string, float, float, float, float, float, TextAnchor)"/>
    public static Text Title(this SceneObject parent, string text, float size, float width, float height, float x = 0, float y = 0, Color? rim = null)
    {
        var title = parent.Label(text, size, width, height, x, y).Bold(Cream);
        title.SceneObject.Add(new Engine.Outline(rim ?? Berry) { ShadowColor = new(0, 0, 0, 0.3f), ShadowOffset = new(0, -0.07f) });
        return title;
    }

    public static Text Bold(this Text label, Color? color = null)
    {
        (label.Style, label.Color) = (FontStyle.Bold, color ?? label.Color);
        return label;
    }

    /// <summary>For what players typed, such as their names: nothing in it counts as markup.</summary>
    public static Text AsTyped(this Text label)
    {
        label.Settings = label.Settings with { RichText = false };
        return label;
    }

    /// <summary>A red ribbon; gives the place for its words.</summary>
    public static Text Ribbon(this SceneObject parent, LocalizedString? text, float width, float height = 88, float x = 0, float y = 0) => parent
        .Band(Art.Ui.Ribbon, width, height, x, y)
        .Title("", height * 0.42f, width - height * 1.3f, height * 0.58f, y: height * 0.12f).Saying(text);

    /// <summary>An arched ribbon, for moments of joy; gives its words, whose parent it is.</summary>
    public static CurvedText Arch(this SceneObject parent, LocalizedString? text, float width, float x = 0, float y = 0)
    {
        var scale = width / Art.Ui.RibbonArch.Size.X;
        var words = parent.Picture(Art.Ui.RibbonArch, width, x, y).SceneObject.Title("", MathF.Round(64 * scale), 510 * scale, 84 * scale, y: 49 * scale);
        return words.Saying(text).SceneObject.Add(new CurvedText { Radius = 940 * scale });
    }

    /// <summary>Says that a click anywhere goes on.</summary>
    public static Text TapHint(this SceneObject parent, float y) =>
        parent.Title(Texts.UiGeneral.Common.TapToContinue, TypeSize.Heading, 520, 48, y: y, rim: Ink);

    static Text Saying(this Text label, LocalizedString? text) => text is null ? label : label.Translate(text);
}
