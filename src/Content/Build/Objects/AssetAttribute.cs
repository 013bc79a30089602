namespace Content;

/// <summary>Marks a function that makes a template or a record. What it gives ships with the game under this path: "Windows/Lose".</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class AssetAttribute(string path) : Attribute
{
    public string Path => path;
}

/// <summary>Marks a function that gives the root objects of a scene.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class SceneAttribute(int index, string name) : Attribute
{
    public int Index => index;
    public string Name => name;
}
