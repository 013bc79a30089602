using System.Numerics;

namespace Engine;

/// <summary>The eye of the world: looks along z, without perspective.</summary>
public sealed class Camera : Component
{
    /// <summary>Half the height that it sees, in units.</summary>
    public float Size = 3.6f;

    public Color Background = Color.Black;

    /// <summary>Pixels of the picture that it draws.</summary>
    [NotStored] public Vector2 PixelSize { get; internal set; } = new(1280, 720);

    public float Aspect => PixelSize.X / PixelSize.Y;

    /// <summary>From pixels, y up, to the world.</summary>
    public Vector3 ScreenToWorld(Vector2 pixel)
    {
        var view = (pixel / PixelSize - new Vector2(0.5f)) * 2 * Size * new Vector2(Aspect, 1);
        return Transform.PointToWorld(new(view, 0));
    }

    public Vector2 WorldToScreen(Vector3 point)
    {
        var view = Transform.PointToLocal(point);
        return (new Vector2(view.X / Aspect, view.Y) / (2 * Size) + new Vector2(0.5f)) * PixelSize;
    }
}
