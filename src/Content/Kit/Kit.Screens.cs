using Engine;
using Game.App;
using Game.Delivery;

namespace Content;

static partial class Kit
{
    /// <summary>
    /// Makes the object a picture that reaches beyond the screen on all sides, and grows where a window still sees past it.
    /// What is put on it grows with it; its middle is that of the screen.
    /// </summary>
    public static SceneObject Wide(this SceneObject box, Sprite picture)
    {
        box.Rectangle.Size = picture.Size;
        box.Add(new Image(picture) { IsSolid = true });
        box.Add<CoveringPicture>();
        return box;
    }

    /// <summary>A field for the path of a folder.</summary>
    public static Text PathField(this SceneObject parent, float width, float y) =>
        parent.Paper(width, 88, y: y).Label("", 26, width - 50, 66, y: 2).Bold(Teal);

    /// <summary>A <see cref="Progress"/> for code that sets a slider. The player can't move it.</summary>
    public static Slider Bar(this SceneObject parent, float width, float x = 0, float y = 0)
    {
        var made = parent.Box("Bar", width, ProgressHeight, x, y);
        var fill = made.Progress(1, width);
        var shown = made.Box("Track", fill.Rectangle.Width, fill.Rectangle.Height).FullBox("Shown");
        shown.Add<Mask>();
        shown.AddChild(fill.SceneObject).Hang(0, 0.5f).Rectangle.AnchoredPosition = new(fill.Rectangle.Width / 2, 0);
        made.Add(new ReadingOrder { m_TurnsPicture = true });
        return made.Add(new Slider { Fill = shown.Rectangle, Interactable = false, Looks = StateLooks.None, Value = 0 });
    }
}
