using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Functions of the drawing library whose wrappers take whole arrays only, so that a frame would make garbage.</summary>
static unsafe partial class Skia
{
    const string Library = "libSkiaSharp";
    const int Triangles = 0;

    /// <param name="colors">None for the picture's own.</param>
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

    /// <summary>Colours with a program, its values and its textures' shaders.</summary>
    public static void SetShader(SKPaint paint, SKRuntimeEffect program, ReadOnlySpan<float> values, ReadOnlySpan<nint> textures)
    {
        fixed (float* firstValue = values)
        fixed (nint* firstTexture = textures)
        {
            var data = sk_data_new_with_copy(firstValue, values.Length * sizeof(float));
            var shader = sk_runtimeeffect_make_shader(program.Handle, data, firstTexture, textures.Length, null);
            sk_paint_set_shader(paint.Handle, shader);
            sk_shader_unref(shader);
            sk_data_unref(data);
        }
    }

    /// <summary>The numbers that a program takes; only those of one to four parts can be set.</summary>
    public static ShaderProgram.Uniform[] UniformsOf(SKRuntimeEffect program)
    {
        var uniforms = new ShaderProgram.Uniform[program.Uniforms.Count];
        for (var i = 0; i < uniforms.Length; i++)
        {
            UniformFacts facts;
            sk_runtimeeffect_get_uniform_from_index(program.Handle, i, &facts);
            // Types 0 to 3 are float to float4.
            uniforms[i] = new(program.Uniforms[i], (int)facts.Offset / sizeof(float), facts.Type <= 3 ? facts.Type + 1 : 0);
        }
        return uniforms;
    }

    struct UniformFacts
    {
        public nint Name, NameLength, Offset;
        public int Type, Count;
        public uint Flags;
    }

    [LibraryImport(Library)]
    private static partial nint sk_data_new_with_copy(void* bytes, nint length);

    [LibraryImport(Library)]
    private static partial void sk_data_unref(nint data);

    [LibraryImport(Library)]
    private static partial nint sk_runtimeeffect_make_shader(nint effect, nint values, nint* textures, nint textureCount, void* matrix);

    [LibraryImport(Library)]
    private static partial void sk_runtimeeffect_get_uniform_from_index(nint effect, int index, UniformFacts* facts);

    [LibraryImport(Library)]
    private static partial void sk_paint_set_shader(nint paint, nint shader);

    [LibraryImport(Library)]
    private static partial void sk_shader_unref(nint shader);

    [LibraryImport(Library)]
    private static partial nint sk_vertices_make_copy(int mode, int pointCount, Vector2* points, Vector2* texels, uint* colors, int indexCount, ushort* indices);

    [LibraryImport(Library)]
    private static partial void sk_canvas_draw_vertices(nint canvas, nint vertices, SKBlendMode mode, nint paint);

    [LibraryImport(Library)]
    private static partial void sk_vertices_unref(nint vertices);
}
