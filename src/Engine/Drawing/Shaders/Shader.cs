using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A program that colours triangles, in the drawing library's shading language: <c>half4 main(float2 texel)</c>. Its result
/// is tinted with the renderer's colour. Under its uniforms' names it finds what the renderer, its material or the world has
/// set, and without that:
/// <c>shader _MainTex</c>, the texture that is drawn, read in its own pixels like every other texture;
/// <c>float2 NAME_Size</c>, width and height of the texture NAME;
/// <c>float4 _Region</c>, the part of the texture that is drawn, by its upper left corner and size;
/// <c>float _Time</c>, seconds of game time.
/// </summary>
public sealed class Shader : EngineObject
{
    public const string MainTexture = "_MainTex";

    static readonly Dictionary<string, Shader> byName = [];

    [Stored] readonly string source = "";

    readonly Lazy<ShaderProgram?> program;

    public Shader(string name, string source) : this()
    {
        Name = name;
        this.source = source;
    }

    // For content.
    Shader() => program = new(() => ShaderProgram.Of(source, Name));

    public override string Name
    {
        get => base.Name;
        set
        {
            base.Name = value;
            lock (byName)
                byName[value] = this;
        }
    }

    /// <summary>False when its program has a mistake; it then draws nothing of its own.</summary>
    public bool IsSupported => program.Value is not null;

    /// <summary>What it gives depends on the part of the texture that is drawn, so that no two pictures can share a call.</summary>
    internal bool IsPerPicture => program.Value is { ReadsRegion: true };

    /// <summary>The first time that a program runs takes long; this gives those that did not run yet, one by one.</summary>
    internal static Shader? NextUnused()
    {
        lock (byName)
            foreach (var shader in byName.Values)
                if (shader.source != "" && shader.program.Value is { WasUsed: false }) // One that a worker still reads has its name first.
                    return shader;
        return null;
    }

    public override void DestroyNow()
    {
        lock (byName)
            if (byName.GetValueOrDefault(Name) == this)
                byName.Remove(Name);
        base.DestroyNow();
    }

    /// <summary>Sets the paint up to colour with this program.</summary>
    internal void Apply(SKPaint paint, Texture drawn, Rect region, in ParameterChain parameters)
    {
        if (program.Value is { } ready)
            ready.Apply(paint, drawn, region, parameters);
        else
            paint.Shader = drawn.Shader;
    }
}

/// <summary>Where a shader looks for a value: the first that has it counts.</summary>
readonly ref struct ParameterChain(Parameters? renderer, Parameters material, World world)
{
    public float Time => (float)world.Time.Now;

    public bool TryGet(string name, out Vector4 value) =>
        renderer is not null && renderer.TryGet(name, out value) || material.TryGet(name, out value) || world.ShaderParameters.TryGet(name, out value);

    public bool TryGet(string name, out Texture? value) =>
        renderer is not null && renderer.TryGet(name, out value) || material.TryGet(name, out value) || world.ShaderParameters.TryGet(name, out value);
}
