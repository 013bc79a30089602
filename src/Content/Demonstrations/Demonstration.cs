using Engine;

namespace Content;

/// <summary>Scenes that show what the engine can do: to look at, to play with in the window, and to test with.</summary>
public static class Demonstration
{
    static readonly SortedDictionary<string, Action<World>> all = new()
    {
        ["classic-dialog"] = StoryDemonstration.Classic,
        ["dialogs"] = StoryDemonstration.Dialogs,
        ["guidance"] = StoryDemonstration.Guidance,
        ["interface"] = world => world.Enter("interface", InterfaceDemonstration.Build()),
        ["kit"] = KitDemonstration.Enter,
        ["match-movie"] = StoryDemonstration.MatchMovie,
        ["motion"] = world => world.Enter("motion", MotionDemonstration.Build()),
        ["reward"] = RewardDemonstration.Enter,
        ["sprites"] = world => world.Enter("sprites", SpriteDemonstration.Build()),
        ["touch"] = world => world.Enter("touch", TouchDemonstration.Build()),
        ["widgets"] = WidgetDemonstration.Enter,
    };

    public static IEnumerable<string> Names => all.Keys;

    public static bool Exists(string name) => all.ContainsKey(name);

    public static void Enter(World world, string name) => all[name](world);
}
