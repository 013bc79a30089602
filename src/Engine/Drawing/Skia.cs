using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Functions of the drawing library whose wrappers take whole arrays only, so that a frame would make garbage.</summary>
static unsafe partial class Skia
{
    const string Library = "libSkiaSharp";
    const int Triangles = 0;

    public static void DrawTriangles(SKCanvas canvas, ReadOnlySpan<Vector2> points, ReadOnlySpan<Vector2> texels, ReadOnlySpan<uint> colors, ReadOnlySpan<ushort> indices, SKPaint paint)
    {
        fixed (Vector2* firstPoint = points, firstTexel = texels)
        fixed (uint* firstColor = colors)
        fixed (ushort* firstIndex = indices)
        {
            var vertices = sk_vertices_make_copy(Triangles, points.Length, firstPoint, firstTexel, firstColor, indices.Length, firstIndex);
            sk_canvas_draw_vertices(canvas.Handle, vertices, SKBlendMode.Modulate, paint.Handle);
            sk_vertices_unref(vertices);
        }
    }

    [LibraryImport(Library)]
    private static partial nint sk_vertices_make_copy(int mode, int pointCount, Vector2* points, Vector2* texels, uint* colors, int indexCount, ushort* indices);

    [LibraryImport(Library)]
    private static partial void sk_canvas_draw_vertices(nint canvas, nint vertices, SKBlendMode mode, nint paint);

    [LibraryImport(Library)]
    private static partial void sk_vertices_unref(nint vertices);
}
