using Engine;
using Game.Foundation;

namespace Game.Ui;

/// <summary>Makes a canvas in the world as large as the screen is in pixels.</summary>
public class WorldCanvasResizer : Component
{
    public float m_ScaleMuliplayer = 0.5f;

    protected override void OnFrame()
    {
        Rectangle.SetScale(m_ScaleMuliplayer / (Get<Canvas>()?.PixelsPerUnit ?? 1));
        Rectangle.Size = World.ScreenSize;
    }
}
