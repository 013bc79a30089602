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

    /// <summary>Shows another image of the same size from now on.</summary>
    internal void Replace(SKImage image)
    {
        Image.Dispose();
        Image = image;
    }

    public override void DestroyNow()
    {
        if (!IsDestroyed)
            Image.Dispose();
        base.DestroyNow();
    }
}
