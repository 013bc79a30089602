using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>What is drawn below the letters. Lengths are fractions of the font size, so that they suit every size.</summary>
public record struct TextRim
{
    public Color OutlineColor;

    /// <summary>How far the outline reaches beyond the letter; 0 for none, 0.09 looks right.</summary>
    public float OutlineWidth;

    public Color ShadowColor;

    /// <summary>Where the shadow lies, y up; zero for none.</summary>
    public Vector2 ShadowOffset;
}

/// <summary>The letters of a text, ready to be drawn: shadows first, then outlines, then the letters.</summary>
public sealed class GlyphMesh
{
    readonly List<Part> parts = [];
    Vector2[] places = [];
    Vector2[] points = [];
    Vector2[] texels = [];
    uint[] colors = [];
    int count;

    float builtScale;
    int drawnVersion;
    SKMatrix drawnPixels;
    bool isSettled;
    bool isNew;

    /// <summary>Takes over quads, as <see cref="TextGenerator.Vertices"/> has them; <paramref name="scaleFactor"/> is that of the settings.</summary>
    public void Build(ReadOnlySpan<GlyphVertex> quads, in TextRim rim, float scaleFactor)
    {
        count = 0;
        parts.Clear();
        isSettled = false;
        // For letters of another size the window was resized: that is no movement.
        isNew |= builtScale != scaleFactor;
        builtScale = scaleFactor;
        Reserve(quads.Length * 3);
        var hasOutline = rim.OutlineWidth > 0 && rim.OutlineColor.A > 0;
        if (rim.ShadowOffset != default && rim.ShadowColor.A > 0)
            AddLayer(quads, hasOutline ? rim.OutlineWidth : 0, rim.ShadowColor, rim.ShadowOffset, scaleFactor);
        if (hasOutline)
            AddLayer(quads, rim.OutlineWidth, rim.OutlineColor, default, scaleFactor);
        AddLayer(quads, 0, null, default, scaleFactor);
    }

    /// <summary>Draws the letters where the transform puts them.</summary>
    public void Draw(DrawBatch batch, Transform transform, Material? material)
    {
        var isMoving = drawnVersion != transform.Version || drawnPixels != batch.ToPixels;
        if (isMoving || !isSettled)
            Place(transform, batch.ToPixels, !isMoving || isNew);
        foreach (ref readonly var part in CollectionsMarshal.AsSpan(parts))
            batch.Quads(part.Page.Texture, material, points.AsSpan(part.First, part.Count), texels.AsSpan(part.First, part.Count), colors.AsSpan(part.First, part.Count));
    }

    /// <summary>Works out the points in the world. Letters at rest lie on whole pixels, which makes them sharp; moving ones would tremble.</summary>
    void Place(Transform transform, in SKMatrix toPixels, bool settle)
    {
        var matrix = transform.ToWorld;
        if (settle && toPixels.SkewX == 0)
        {
            var pixel = toPixels.MapPoint(matrix.M41, matrix.M42);
            matrix.M41 += (MathF.Round(pixel.X) - pixel.X) / toPixels.ScaleX;
            matrix.M42 += (MathF.Round(pixel.Y) - pixel.Y) / toPixels.ScaleY;
        }
        for (var i = 0; i < count; i++)
            points[i] = Vector2.Transform(places[i], matrix);
        drawnVersion = transform.Version;
        drawnPixels = toPixels;
        isSettled = settle;
        isNew = false;
    }

    void AddLayer(ReadOnlySpan<GlyphVertex> quads, float outline, Color? color, Vector2 offset, float scaleFactor)
    {
        for (var i = 0; i + 3 < quads.Length; i += 4)
        {
            var quad = quads.Slice(i, 4);
            var own = quad[0].Cell;
            var shown = outline > 0 ? GlyphAtlas.FindOutline(own, outline) : own;
            var zoom = Vector3.Distance(quad[0].Position, quad[3].Position) / own.Size.Y;
            var shift = offset * own.Key.Size * zoom;
            ref var part = ref PartFor(shown.Page!);
            part.Count += 4;
            for (var corner = 0; corner < 4; corner++, count++)
            {
                // Corners of the outline's picture, in fractions of the letter's own: it follows however the quad was bent.
                var (right, down) = (corner is 1 or 2, corner is 2 or 3);
                var at = shown.Corner - own.Corner + new Vector2(right ? shown.Size.X : 0, down ? -shown.Size.Y : 0);
                var (u, v) = (at.X / own.Size.X, -at.Y / own.Size.Y);
                var place = outline > 0 ? Within(quad, u, v) : new(quad[corner].Position.X, quad[corner].Position.Y);
                places[count] = (place + shift) / scaleFactor;
                texels[count] = outline > 0 ? shown.Texel + new Vector2(right ? shown.Size.X : 0, down ? shown.Size.Y : 0) : quad[corner].Texel;
                colors[count] = (color is { } flat ? flat.WithAlpha(flat.A * quad[corner].Color.A) : quad[corner].Color).Argb;
            }
        }
    }

    static Vector2 Within(ReadOnlySpan<GlyphVertex> quad, float u, float v)
    {
        var upper = Vector3.Lerp(quad[0].Position, quad[1].Position, u);
        var lower = Vector3.Lerp(quad[3].Position, quad[2].Position, u);
        var place = Vector3.Lerp(upper, lower, v);
        return new(place.X, place.Y);
    }

    ref Part PartFor(GlyphPage page)
    {
        if (parts is not [.., var last] || last.Page != page || last.Count >= DrawBatch.MostQuads * 4)
            parts.Add(new() { Page = page, First = count });
        return ref CollectionsMarshal.AsSpan(parts)[^1];
    }

    void Reserve(int size)
    {
        if (places.Length >= size)
            return;
        size = (int)BitOperations.RoundUpToPowerOf2((uint)size);
        places = new Vector2[size];
        points = new Vector2[size];
        texels = new Vector2[size];
        colors = new uint[size];
    }

    /// <summary>A stretch of vertices on one texture.</summary>
    struct Part
    {
        public GlyphPage Page;
        public int First;
        public int Count;
    }
}
