using System.Numerics;

namespace Engine;

/// <summary>Named values for a shader: of a material, of one renderer alone, or of the whole world.</summary>
public sealed class Parameters
{
    static readonly List<string> names = [""];

    [Stored] readonly Dictionary<string, Vector4> values = [];
    [Stored] readonly Dictionary<string, Texture> textures = [];

    public void Set(string name, float value) => values[name] = new(value, 0, 0, 0);
    public void Set(string name, Vector4 value) => values[name] = value;
    public void Set(string name, Color value) => values[name] = value;
    public void Set(string name, Texture value) => textures[name] = value;

    public bool TryGet(string name, out Vector4 value) => values.TryGetValue(name, out value);
    public bool TryGet(string name, out Texture? value) => textures.TryGetValue(name, out value);

    public void Clear()
    {
        values.Clear();
        textures.Clear();
    }

    /// <summary>Holds the other's values from now on, and no more than these.</summary>
    public void CopyFrom(Parameters other)
    {
        if (other == this)
            return;
        Clear();
        foreach (var (name, value) in other.values)
            values[name] = value;
        foreach (var (name, value) in other.textures)
            textures[name] = value;
    }

    /// <summary>A number that stands for a name in this run, never 0: for those who keep numbers.</summary>
    public static int IdOf(string name)
    {
        if (names.IndexOf(name) is > 0 and var known)
            return known;
        names.Add(name);
        return names.Count - 1;
    }

    public static string NameOf(int id) => names[id];
}
