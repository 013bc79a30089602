using Engine;
using Game.App;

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
        box.Add(new Image(picture));
        box.Add<CoveringPicture>();
        return box;
    }
}
