using System.Numerics;

namespace Engine;

/// <summary>A shader with its parameters, shared by all who draw with it.</summary>
public sealed class Material : EngineObject
{
    public Material(Shader? shader) => Shader = shader;

    /// <summary>Adds light, and does nothing else.</summary>
    public static Material Additive { get; } = new(null) { Name = "Additive", IsAdditive = true };

    /// <summary>Null for the plain way.</summary>
    public Shader? Shader { get; }

    public Parameters Parameters { get; } = new();

    /// <summary>Adds light instead of covering what lies behind.</summary>
    public bool IsAdditive { get; init; }
}

/// <summary>A program that says how pixels are coloured, by name.</summary>
public sealed class Shader : EngineObject
{
    public Shader(string name, string source)
    {
        Name = name;
        Source = source;
    }

    public string Source { get; }
}

/// <summary>Named values for a shader: of a material, of one renderer alone, or of the whole world.</summary>
public sealed class Parameters
{
    readonly Dictionary<string, Vector4> values = [];
    readonly Dictionary<string, Texture> textures = [];

    public int Version { get; private set; }

    public void Set(string name, float value) => Set(name, new Vector4(value, 0, 0, 0));

    public void Set(string name, Vector4 value)
    {
        values[name] = value;
        Version++;
    }

    public void Set(string name, Texture value)
    {
        textures[name] = value;
        Version++;
    }

    public bool TryGet(string name, out Vector4 value) => values.TryGetValue(name, out value);
    public bool TryGet(string name, out Texture? value) => textures.TryGetValue(name, out value);
}
