using System.Numerics;
using Engine;

namespace Game.Foundation;

public static class UIStaffs
{
    /// <summary>The scale at which a sprite in the world is as wide as the image that shows it in the interface.</summary>
    public static Vector2 GetSpriteScale(this Image image)
    {
        var width = image.Rectangle.Width * image.Sprite.PixelsPerUnit / image.Sprite.Size.X;
        return new Vector2(image.Transform.Scale.X, image.Transform.Scale.Y) * width;
    }
}
