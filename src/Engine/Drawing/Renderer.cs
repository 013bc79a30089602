using System.Numerics;

namespace Engine;

/// <summary>A component that draws something. Within its sorting group, or the world, it comes after all of a lower layer and order.</summary>
public abstract class Renderer : Component
{
    [Stored] Color color = Color.White;
    [Stored] SortingLayer layer;
    [Stored] int order;

    public Color Color
    {
        get => color;
        set
        {
            if (color == value)
                return;
            color = value;
            OnLooksChanged();
        }
    }

    public SortingLayer Layer
    {
        get => layer;
        set
        {
            layer = value;
            World?.NoteOrderChanged();
        }
    }

    public int Order
    {
        get => order;
        set
        {
            if (order == value)
                return;
            order = value;
            World?.NoteOrderChanged();
        }
    }

    /// <summary>How it is drawn; null for the plain way.</summary>
    public Material? Material;

    /// <summary>The box around what is drawn, in the world; right also while inactive.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>What was worked out for drawing must be worked out anew.</summary>
    protected virtual void OnLooksChanged() { }

    protected internal abstract void Draw(DrawBatch batch);
}

/// <summary>Takes triangles in the order in which they are to appear and draws as many as possible in one call.</summary>
public abstract class DrawBatch
{
    /// <summary>
    /// Draws a textured quad. Corners are in the world, texels are pixels of the texture, both from the lower left
    /// corner on: lower left, upper left, upper right, lower right. The colour is 0xAARRGGBB, not premultiplied.
    /// </summary>
    public abstract void Quad(Texture texture, Material? material, ReadOnlySpan<Vector2> corners, ReadOnlySpan<Vector2> texels, uint color);

    public abstract void Triangles(Texture texture, Material? material, ReadOnlySpan<Vector2> points, ReadOnlySpan<Vector2> texels, ReadOnlySpan<uint> colors, ReadOnlySpan<ushort> indices);
}
