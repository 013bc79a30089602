using System.Collections.Generic;

namespace GameCore;

/// <summary>The board's account of one collapse or one fall step.</summary>
public sealed class CollapseResult
{
    public CollapseResultType collapse_type;
    public List<CollapseChain> chains = [];

    /// <summary>Stays 0: the view times its animations itself.</summary>
    public float collapseTime;

    /// <summary>The falls of a step; in a collapse, the ways of elements that travel as part of it. It has room for those of a whole board.</summary>
    public List<TransactionGroup> moves = new(81);

    /// <summary>Every reaction, in the order in which they happened.</summary>
    public List<CollapseBehaviour> behaviours = [];

    /// <summary>The elements that came into being.</summary>
    public List<CollapseBehaviour> create = [];

    public CollapseResult() { }

    public CollapseResult(CollapseResult to_copy)
    {
        collapse_type = to_copy.collapse_type;
        collapseTime = to_copy.collapseTime;
        chains.AddRange(to_copy.chains.ConvertAll(chain => new CollapseChain(chain)));
        moves.AddRange(to_copy.moves.ConvertAll(group => group.Copy()));
        behaviours.AddRange(to_copy.behaviours.ConvertAll(behaviour => behaviour.Copy()));
        create.AddRange(to_copy.create.ConvertAll(behaviour => behaviour.Copy()));
    }

    /// <summary>Whether something happened to an element of the kind.</summary>
    public bool Touches(AttributeType type)
    {
        foreach (var behaviour in behaviours)
            if (behaviour.AttributeType == type)
                return true;
        return false;
    }

    /// <summary>How many elements of the kind came into being.</summary>
    public int CountCreated(AttributeType type)
    {
        var count = 0;
        foreach (var made in create)
            if (made.AttributeType == type)
                count++;
        return count;
    }
}

public enum CollapseResultType
{
    Simple = 0,
    Rebuild = 1,
    TurnEnd = 2,
}
