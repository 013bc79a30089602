using System.Collections.Generic;

namespace GameCore;

/// <summary>One turn as the board first computes it: what started it, the first collapse, and the board after that.</summary>
public sealed class TurnScenario
{
    public CollapseStarter[] starters;
    public CollapseResult result;

    /// <summary>The booster that was in force; the level session fills it in.</summary>
    public SpecialActionType special_action;

    public string comment = "";

    public TurnScenario(CollapseStarter[] starters)
    {
        this.starters = [.. starters];
        result = new CollapseResult();
    }

    /// <summary>Copies of all stacks right after the collapse, in the order of the cells.</summary>
    public List<AttributeGroup> final_table = [];
}
