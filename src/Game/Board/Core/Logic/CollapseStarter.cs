using System;

namespace GameCore;

/// <summary>What starts a collapse: something done to one cell.</summary>
public struct CollapseStarter
{
    public Point point;
    public InteractionType interaction;

    /// <summary>The booster's tag, or the empty text.</summary>
    public string special;

    public StarterType starterType;

    public CollapseStarter(Point point, InteractionType interaction, string special, StarterType type)
    {
        this.point = point;
        this.interaction = interaction;
        this.special = special ?? "";
        starterType = type;
    }

    public CollapseStarter(CollapseStarter to_copy) => this = to_copy;

    /// <summary>Knows no rake.</summary>
    public readonly bool HasBoosterStarter() => special == "Roller" || HasBoosterStarterExceptRoller();

    public readonly bool HasBoosterStarterExceptRoller() => special is "Hammer" or "Torpedo" or "Swap";
}

[Flags]
public enum StarterType
{
    Default = 1,
    Hammer = 2,
    Roller = 4,
    Torpedo = 8,
    Swap = 16,
    Rake = 32,
}
