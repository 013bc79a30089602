using SkiaSharp;

namespace Engine;

public sealed partial class World
{
    Painter? painter;

    Painter Painter => painter ??= new(this);

    /// <summary>The camera that the pointer looks through; a plain one while the scenes have none.</summary>
    public Camera Camera => Painter.MainCamera;

    internal DrawList Drawn => Painter.Drawn;

    /// <summary>Draws what the cameras see onto a canvas of <see cref="ScreenSize"/> pixels. Only reads the world.</summary>
    public void Draw(SKCanvas canvas) => Painter.Draw(canvas);
}
