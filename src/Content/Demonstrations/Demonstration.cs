using Engine;

namespace Content;

/// <summary>Scenes that show what the engine can do: to look at, to play with in the window, and to test with.</summary>
public static class Demonstration
{
    static readonly SortedDictionary<string, Func<SceneObject>> all = new()
    {
        ["interface"] = InterfaceDemonstration.Build,
        ["motion"] = MotionDemonstration.Build,
        ["sprites"] = SpriteDemonstration.Build,
        ["touch"] = TouchDemonstration.Build,
    };

    public static IEnumerable<string> Names => all.Keys;

    public static bool Exists(string name) => all.ContainsKey(name);

    public static void Enter(World world, string name) => world.Enter(name, all[name]());
}
