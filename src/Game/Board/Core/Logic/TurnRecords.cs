using System;
using System.Collections.Generic;

namespace GameCore;

/// <summary>
/// Makes the records that a board hands out, from those that were given back. Who plays many turns gives them back and so
/// makes no garbage; who doesn't simply leaves them to the collector.
/// </summary>
public sealed class TurnRecords
{
    /// <summary>Room for the points of nearly every chain: lists that serve again so don't grow in the midst of play.</summary>
    internal const int ChainCapacity = 16;

    readonly Stack<TurnScenario> scenarios = [];
    readonly Stack<CollapseResult> results = [];
    readonly Stack<CollapseBehaviour> behaviours = [];
    readonly Stack<CollapseChain> chains = [];
    readonly Stack<TransactionGroup> groups = [];
    readonly Stack<Transaction> transactions = [];
    readonly Stack<PossibleChain> moves = [];
    readonly Stack<List<PossibleChain>> moveLists = [];

    /// <summary>Elements for turns to come. One that was on a board is never used again: rules may still know it.</summary>
    readonly Stack<Attribute> elements = [];

    /// <inheritdoc cref="elements"/>
    readonly Stack<Attribute> powerups = [];

    /// <summary>Makes new elements ahead, while nothing falls yet: so the collector has no cause to stop a fall.</summary>
    public void StockUp()
    {
        const int enough = 100, enoughPowerups = 10;
        while (elements.Count < enough)
            elements.Push(new Attribute());
        while (powerups.Count < enoughPowerups)
            powerups.Push(MakePowerup());
    }

    /// <summary>Takes back a turn, but not its result. Nobody may look at it again.</summary>
    public void Recycle(TurnScenario scenario)
    {
        scenario.result = null;
        scenario.starters = null;
        scenario.special_action = SpecialActionType.None;
        scenarios.Push(scenario);
    }

    /// <summary>Takes back all that is in a result, too: no animation may need any of it.</summary>
    public void Recycle(CollapseResult result)
    {
        foreach (var chain in result.chains)
            chains.Push(chain);
        foreach (var group in result.moves)
            Recycle(group);
        foreach (var behaviour in result.behaviours)
            behaviours.Push(behaviour);
        foreach (var behaviour in result.create)
            behaviours.Push(behaviour);
        result.chains.Clear();
        result.moves.Clear();
        result.behaviours.Clear();
        result.create.Clear();
        results.Push(result);
    }

    /// <inheritdoc cref="Recycle(TurnScenario)"/>
    public void Recycle(List<PossibleChain> possible)
    {
        foreach (var move in possible)
            moves.Push(move);
        possible.Clear();
        moveLists.Push(possible);
    }

    internal void Recycle(CollapseChain chain) => chains.Push(chain);

    internal void Recycle(PossibleChain move) => moves.Push(move);

    void Recycle(TransactionGroup group)
    {
        foreach (var transaction in group.transactions)
            transactions.Push(transaction);
        group.transactions.Clear();
        groups.Push(group);
    }

    /// <summary>An element like that one, which surely shares its flags.</summary>
    internal Attribute Element(Attribute like)
    {
        _ = like.Params;
        if (!elements.TryPop(out var element))
            element = new Attribute();
        element.Become(like);
        return element;
    }

    internal Attribute Powerup(BangType strength)
    {
        if (!powerups.TryPop(out var powerup))
            powerup = MakePowerup();
        powerup.PowerupSubtype = strength;
        return powerup;
    }

    static Attribute MakePowerup()
    {
        var powerup = new Attribute(AttributeType.BangPowerup);
        _ = powerup.Params;
        return powerup;
    }

    internal TurnScenario Scenario() => scenarios.TryPop(out var scenario) ? scenario : new TurnScenario();

    internal CollapseResult Result()
    {
        if (!results.TryPop(out var result))
            return new CollapseResult();
        result.collapse_type = CollapseResultType.Simple;
        result.collapseTime = 0;
        return result;
    }

    internal CollapseBehaviour Behaviour(Point coordinates, PerformedAttribute performed) =>
        Behaviour(coordinates, performed.attribute, performed.perform_type);

    internal CollapseBehaviour Behaviour(Point coordinates, Attribute attribute, ReactionType reaction)
    {
        if (!behaviours.TryPop(out var behaviour))
            return new CollapseBehaviour(coordinates, attribute, reaction);
        behaviour.coordinates = coordinates;
        behaviour.performed_attribute = attribute;
        behaviour.reaction = reaction;
        behaviour.tip = "";
        return behaviour;
    }

    internal CollapseChain Chain(ChainType type, PureGemColors color)
    {
        if (!chains.TryPop(out var chain))
            chain = new CollapseChain();
        chain.Restart(type, color);
        return chain;
    }

    internal List<PossibleChain> Moves() => moveLists.TryPop(out var list) ? list : [];

    /// <summary>A move whose chain is still to be filled in.</summary>
    internal PossibleChain Move(PureGemColors color, Point to_move, Point move_direction)
    {
        if (!moves.TryPop(out var move))
            move = new PossibleChain();
        move.all_points.Clear();
        move.chain_color = color;
        move.to_move = to_move;
        move.move_direction = move_direction;
        move.Click = false;
        move.tip = "";
        return move;
    }

    /// <summary>A move of a piece that needs no chain.</summary>
    internal PossibleChain Move(Point piece, Point direction, string tip, bool click = false)
    {
        var move = Move(default(PureGemColors), piece, direction);
        move.all_points.Add(piece);
        move.Click = click;
        move.tip = tip;
        return move;
    }

    internal Transaction Transaction(Point start, Point end, int distance, Transaction.Tag tag)
    {
        if (!transactions.TryPop(out var transaction))
            return new Transaction(start, end, distance, tag);
        transaction.start = start;
        transaction.end = end;
        transaction.distance = distance;
        transaction.tag = tag;
        return transaction;
    }

    /// <summary>A group without moves, that carries copies of the elements.</summary>
    internal TransactionGroup Group(int speed, ReadOnlySpan<Attribute> moved)
    {
        if (!groups.TryPop(out var group))
            group = new TransactionGroup(speed);
        group.Restart(speed, moved);
        return group;
    }
}
