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
    internal const string MainTexture = "_MainTex";
    const string Region = "_Region";
    const string Time = "_Time";
    const string SizeEnding = "_Size";

    static readonly List<Shader> all = [];

    [Stored] readonly string source = "";

    readonly Lazy<SKRuntimeEffect?> effect;
    Uniform[] uniforms = [];
    string[] textures = [];
    float[] values = [];
    nint[] pictures = [];
    bool readsRegion;
    bool wasUsed;

    public Shader(string name, string source) : this()
    {
        Name = name;
        this.source = source;
    }

    // For content.
    Shader()
    {
        effect = new(Compile);
        lock (all)
            all.Add(this);
    }

    /// <summary>False when its program has a mistake; it then draws nothing of its own.</summary>
    public bool IsSupported => effect.Value is not null;

    /// <summary>What it gives depends on the part of the texture that is drawn, so that no two pictures can share a call.</summary>
    internal bool IsPerPicture => IsSupported && readsRegion;

    /// <summary>The shader of that name that was made last.</summary>
    public static Shader? Find(string name)
    {
        lock (all)
            return all.FindLast(shader => shader.Name == name);
    }

    /// <summary>The first time that a program runs takes long; this gives those that did not run yet, one by one.</summary>
    internal static Shader? NextUnused()
    {
        lock (all)
            foreach (var shader in all)
                if (!shader.wasUsed && shader.IsSupported)
                    return shader;
        return null;
    }

    public override void DestroyNow()
    {
        lock (all)
            all.Remove(this);
        base.DestroyNow();
    }

    /// <summary>Sets the paint up to colour with this program.</summary>
    internal void Apply(SKPaint paint, Texture drawn, Rect region, in ParameterChain parameters)
    {
        if (effect.Value is not { } program)
        {
            paint.Shader = drawn.Shader;
            return;
        }
        wasUsed = true;
        for (var i = 0; i < textures.Length; i++)
            pictures[i] = TextureNamed(textures[i], drawn, parameters).Shader.Handle;
        foreach (var uniform in uniforms)
        {
            if (!parameters.TryGet(uniform.Name, out Vector4 value))
                value = uniform.Name switch
                {
                    Region => new(region.X, region.Y, region.Width, region.Height),
                    Time => new(parameters.Time),
                    _ when uniform.SizeOf is { } texture => SizeOf(TextureNamed(texture, drawn, parameters)),
                    _ => default,
                };
            for (var i = 0; i < uniform.Count; i++)
                values[uniform.First + i] = value[i];
        }
        Skia.SetShader(paint, program, values, pictures);
    }

    static Texture TextureNamed(string name, Texture drawn, in ParameterChain parameters) =>
        parameters.TryGet(name, out Texture? texture) ? texture! : name == MainTexture ? drawn : Texture.White;

    static Vector4 SizeOf(Texture texture) => new(texture.Width, texture.Height, 0, 0);

    SKRuntimeEffect? Compile()
    {
        var program = SKRuntimeEffect.CreateShader(source, out var mistakes);
        if (program is null)
        {
            EngineLog.Error($"The shader \"{Name}\" has a mistake: {mistakes}");
            return null;
        }
        textures = [.. program.Children];
        pictures = new nint[textures.Length];
        uniforms = Skia.UniformsOf(program);
        values = new float[program.UniformSize / sizeof(float)];
        readsRegion = uniforms.Any(uniform => uniform.Name == Region);
        return program;
    }

    /// <summary>Where a value lies among all values of a program.</summary>
    internal readonly record struct Uniform(string Name, int First, int Count)
    {
        /// <summary>The texture whose size it holds.</summary>
        public string? SizeOf { get; } = Name.EndsWith(SizeEnding, StringComparison.Ordinal) ? Name[..^SizeEnding.Length] : null;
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
