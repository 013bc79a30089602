using System.Collections.Generic;

namespace GameCore;

/// <summary>A move that the player could make.</summary>
public sealed class PossibleChain
{
    /// <summary>The chain that the move makes; for a tap or a power-up, its own place.</summary>
    public List<Point> all_points = [];

    /// <summary>The piece to drag or to tap.</summary>
    public Point to_move;

    /// <summary>Where to drag it; (0, 0) for a tap.</summary>
    public Point move_direction;

    public bool Click;
    public PureGemColors chain_color;

    /// <summary>The kind that reported the move, if it says so.</summary>
    public string tip = "";

    public PossibleChain() { }

    public PossibleChain(PureGemColors chain_color, Point[] default_points)
    {
        this.chain_color = chain_color;
        all_points.AddRange(default_points);
    }

    public PossibleChain(Point powerup_point, bool powerup)
    {
        all_points.Add(powerup_point);
        to_move = powerup_point;
        Click = powerup;
    }

    public int FinalCount => all_points.Count;

    /// <summary>Whether both make their chain of the same points.</summary>
    public bool Similar(PossibleChain to_compare)
    {
        if (FinalCount != to_compare.FinalCount)
            return false;
        foreach (var point in all_points)
            if (!to_compare.all_points.Contains(point))
                return false;
        return true;
    }

    /// <summary>What the player's hand would start.</summary>
    public CollapseStarter[] GetCollapseStarters() => Click
        ? [new CollapseStarter(to_move, InteractionType.Click, null, StarterType.Default)]
        :
        [
            new CollapseStarter(to_move, InteractionType.Move, null, StarterType.Default),
            new CollapseStarter(to_move + move_direction, InteractionType.Move, null, StarterType.Default),
        ];
}
