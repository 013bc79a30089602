using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A shader's source made ready to run. Shaders of one source share it, so that a scene that comes again compiles nothing anew.</summary>
sealed class ShaderProgram
{
    const string Region = "_Region";
    const string Time = "_Time";
    const string SizeEnding = "_Size";

    static readonly Dictionary<string, ShaderProgram?> known = [];

    readonly SKRuntimeEffect effect;
    readonly Uniform[] uniforms;
    readonly string[] textures;
    readonly float[] values;
    readonly nint[] pictures;

    ShaderProgram(SKRuntimeEffect effect)
    {
        this.effect = effect;
        textures = [.. effect.Children];
        pictures = new nint[textures.Length];
        uniforms = Skia.UniformsOf(effect);
        values = new float[effect.UniformSize / sizeof(float)];
        ReadsRegion = uniforms.Any(uniform => uniform.Name == Region);
    }

    public bool ReadsRegion { get; }
    public bool WasUsed { get; private set; }

    /// <summary>Null, and one line in the log, when the source has a mistake.</summary>
    public static ShaderProgram? Of(string source, string name)
    {
        lock (known)
        {
            if (known.TryGetValue(source, out var program))
                return program;
            var effect = SKRuntimeEffect.CreateShader(source, out var mistakes);
            if (effect is null)
                EngineLog.Error($"The shader \"{name}\" has a mistake: {mistakes}");
            return known[source] = effect is null ? null : new(effect);
        }
    }

    /// <summary>Sets the paint up to colour with this program.</summary>
    public void Apply(SKPaint paint, Texture drawn, Rect region, in ParameterChain parameters)
    {
        WasUsed = true;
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
        Skia.SetShader(paint, effect, values, pictures);
    }

    static Texture TextureNamed(string name, Texture drawn, in ParameterChain parameters) =>
        parameters.TryGet(name, out Texture? texture) ? texture! : name == Shader.MainTexture ? drawn : Texture.White;

    static Vector4 SizeOf(Texture texture) => new(texture.Width, texture.Height, 0, 0);

    /// <summary>Where a value lies among all values of a program.</summary>
    public readonly record struct Uniform(string Name, int First, int Count)
    {
        /// <summary>The texture whose size it holds.</summary>
        public string? SizeOf { get; } = Name.EndsWith(SizeEnding, StringComparison.Ordinal) ? Name[..^SizeEnding.Length] : null;
    }
}
