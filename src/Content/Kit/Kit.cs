using System.Numerics;
using Engine;

namespace Content;

/// <summary>The pieces that windows and screens are put together from. Places count from the middle of the parent, y up.</summary>
static class Kit
{
    public static readonly Color Ink = Color.Parse("#7A431C");
    public static readonly Color Cream = Color.Parse("#FFF8E8");

    /// <summary>An object with a rectangle and nothing in it yet.</summary>
    public static SceneObject Box(this SceneObject parent, string name, float width, float height, float x = 0, float y = 0) =>
        parent.AddChild(name, new Rectangle(width, height) { AnchoredPosition = new(x, y) });

    public static SceneObject FullBox(this SceneObject parent, string name) => parent.AddChild(name, Rectangle.Filling());

    /// <summary>Hangs an object by the corner, side or middle of its parent that the fractions say; it keeps its distance from there.</summary>
    public static SceneObject Hang(this SceneObject box, float x, float y)
    {
        box.Rectangle.SetAnchors(new(x, y), new(x, y));
        return box;
    }

    /// <summary>A picture that keeps its proportions unless a height is given. It is decoration, which the pointer doesn't meet.</summary>
    public static Image Picture(this SceneObject parent, Sprite sprite, float width, float x = 0, float y = 0, float? height = null) => parent
        .Box(sprite.Name[(sprite.Name.LastIndexOf('/') + 1)..], width, height ?? width * sprite.Size.Y / sprite.Size.X, x, y)
        .Add(new Image(sprite) { CatchesPointer = false });

    /// <summary>Dark text on light ground.</summary>
    public static Text Label(this SceneObject parent, string text, float size, float width, float height, float x = 0, float y = 0, TextAnchor alignment = TextAnchor.MiddleCenter) =>
        parent.Box("Label", width, height, x, y).Add(new Text(text, size, alignment) { Color = Ink, CatchesPointer = false });

    /// <summary>Light text with a dark rim, for coloured ground.</summary>
    public static Text Title(this SceneObject parent, string text, float size, float width, float height, float x = 0, float y = 0, Color? rim = null)
    {
        var title = parent.Label(text, size, width, height, x, y);
        title.Color = Cream;
        title.Style = FontStyle.Bold;
        title.SceneObject.Add(new Engine.Outline(rim ?? Color.Parse("#8E1530")) { ShadowColor = new(0, 0, 0, 0.3f), ShadowOffset = new(0, -0.07f) });
        return title;
    }

    /// <summary>A button with a word on it, in the green or the orange of the game.</summary>
    public static Button WordButton(this SceneObject parent, string text, float width, float height, float x = 0, float y = 0, bool isOrange = false)
    {
        var made = parent.Box(text, width, height, x, y);
        made.Add(new Image(isOrange ? Art.Ui.ButtonOrange : Art.Ui.ButtonGreen) { BorderScale = Math.Min(height / 96, 1.15f) });
        made.Title(text, height * 0.42f, width - height * 0.5f, height, y: height * 0.04f, rim: Color.Parse(isOrange ? "#A8480A" : "#0A6031"));
        return made.Add<Button>();
    }

    /// <summary>A round button, with a glyph if its picture has none.</summary>
    public static Button RoundButton(this SceneObject parent, Sprite face, Sprite? glyph, float size, float x = 0, float y = 0)
    {
        var made = parent.Box(glyph?.Name ?? face.Name, size, size, x, y);
        made.Add(new Image(face));
        if (glyph is not null)
            made.Picture(glyph, size * 0.58f, y: size * 0.02f);
        return made.Add<Button>();
    }

    /// <summary>A switch for something that is on or off.</summary>
    public static Toggle Switch(this SceneObject parent, bool isOn, float x = 0, float y = 0)
    {
        var made = parent.Box("Switch", 112, 56, x, y);
        made.Add(new Image(Art.Ui.ToggleOff));
        made.Picture(Art.Ui.ToggleHandle, 56, -28);
        var on = made.Picture(Art.Ui.ToggleOn, 112);
        var handle = made.Picture(Art.Ui.ToggleHandle, 56, 28).SceneObject;
        handle.Active = isOn;
        var toggle = made.Add(new Toggle { Mark = on, IsOn = isOn });
        toggle.OnValueChanged.Bind(handle, nameof(SceneObject.Active));
        return toggle;
    }

    public static Slider Slider(this SceneObject parent, float value, float width, float x = 0, float y = 0)
    {
        var made = parent.Box("Slider", width, 56, x, y);
        made.Picture(Art.Ui.SliderTrack, width, height: 32);
        var fill = made.FullBox("Fill area").Box("Fill", 0, 22);
        fill.Add(new Image(Art.Ui.SliderFill) { CatchesPointer = false });
        fill.Parent!.Rectangle.Fill(left: 5, right: 5, bottom: 0, top: 0);
        var track = made.FullBox("Handle area");
        track.Rectangle.Fill(left: 20, right: 20);
        var handle = track.Box("Handle", 56, 56);
        handle.Add(new Image(Art.Ui.SliderHandle));
        made.Add(new Image { Color = Color.Clear });
        return made.Add(new Slider { Fill = fill.Rectangle, Handle = handle.Rectangle, Value = value, TargetGraphic = handle.Get<Graphic>() });
    }

    /// <summary>For a list that runs from top to bottom.</summary>
    public static Slider ScrollBar(this SceneObject parent, float height, float x = 0, float y = 0)
    {
        var made = parent.Box("Scroll bar", 24, height, x, y);
        made.Add(new Image(Art.Ui.ScrollTrack));
        var track = made.FullBox("Handle area");
        track.Rectangle.Fill(bottom: 50, top: 50);
        var thumb = track.Box("Thumb", 24, 100);
        thumb.Add(new Image(Art.Ui.ScrollThumb));
        return made.Add(new Slider { Direction = SliderDirection.BottomToTop, Handle = thumb.Rectangle, Value = 1, TargetGraphic = thumb.Get<Graphic>() });
    }

    /// <summary>A bar that shows how far something has come.</summary>
    public static Image Progress(this SceneObject parent, float part, float width, float x = 0, float y = 0)
    {
        parent.Picture(Art.Ui.ProgressBack, width, x, y, 36).BorderScale = 0.75f;
        var fill = parent.Picture(Art.Ui.ProgressFill, width - 9, x, y, 27);
        (fill.Type, fill.FillMethod, fill.FillAmount, fill.BorderScale) = (ImageType.Filled, FillMethod.Horizontal, part, 0.75f);
        return fill;
    }

    public static InputField Input(this SceneObject parent, string text, string hint, float width, float x = 0, float y = 0)
    {
        var made = parent.Box("Input", width, 64, x, y);
        made.Add(new Image(Art.Ui.Input) { BorderScale = 0.9f });
        var area = made.FullBox("Text area");
        area.Rectangle.Fill(left: 24, right: 24, bottom: 6, top: 8);
        area.Add<Mask>();
        Text Line(string content) => area.FullBox("Text").Add(new Text(content, 28, TextAnchor.MiddleLeft) { Color = Ink, CatchesPointer = false });
        var placeholder = Line(hint);
        placeholder.Color = Ink.WithAlpha(0.45f);
        return made.Add(new InputField { Label = Line(text), Placeholder = placeholder, Text = text });
    }
}
