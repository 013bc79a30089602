using System.Numerics;

namespace Engine;

/// <summary>Draws a band along a row of points.</summary>
public abstract class Ribbon(float width) : Renderer
{
    /// <summary>Units.</summary>
    public float Width = width;

    /// <summary>Multiplies the width from the first point to the last, 0 to 1.</summary>
    public Curve? Widths;

    /// <summary>From the first point to the last, 0 to 1.</summary>
    public Gradient? Colors;

    /// <summary>Stretched over the whole length, its upper side to the left; null for colour alone.</summary>
    public Sprite? Sprite;

    /// <summary>Units over which an untextured edge fades out, so that it looks smooth.</summary>
    const float Feather = 0.01f;

    /// <summary>How much wider than the band its corners may get where it bends.</summary>
    const float SharpestCorner = 2;

    Vector2[] points = [];
    Vector2[] texels = [];
    uint[] colors = [];
    ushort[] indices = [];
    int indexedAcross;

    private protected void Draw(DrawBatch batch, ReadOnlySpan<Vector2> way)
    {
        if (way.Length < 2 || Width <= 0)
            return;
        var length = 0f;
        for (var i = 1; i < way.Length; i++)
            length += Vector2.Distance(way[i - 1], way[i]);
        if (length == 0)
            return;

        // Across the band lie two points, or four where the outer ones are there to fade out.
        var across = Sprite is null ? 4 : 2;
        Prepare(way.Length, across);
        var gone = 0f;
        var before = Vector2.Zero;
        for (var i = 0; i < way.Length; i++)
        {
            var step = i + 1 < way.Length ? way[i + 1] - way[i] : Vector2.Zero;
            var after = step == Vector2.Zero ? before : Vector2.Normalize(step);
            if (before == Vector2.Zero)
                before = after;
            var side = SideAt(before, after);
            var t = gone / length;
            var half = Width * (Widths?.At(t) ?? 1) / 2;
            var color = (Colors is null ? Color : Colors.At(t) * Color).Argb;
            if (Sprite is null)
                Soft(i * 4, way[i], side, half, color);
            else
                Textured(i * 2, way[i], side * half, Sprite, t, color);
            gone += step.Length();
            before = after;
        }
        var count = way.Length * across;
        batch.Triangles(Sprite?.Texture ?? Texture.White, Material, points.AsSpan(0, count), texels.AsSpan(0, count), colors.AsSpan(0, count),
            indices.AsSpan(0, (way.Length - 1) * (across - 1) * 6));
    }

    static Vector2 SideAt(Vector2 before, Vector2 after)
    {
        var side = new Vector2(-before.Y - after.Y, before.X + after.X);
        // Where it turns right back there is no middle.
        if (side.LengthSquared() < 0.01f)
            return new(-after.Y, after.X);
        side = Vector2.Normalize(side);
        return side * MathF.Min(1 / Vector2.Dot(side, new(-after.Y, after.X)), SharpestCorner);
    }

    void Soft(int at, Vector2 middle, Vector2 side, float half, uint color)
    {
        points[at] = middle + side * (half + Feather);
        points[at + 1] = middle + side * Math.Max(half - Feather, 0);
        points[at + 2] = middle - side * Math.Max(half - Feather, 0);
        points[at + 3] = middle - side * (half + Feather);
        colors[at] = colors[at + 3] = color & 0xFFFFFF;
        colors[at + 1] = colors[at + 2] = color;
        texels.AsSpan(at, 4).Fill(new(Texture.White.Width / 2f));
    }

    void Textured(int at, Vector2 middle, Vector2 side, Sprite sprite, float t, uint color)
    {
        points[at] = middle + side;
        points[at + 1] = middle - side;
        colors[at] = colors[at + 1] = color;
        texels[at] = sprite.ToTexel(new(t * sprite.Size.X, sprite.Size.Y));
        texels[at + 1] = sprite.ToTexel(new(t * sprite.Size.X, 0));
    }

    void Prepare(int places, int across)
    {
        var count = places * across;
        if (points.Length < count)
        {
            var room = Math.Max(count, points.Length * 2);
            points = new Vector2[room];
            texels = new Vector2[room];
            colors = new uint[room];
        }
        var corners = (places - 1) * (across - 1) * 6;
        if (indices.Length >= corners && indexedAcross == across)
            return;
        if (indices.Length < corners)
            indices = new ushort[Math.Max(corners, indices.Length * 2)];
        indexedAcross = across;
        for (var i = 0; i + 6 <= indices.Length; i += 6)
        {
            var (place, strip) = Math.DivRem(i / 6, across - 1);
            var first = place * across + strip;
            indices[i] = indices[i + 3] = (ushort)first;
            indices[i + 1] = (ushort)(first + 1);
            indices[i + 2] = indices[i + 4] = (ushort)(first + across + 1);
            indices[i + 5] = (ushort)(first + across);
        }
    }
}
