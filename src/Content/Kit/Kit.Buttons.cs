using Engine;
using Game.Delivery;
using Game.Ui;

namespace Content;

/// <summary>What a button does, which gives it its colour.</summary>
enum Role
{
    /// <summary>Green: what the player most likely wants. One to a window.</summary>
    Main,

    /// <summary>Orange: another good choice.</summary>
    Other,

    /// <summary>Blue: leads somewhere, or back.</summary>
    Quiet,

    /// <summary>Red: can't be undone.</summary>
    Danger,
}

/// <param name="Word">Missing on a button that shows the price alone.</param>
/// <param name="Button">The whole.</param>
/// <param name="Price">The number.</param>
/// <param name="Icon">The currency.</param>
sealed record PriceButton(Button Button, Text Price, Image Icon, Text? Word);

static partial class Kit
{
    public const float ButtonWidth = 260, ButtonHeight = 88;

    static (Sprite Face, Color Rim) LooksOf(Role role) => role switch
    {
        Role.Main => (Art.Ui.ButtonGreen, Color.Parse("#14682A")),
        Role.Other => (Art.Ui.ButtonOrange, Color.Parse("#A8480A")),
        Role.Quiet => (Art.Ui.ButtonSky, Color.Parse("#12488E")),
        _ => (Art.Ui.ButtonRed, Berry),
    };

    /// <summary>Makes whatever is drawn on the object a button: it swells under the pointer, gives way and clicks.</summary>
    public static SpringButton Pressable(this SceneObject made)
    {
        (made.Get<Graphic>() ?? made.Add(new Image { Color = Color.Clear })).CatchesPointer = true;
        var looks = new StateLooks { Hovered = new(1.07f, 1.07f, 1.07f), Pressed = new(0.88f, 0.88f, 0.88f) };
        return made.Add(new SpringButton { Sound = Sounds.ButtonPress, Looks = looks });
    }

    /// <summary>Takes a click anywhere on its parent, unseen, as Enter does. What is added after it gets its own clicks.</summary>
    public static Button Anywhere(this SceneObject parent, string name = "Anywhere")
    {
        var all = parent.FullBox(name);
        all.Add(new Image { Color = Color.Clear });
        return all.Add(new Button { Looks = StateLooks.None, Shortcut = Key.Enter });
    }

    /// <inheritdoc cref="Game.Ui.ShowBlocker"/>
    public static ShowBlocker ShowBlocker(this SceneObject parent)
    {
        var button = parent.Anywhere("Blocker");
        var blocker = button.SceneObject.Add<ShowBlocker>();
        button.OnClick.Bind(blocker.Hurry);
        return blocker.Hidden();
    }

    /// <summary>A button with words on it; without a text they are the game's to write, into its <see cref="Caption"/>.</summary>
    public static Button Button(this SceneObject parent, LocalizedString? text, Role role = Role.Main, float width = ButtonWidth, float height = ButtonHeight, float x = 0, float y = 0)
    {
        var button = parent.Blank(text?.Key ?? "Button", role, width, height, x, y);
        button.Word(button.SceneObject, height * 0.44f, width - height * 0.55f, height * 0.72f, height * 0.05f).Saying(text);
        return button;
    }

    public static Text Caption(this Button button) => button.SceneObject.Find<Text>(inactiveToo: true)!;

    /// <summary>A button whose word stays as it is in every language: for demonstrations and testers.</summary>
    public static Button WordButton(this SceneObject parent, string text, float width, float height, float x = 0, float y = 0, bool isOrange = false)
    {
        var button = parent.Button(null, isOrange ? Role.Other : Role.Main, width, height, x, y);
        button.Caption().Content = button.Name = text;
        return button;
    }

    /// <summary>A button that tells what it costs, after a word if it has one.</summary>
    public static PriceButton PriceButton(this SceneObject parent, Sprite currency, string price, LocalizedString? word = null, float width = ButtonWidth, float height = ButtonHeight,
        float x = 0, float y = 0, Role role = Role.Main)
    {
        var button = parent.Blank(word?.Key ?? "Buy", role, width, height, x, y);
        var (size, high) = (height * 0.42f, height * 0.66f);
        var line = button.SceneObject.Line(width - height * 0.55f, high, y: height * 0.05f, spacing: height * 0.08f);
        line.Get<HorizontalLayoutGroup>()!.ChildWidth = ChildSizing.Preferred;

        var said = word is null ? null : button.Word(line, size, 0, high).Translate(word);
        var icon = line.Icon(currency, height * 0.56f);
        icon.SceneObject.Add(new LayoutElement { Width = new(height * 0.56f, height * 0.56f) });
        var number = button.Word(line, size, 0, high);
        number.Content = price;
        button.IsWeighty = true;
        return new(button, number, icon, said);
    }

    /// <summary>A round button, with a glyph if its picture has none.</summary>
    public static Button RoundButton(this SceneObject parent, Sprite face, Sprite? glyph, float size, float x = 0, float y = 0)
    {
        var made = parent.Box(glyph?.Name ?? face.Name, size, size, x, y);
        made.Add(new Image(face));
        if (glyph is not null)
            made.Picture(glyph, size * 0.58f, y: size * 0.02f);
        var button = made.Pressable();
        button.HoverScale = 1.08f;
        return button;
    }

    /// <summary>The red cross that closes a window or panel, as Escape does.</summary>
    public static Button CloseButton(this SceneObject parent, float size = 72, float x = 0, float y = 0)
    {
        var cross = parent.RoundButton(Art.Ui.ButtonClose, null, size, x, y);
        cross.Shortcut = Key.Escape;
        return cross;
    }

    /// <summary>A medallion of the HUD, with the picture of what it opens.</summary>
    public static Button HudButton(this SceneObject parent, Sprite icon, float size = 98, float x = 0, float y = 0)
    {
        var button = parent.RoundButton(Art.Ui.ButtonEvent, null, size, x, y);
        button.SceneObject.Icon(icon, size * 0.68f, y: size * 0.03f);
        button.Name = icon.Name[(icon.Name.LastIndexOf('/') + 1)..];
        return button;
    }

    /// <summary>A red dot at the upper right. Gives its number, whose parent is the dot.</summary>
    public static Text Badge(this SceneObject parent, string text = "!", float size = 38)
    {
        var dot = parent.Picture(Art.Ui.Badge, size, -size * 0.3f, -size * 0.3f).SceneObject.Hang(1, 1);
        return dot.Title(text, size * 0.58f, size * 0.8f, size * 0.8f, y: size * 0.03f);
    }

    static SpringButton Blank(this SceneObject parent, string name, Role role, float width, float height, float x, float y)
    {
        var (face, rim) = LooksOf(role);
        var made = parent.Plate(face, width, height, x, y, Math.Min(height / face.Size.Y, 1.15f));
        made.Name = name[(name.LastIndexOf('/') + 1)..];
        var button = made.Pressable();
        button.IsWeighty = role == Role.Danger;
        button.Looks.Disabled = Color.White;
        button.Looks.DisabledSprite = Art.Ui.ButtonGrey;
        button.RimColor = rim;
        button.DisabledRimColor = Color.Parse("#75675A");
        return button;
    }

    static Text Word(this SpringButton button, SceneObject parent, float size, float width, float height, float y = 0)
    {
        var word = parent.Title("", MathF.Round(size), width, height, y: y, rim: button.RimColor);
        button.Rims = [.. button.Rims, word.Get<Engine.Outline>()!];
        return word;
    }
}
