using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using SkiaSharp;

namespace Bench;

/// <summary>Draws turning quads and panels in the shortest way: no objects, no order, two calls.</summary>
sealed unsafe partial class BareLoop
{
    public static readonly Rect SpriteRegion = new(0, 0, 128, 128), PanelRegion = new(200, 200, 100, 100);
    public static readonly Vector2 PanelSize = new(3, 2);
    public const float PanelBorder = 25;

    public static readonly Vector2[] SpriteTexels = [new(0, 128), new(0, 0), new(128, 0), new(128, 128)];

    readonly TurningQuad[] sprites, particles;
    readonly Vector2[] panelPoints, panelTexels;
    readonly Vector2[] points = new Vector2[16384], texels = new Vector2[16384];
    readonly uint[] colors = new uint[16384];
    readonly ushort[] indices = new ushort[32768];
    readonly SKPaint plain, additive;

    public BareLoop(Texture texture, TurningQuad[] sprites, TurningQuad[] particles, int panels)
    {
        (this.sprites, this.particles) = (sprites, particles);
        var shader = texture.Image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        plain = new() { Shader = shader };
        additive = new() { Shader = shader, BlendMode = SKBlendMode.Plus };
        panelPoints = new Vector2[panels * SpriteGrid.Points];
        panelTexels = new Vector2[panelPoints.Length];
        var sprite = new Sprite("panel", texture, PanelRegion) { Border = new(PanelBorder) };
        for (var i = 0; i < panels; i++)
        {
            var first = i * SpriteGrid.Points;
            SpriteGrid.Fill(sprite, new(PanelPlace(i) - PanelSize / 2, PanelSize), 0.01f, panelPoints.AsSpan(first), panelTexels.AsSpan(first));
        }
    }

    public static Vector2 PanelPlace(int number) => new(number % 2 * 4 - 2, number / 2 * 3 - 1.5f);

    public void Draw(SKCanvas canvas, in SKMatrix toPixels)
    {
        canvas.Save();
        canvas.Concat(toPixels);
        canvas.DrawColor(SKColors.Black);
        var (pointCount, indexCount) = (0, 0);
        for (; pointCount < panelPoints.Length; pointCount += SpriteGrid.Points)
            foreach (var index in SpriteGrid.Indices)
                indices[indexCount++] = (ushort)(pointCount + index);
        panelPoints.CopyTo(points, 0);
        panelTexels.CopyTo(texels, 0);
        colors.AsSpan(0, pointCount).Fill(uint.MaxValue);
        Draw(canvas, sprites, plain, pointCount, indexCount);
        Draw(canvas, particles, additive, 0, 0);
        canvas.Restore();
    }

    void Draw(SKCanvas canvas, TurningQuad[] quads, SKPaint paint, int pointCount, int indexCount)
    {
        foreach (ref var quad in quads.AsSpan())
        {
            quad.Corners(points.AsSpan(pointCount, 4));
            SpriteTexels.CopyTo(texels, pointCount);
            colors.AsSpan(pointCount, 4).Fill(quad.Color);
            var into = indices.AsSpan(indexCount, 6);
            into[0] = into[3] = (ushort)pointCount;
            into[1] = (ushort)(pointCount + 1);
            into[2] = into[4] = (ushort)(pointCount + 2);
            into[5] = (ushort)(pointCount + 3);
            pointCount += 4;
            indexCount += 6;
        }
        fixed (Vector2* firstPoint = points, firstTexel = texels)
        fixed (uint* firstColor = colors)
        fixed (ushort* firstIndex = indices)
        {
            var vertices = sk_vertices_make_copy(0, pointCount, firstPoint, firstTexel, firstColor, indexCount, firstIndex);
            sk_canvas_draw_vertices(canvas.Handle, vertices, SKBlendMode.Modulate, paint.Handle);
            sk_vertices_unref(vertices);
        }
    }

    [LibraryImport("libSkiaSharp")]
    private static partial nint sk_vertices_make_copy(int mode, int pointCount, Vector2* points, Vector2* texels, uint* colors, int indexCount, ushort* indices);

    [LibraryImport("libSkiaSharp")]
    private static partial void sk_canvas_draw_vertices(nint canvas, nint vertices, SKBlendMode mode, nint paint);

    [LibraryImport("libSkiaSharp")]
    private static partial void sk_vertices_unref(nint vertices);
}
