namespace Engine;

/// <summary>The named layers of the world, from back to front. The first is the one that everything is on at first.</summary>
public readonly record struct SortingLayer(int Id)
{
    static readonly List<string> names = ["Default", "Back", "GameAttributes", "UI", "OverlayUI"];

    public string Name => names[Id];

    public static IReadOnlyList<string> Names => names;

    public static SortingLayer Named(string name) =>
        names.IndexOf(name) is >= 0 and var id ? new(id) : throw new ArgumentException($"There is no sorting layer \"{name}\"");

    public static implicit operator SortingLayer(string name) => Named(name);

    public override string ToString() => Name;
}
