using System.Collections.Generic;

namespace GameCore;

/// <summary>The board's account of one collapse or one fall step.</summary>
public sealed class CollapseResult
{
    public CollapseResultType collapse_type;
    public List<CollapseChain> chains = [];

    /// <summary>What a rainbow struck of its colour; null when none did. It works on the cells beside it as a match does, but leaves no power-up.</summary>
    public CollapseChain rainbowChain;

    /// <summary>Stays 0: the view times its animations itself.</summary>
    public float collapseTime;

    /// <summary>The falls of a step; in a collapse, the ways of elements that travel as part of it.</summary>
    public List<TransactionGroup> moves = [];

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
        rainbowChain = to_copy.rainbowChain is { } struck ? new CollapseChain(struck) : null;
        moves.AddRange(to_copy.moves.ConvertAll(group => group.Copy()));
        behaviours.AddRange(to_copy.behaviours.ConvertAll(behaviour => behaviour.Copy()));
        create.AddRange(to_copy.create.ConvertAll(behaviour => behaviour.Copy()));
    }

    /// <summary>Whether something happened to an element of the kind.</summary>
    public bool Touches(AttributeType type) => behaviours.Exists(behaviour => behaviour.AttributeType == type);

    /// <summary>All that happened to elements of the kind, in a list of its own.</summary>
    public List<CollapseBehaviour> Of(AttributeType type) => behaviours.FindAll(behaviour => behaviour.AttributeType == type);

    /// <summary>The same for one reaction.</summary>
    public List<CollapseBehaviour> Of(AttributeType type, ReactionType reaction) => Of(type).FindAll(behaviour => behaviour.reaction == reaction);

    /// <summary>How many elements of the kind came into being.</summary>
    public int CountCreated(AttributeType type) => create.FindAll(made => made.AttributeType == type).Count;
}

public enum CollapseResultType
{
    Simple = 0,
    Rebuild = 1,
    TurnEnd = 2,
}
