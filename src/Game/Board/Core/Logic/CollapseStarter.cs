using System;

namespace GameCore;

/// <summary>What starts a collapse: something done to one cell.</summary>
public struct CollapseStarter
{
    /// <summary>The tags of the boosters.</summary>
    public const string Hammer = "Hammer", Torpedo = "Torpedo", Swap = "Swap", Rake = "Rake";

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
    public readonly bool HasBoosterStarter() => special == RollerModule.RollerKey || HasBoosterStarterExceptRoller();

    public readonly bool HasBoosterStarterExceptRoller() => special is Hammer or Torpedo or Swap;

    /// <summary>Whether they open a move of the player's own. Cascades don't count, nor do boosters but the rake.</summary>
    public static bool IsMove(CollapseStarter[] starters) => starters is { Length: > 0 } && !Array.Exists(starters, starter => starter.HasBoosterStarter());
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
