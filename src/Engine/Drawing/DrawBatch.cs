using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Takes triangles in the order in which they are to appear and draws as many as possible in one call: all that follow each
/// other with one texture and one material. Points are in the world, texels are pixels of the texture from its upper left
/// corner, colours are 0xAARRGGBB, not premultiplied, and tint the texture.
/// </summary>
public sealed class DrawBatch
{
    const int MostPoints = 16384;
    const int MostTrianglePoints = ushort.MaxValue + 1;
    const uint LastClearColor = 0x00FFFFFF;

    /// <summary>One call of <see cref="Quads"/> takes no more.</summary>
    public const int MostQuads = MostPoints / 4;

    static readonly ushort[] quadIndices = IndicesOf(MostQuads);

    readonly Vector2[] points = new Vector2[MostPoints];
    readonly Vector2[] texels = new Vector2[MostPoints];
    readonly uint[] colors = new uint[MostPoints];
    readonly ushort[] indices = new ushort[MostPoints * 3];
    int pointCount;
    int indexCount;

    readonly SKPaint paint = new();
    readonly SKPaint shapePaint = new() { BlendMode = SKBlendMode.DstIn };
    readonly World world;
    SKCanvas canvas = null!;
    bool isOnCard;
    Texture? texture;
    Material? material;
    Parameters? parameters;

    /// <summary>Shader values of the renderer that draws now.</summary>
    internal Parameters? RendererParameters;

    // Clips, masks and their parts that have begun.
    int depth;
    bool isTinted;
    uint[] tintedColors = [];

    /// <summary>Multiplied with all colours from now on; white for none.</summary>
    public Color Tint
    {
        get;
        set
        {
            field = value;
            isTinted = value != Color.White;
        }
    } = Color.White;

    /// <summary>From the world to the picture's pixels, y down, for what is to lie on whole pixels.</summary>
    public SKMatrix ToPixels { get; private set; }

    internal DrawBatch(World world) => this.world = world;

    /// <summary>Corners and texels: lower left, upper left, upper right, lower right.</summary>
    public void Quad(Texture texture, Material? material, ReadOnlySpan<Vector2> corners, ReadOnlySpan<Vector2> texels, uint color)
    {
        if (color <= LastClearColor && LeavesOut(texture, material))
            return;
        Prepare(texture, material, 4, 6);
        var first = pointCount;
        // Two floats for each of four points: one register.
        Vector256.Create(MemoryMarshal.Cast<Vector2, float>(corners[..4])).CopyTo(MemoryMarshal.Cast<Vector2, float>(points.AsSpan(first, 4)));
        Vector256.Create(MemoryMarshal.Cast<Vector2, float>(texels[..4])).CopyTo(MemoryMarshal.Cast<Vector2, float>(this.texels.AsSpan(first, 4)));
        Vector128.Create(isTinted ? Tinted(color) : color).CopyTo(colors.AsSpan(first, 4));
        var into = indices.AsSpan(indexCount, 6);
        into[0] = into[3] = (ushort)first;
        into[1] = (ushort)(first + 1);
        into[2] = into[4] = (ushort)(first + 2);
        into[5] = (ushort)(first + 3);
        pointCount += 4;
        indexCount += 6;
    }

    /// <summary>Many at once: four points make one.</summary>
    public void Quads(Texture texture, Material? material, ReadOnlySpan<Vector2> points, ReadOnlySpan<Vector2> texels, ReadOnlySpan<uint> colors) =>
        Triangles(texture, material, points, texels, colors, quadIndices.AsSpan(0, points.Length / 4 * 6));

    static ushort[] IndicesOf(int quads)
    {
        ReadOnlySpan<byte> twoTriangles = [0, 1, 2, 0, 2, 3];
        var all = new ushort[quads * 6];
        for (var i = 0; i < all.Length; i++)
            all[i] = (ushort)(i / 6 * 4 + twoTriangles[i % 6]);
        return all;
    }

    /// <summary>Three indices a triangle, at most 65,536 points.</summary>
    public void Triangles(Texture texture, Material? material, ReadOnlySpan<Vector2> points, ReadOnlySpan<Vector2> texels, ReadOnlySpan<uint> colors, ReadOnlySpan<ushort> indices)
    {
        if (!colors.ContainsAnyExceptInRange(0u, LastClearColor) && LeavesOut(texture, material))
            return;
        if (points.Length > MostPoints / 4 || indices.Length > MostPoints)
        {
            Flush();
            this.texture = texture;
            this.material = material;
            parameters = RendererParameters;
            if (isTinted && tintedColors.Length < points.Length)
                tintedColors = new uint[MostTrianglePoints];
            DrawNow(points, texels, isTinted ? CopyColors(colors[..points.Length], tintedColors) : colors, indices);
            return;
        }
        Prepare(texture, material, points.Length, indices.Length);
        points.CopyTo(this.points.AsSpan(pointCount));
        texels[..points.Length].CopyTo(this.texels.AsSpan(pointCount));
        CopyColors(colors[..points.Length], this.colors.AsSpan(pointCount));
        var into = this.indices.AsSpan(indexCount, indices.Length);
        for (var i = 0; i < into.Length; i++)
            into[i] = (ushort)(indices[i] + pointCount);
        pointCount += points.Length;
        indexCount += indices.Length;
    }

    /// <summary>Clear colours show nothing, unless a shader makes something of them. The picture counts as shown all the same: it is there when it fades in.</summary>
    static bool LeavesOut(Texture texture, Material? material)
    {
        if (material?.Shader is not null)
            return false;
        _ = texture.Shader;
        return true;
    }

    ReadOnlySpan<uint> CopyColors(ReadOnlySpan<uint> from, Span<uint> into)
    {
        if (!isTinted)
        {
            from.CopyTo(into);
            return into;
        }
        // Neighbours mostly have the same colour.
        var (last, tinted) = (0u, 0u);
        for (var i = 0; i < from.Length; i++)
        {
            if (from[i] != last)
                (last, tinted) = (from[i], Tinted(from[i]));
            into[i] = tinted;
        }
        return into;
    }

    uint Tinted(uint color) => (Color.FromArgb(color) * Tint).Argb;

    // ---- clips and masks

    /// <summary>What follows shows only inside the quad, until <see cref="EndClip"/>. Clips nest.</summary>
    public void BeginClip(ReadOnlySpan<Vector2> corners)
    {
        Flush();
        canvas.Save();
        depth++;
        var isUpright = corners[0].X == corners[1].X && corners[0].Y == corners[3].Y && corners[2].X == corners[3].X && corners[1].Y == corners[2].Y;
        if (isUpright)
        {
            canvas.ClipRect(new SKRect(corners[0].X, corners[0].Y, corners[2].X, corners[2].Y).Standardized, antialias: true);
            return;
        }
        using var outline = new SKPathBuilder();
        outline.AddPoly(MemoryMarshal.Cast<Vector2, SKPoint>(corners[..4]), true);
        using var path = outline.Detach();
        canvas.ClipPath(path, antialias: true);
    }

    public void EndClip() => Restore();

    /// <summary>What follows shows only inside the quad, until <see cref="EndMasked"/> cuts it to a picture that lies there.</summary>
    public void BeginMasked(ReadOnlySpan<Vector2> corners)
    {
        BeginClip(corners);
        canvas.SaveLayer();
        depth++;
    }

    /// <summary>Keeps of the contents what lies where the texture is opaque; corners and texels as <see cref="Quad"/> takes them.</summary>
    public void EndMasked(Texture shape, ReadOnlySpan<Vector2> corners, ReadOnlySpan<Vector2> texels)
    {
        Flush();
        canvas.SaveLayer(shapePaint);
        depth++;
        // The contents are tinted already.
        var tint = Tint;
        Tint = Color.White;
        Quad(shape, null, corners, texels, uint.MaxValue);
        Tint = tint;
        Restore();
        Restore();
        Restore();
    }

    void Restore()
    {
        Flush();
        canvas.Restore();
        depth--;
    }

    /// <summary>What clips, masks and tints hold now, to be set back to when something fails between their beginning and end.</summary>
    internal (int Depth, Color Tint) State => (depth, Tint);

    internal void Reset((int Depth, Color Tint) state)
    {
        while (depth > state.Depth)
            Restore();
        Tint = state.Tint;
    }

    // ---- drawing

    internal void Begin(SKCanvas onto, in SKMatrix toPixels)
    {
        canvas = onto;
        isOnCard = onto.Context is not null;
        ToPixels = toPixels;
        Tint = Color.White;
        canvas.Concat(toPixels);
        RendererParameters = null;
    }

    internal void Flush()
    {
        if (indexCount == 0)
            return;
        DrawNow(points.AsSpan(0, pointCount), texels.AsSpan(0, pointCount), colors, indices.AsSpan(0, indexCount));
        pointCount = indexCount = 0;
    }

    void Prepare(Texture texture, Material? material, int morePoints, int moreIndices)
    {
        if (ReferenceEquals(texture, this.texture) && ReferenceEquals(material, this.material) && CanJoin(material)
            && pointCount + morePoints <= MostPoints && indexCount + moreIndices <= indices.Length)
            return;
        Flush();
        this.texture = texture;
        this.material = material;
        parameters = RendererParameters;
    }

    bool CanJoin(Material? material) =>
        material?.Shader is not { } shader || !shader.IsPerPicture && ReferenceEquals(parameters, RendererParameters);

    void DrawNow(ReadOnlySpan<Vector2> points, ReadOnlySpan<Vector2> texels, ReadOnlySpan<uint> colors, ReadOnlySpan<ushort> indices)
    {
        if (material?.Shader is { } shader)
            shader.Apply(paint, texture!, shader.IsPerPicture ? Rect.Around(texels) : default, new(parameters, material.Parameters, world));
        else
            paint.Shader = texture!.Shader;
        paint.BlendMode = material is { IsAdditive: true } ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        // A processor that draws would spend a third of its time on multiplying with white.
        var isUntinted = !isOnCard && !colors[..points.Length].ContainsAnyExcept(uint.MaxValue);
        Skia.DrawTriangles(canvas, points, texels, isUntinted ? default : colors, indices, paint);
    }
}
