namespace Engine;

/// <summary>A way to draw, shared by all who use it: a shader with its parameters, or the plain way.</summary>
public sealed class Material : EngineObject
{
    /// <summary>Adds the picture's light to what lies behind.</summary>
    public static Material Additive { get; } = new() { Name = "Additive", IsAdditive = true };

    public Material() { }

    public Material(Shader shader)
    {
        Shader = shader;
        Name = shader.Name;
    }

    /// <summary>Null for the plain way.</summary>
    [Stored] public Shader? Shader { get; private init; }

    /// <summary>Adds light instead of covering what lies behind.</summary>
    [Stored] public bool IsAdditive { get; init; }

    [Stored] public Parameters Parameters { get; } = new();

    /// <summary>One of its own, to be changed without changing what others look like.</summary>
    public Material Copy()
    {
        var copy = new Material { Name = Name, Shader = Shader, IsAdditive = IsAdditive };
        copy.Parameters.CopyFrom(Parameters);
        return copy;
    }
}
