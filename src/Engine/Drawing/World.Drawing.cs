using SkiaSharp;

namespace Engine;

public sealed partial class World
{
    Painter? painter;

    /// <summary>Draws what the cameras see onto a canvas of <see cref="ScreenSize"/> pixels. Only reads the world.</summary>
    public void Draw(SKCanvas canvas) => (painter ??= new(this)).Draw(canvas);
}
