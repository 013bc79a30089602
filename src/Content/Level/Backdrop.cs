using Engine;
using GameCore;

namespace Content.Level;

/// <summary>What lies behind the board: the player's own room, or a plain wall when the level was not entered from there.</summary>
static class Backdrop
{
    public static void AddTo(LevelScene level)
    {
        var canvas = level.AddCanvas("Background", "Default", -1000);
        var picture = canvas.Picture(Art.Backgrounds.Level, Art.Backgrounds.Level.Size.X);
        var controller = canvas.Add(new GameBackgroundController
        {
            m_BackTransform = picture.Rectangle,
            // A little darker, so that the gems are the brightest things on the screen.
            m_DefaultBackgroundSource = new ObjectStorageBackgroundSource
            {
                m_Storage = Made.By(LevelBackdrop.Storage),
                m_BackGroundColor = Color.Parse("#DDD0C8"),
            },
        });
        controller.m_SetBackground.Bind(picture, nameof(Image.Sprite));
        controller.m_SetColorBackground.Bind(picture, nameof(Image.Color));
    }
}
