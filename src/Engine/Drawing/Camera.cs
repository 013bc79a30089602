using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>An eye of the world: looks along z, without perspective.</summary>
public sealed class Camera : Component
{
    [Stored] int order;

    /// <summary>Half the height that it sees, in units.</summary>
    public float Size = 3.6f;

    /// <summary>Lies behind what it sees; clear for a camera that adds to the picture of another.</summary>
    public Color Background = Color.Black;

    /// <summary>Cameras of a higher order draw later, over the others.</summary>
    public int Order
    {
        get => order;
        set
        {
            order = value;
            World.NoteOrderChanged();
        }
    }

    /// <summary>The layers that it sees; null for all.</summary>
    public SortingLayer[]? Layers;

    /// <summary>Takes the camera's picture in place of the screen.</summary>
    public Texture? Target;

    /// <summary>Width and height of the picture that it draws.</summary>
    public Vector2 PixelSize => Target is { } target ? new(target.Width, target.Height) : World.ScreenSize;

    public float Aspect => PixelSize.X / PixelSize.Y;

    private protected override bool CountsForDrawing => true;

    internal bool Sees(SortingLayer layer) => Layers is null || Array.IndexOf(Layers, layer) >= 0;

    /// <summary>From pixels, y up, to the world.</summary>
    public Vector3 ScreenToWorld(Vector2 pixel)
    {
        var view = (pixel / PixelSize - new Vector2(0.5f)) * 2 * Size * new Vector2(Aspect, 1);
        return Transform.PointToWorld(new(view, 0));
    }

    /// <summary>What a pixel shows lies along it.</summary>
    public Ray RayThrough(Vector2 pixel) => new(ScreenToWorld(pixel), Vector3.Transform(Vector3.UnitZ, Transform.Rotation));

    public Vector2 WorldToScreen(Vector3 point)
    {
        var view = Transform.PointToLocal(point);
        return (new Vector2(view.X / Aspect, view.Y) / (2 * Size) + new Vector2(0.5f)) * PixelSize;
    }

    /// <summary>From the world to pixels of a canvas, where y points down.</summary>
    public SKMatrix ToPixels()
    {
        var origin = WorldToScreen(Vector3.Zero);
        var right = WorldToScreen(Vector3.UnitX) - origin;
        var up = WorldToScreen(Vector3.UnitY) - origin;
        return new(right.X, up.X, origin.X, -right.Y, -up.Y, PixelSize.Y - origin.Y, 0, 0, 1);
    }
}
