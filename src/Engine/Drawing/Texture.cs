using SkiaSharp;

namespace Engine;

/// <summary>A picture in memory that quads are cut from. Coordinates are pixels from its upper left corner.</summary>
public sealed class Texture : EngineObject
{
    public Texture(string name, SKImage image)
    {
        Name = name;
        Image = image;
    }

    public SKImage Image { get; private set; }
    public int Width => Image.Width;
    public int Height => Image.Height;

    public override void DestroyNow()
    {
        if (!IsDestroyed)
            Image.Dispose();
        base.DestroyNow();
    }
}
