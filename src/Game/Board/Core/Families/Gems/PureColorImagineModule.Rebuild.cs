using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GameCore.Modules;

/// <summary>The gems of the first board, and the shuffle of one without moves.</summary>
partial class PureColorImagineModule
{
    const int MostPassesToBreakChains = 9;
    const int MostAttemptsToMakeMove = 20;

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        hasToExceptSpecial = true;
        generation_rule.Init();
        Randomize();
        Rebuild();
    }

    /// <summary>Gives every gem that the level doesn't fix a new colour.</summary>
    public void Randomize()
    {
        foreach (var cell in table.listed_table)
            if (cell.attribute_group.HasAttribute(AttributeType.PureColor) && !locked_colors.Contains(cell.coordinates))
                cell.attribute_group.InsertAttributes(generation_rule.GetAttribute());
    }

    /// <summary>Shuffles the gems so that there is a move and no ready match.</summary>
    /// <returns>All floating elements of the shuffled cells, destroyed as they were and created as they are.</returns>
    public CollapseResult Rebuild()
    {
        var result = new CollapseResult { collapse_type = CollapseResultType.Rebuild };
        table.LooksAtAll = true;
        swappedList = [];
        var cells = Shuffled(cell => cell.attribute_group.HasOpenAttribute(AttributeType.PureColor));
        ListFloating(cells, ReactionType.Destroy, result.behaviours);

        if (!CheckIfThereAttributes())
            SwapOther();
        SwapForUchain();
        var attempts = hasToExceptSpecial ? 1 : MostAttemptsToMakeMove;
        // Whatever breaks a match may also take the move away again.
        while (attempts-- > 0 && GetPossibleMoves().Count == 0 && SwapForCreatePossibleChain())
            SwapForUchain();

        ListFloating(cells, ReactionType.Create, result.create);
        hasToExceptSpecial = table.LooksAtAll = false;
        return result;
    }

    static void ListFloating(List<ImagineCell> cells, ReactionType reaction, List<CollapseBehaviour> behaviours)
    {
        foreach (var cell in cells)
            foreach (var attribute in cell.attribute_group.attributes)
                if (attribute.data.floating_attribute)
                    behaviours.Add(new CollapseBehaviour(cell.coordinates, attribute.Copy(), reaction));
    }

    /// <summary>The cells whose gems may change places now.</summary>
    List<ImagineCell> Shuffled(Predicate<ImagineCell> request) => table.listed_table.FindAll(cell => request(cell)
        && !cell.attribute_group.HasNonSwappableColorAttribute
        && (hasToExceptSpecial ? !locked_colors.Contains(cell.coordinates) : cell.attribute_group.Movable));

    List<ImagineCell> ShuffledGems() => Shuffled(cell => cell.attribute_group.HasOpenColor);

    /// <summary>When no colour has three gems, gives one as many, and shuffles.</summary>
    /// <returns>False when there was nothing to do.</returns>
    public bool CheckIfThereAttributes()
    {
        if (hasToExceptSpecial)
            return false;

        var cells = ShuffledGems();
        var gemsOfCells = cells.SelectMany(cell => cell.attribute_group.attributes)
            .Where(attribute => attribute.type == AttributeType.PureColor).ToArray();
        if (gemsOfCells.GroupBy(gem => gem.subtype).Any(color => color.Count() >= 3))
            return false;

        var target = gemsOfCells.Length > 0 ? gemsOfCells[0].subtype : (int)PureGemColors.Red;
        foreach (var gem in gemsOfCells.Where(gem => gem.subtype != target).Take(3 - gemsOfCells.Count(gem => gem.subtype == target)).ToArray())
            gem.subtype = target;
        ExchangeAtRandom(cells);
        return true;
    }

    public void SwapOther() => ExchangeAtRandom(ShuffledGems());

    static void ExchangeAtRandom(List<ImagineCell> cells)
    {
        for (var i = 0; i < cells.Count && cells.Count > 1; i++)
        {
            var other = World.Current.Random.Range(0, cells.Count - 1);
            TableCarcase.SwapColorAttributes(cells[other < i ? other : other + 1], cells[i]);
        }
    }

    // ---- making a move possible

    /// <summary>Brings gems together so that one drag completes a line.</summary>
    public bool SwapForCreatePossibleChain()
    {
        var colors = ShuffledGems().GroupBy(cell => cell.attribute_group.color).Where(color => color.Count() > 2)
            .Select(color => (color.Key, Cells: color.ToList())).ToList();
        if (colors.Count == 0)
        {
            EngineLog.Info("Мало элементов");
            return false;
        }

        var places = new List<(PossibleChain Place, List<ImagineCell> Cells)>();
        foreach (var (color, cells) in colors)
        {
            if (FindThreeCellsForPossibleChain(color, cells, out var place))
                places.Add((place, cells));
            if (places.Count == 2)
                break;
        }
        if (places.Count == 0)
        {
            EngineLog.Info("Мало места");
            return false;
        }

        foreach (var (place, cells) in places)
        {
            var donors = cells.FindAll(cell => !place.all_points.Contains(cell.coordinates));
            foreach (var point in place.all_points.Skip(1))
            {
                var giver = AuxSwapForCreatePossibleChain(donors, table[point], place.chain_color);
                if (giver != table[point])
                    swappedList.Add(giver.coordinates);
            }
        }
        return true;
    }

    /// <summary>Finds a gem, a cell beside it, and one from which a third gem can be dragged into their line.</summary>
    public bool FindThreeCellsForPossibleChain(PureGemColors color, List<ImagineCell> cells_of_color, out PossibleChain result)
    {
        result = null;
        foreach (var first in LinqExtention.Shuffle(cells_of_color))
            foreach (var second in first.Neighbours.Where(CanTakeGem))
            {
                var end = second.coordinates + (second.coordinates - first.coordinates);
                if (!table.PointInArray(end) || !table[end].attribute_group.Movable)
                    continue;
                var third = table[end].Neighbours.FirstOrDefault(cell => cell != second && CanTakeGem(cell));
                if (third == null)
                    continue;
                result = new PossibleChain(color, [first.coordinates, second.coordinates, third.coordinates]) { to_move = end };
                return true;
            }
        return false;
    }

    static bool CanTakeGem(ImagineCell cell) =>
        cell.attribute_group is { Movable: true, HasOpenColor: true, HasNonSwappableColorAttribute: false };

    /// <summary>Gives a cell the colour: by an exchange that makes no match or, failing that, by dyeing its gem.</summary>
    /// <returns>The cell that gave its gem, or the cell itself.</returns>
    public ImagineCell AuxSwapForCreatePossibleChain(List<ImagineCell> match_colored_col, ImagineCell cell_to_swap, PureGemColors color)
    {
        if (cell_to_swap.attribute_group.color == color)
            return cell_to_swap;
        foreach (var giver in match_colored_col)
            if (giver.attribute_group.color == color && TryExchange(cell_to_swap, giver))
                return giver;
        cell_to_swap.attribute_group.color = color;
        return cell_to_swap;
    }

    /// <summary>Exchanges the gems unless that leaves a match at either cell.</summary>
    bool TryExchange(ImagineCell first, ImagineCell second)
    {
        TableCarcase.SwapColorAttributes(first, second);
        if (!HasAnyChain(first.coordinates) && !HasAnyChain(second.coordinates))
            return true;
        TableCarcase.SwapColorAttributes(first, second);
        return false;
    }

    // ---- breaking matches

    /// <summary>Exchanges gems until no match is ready, as far as that goes.</summary>
    public bool SwapForUchain()
    {
        var cells = ShuffledGems();
        for (var pass = 0; pass < MostPassesToBreakChains; pass++)
        {
            foreach (var cell in cells)
                if (HasAnyChain(cell.coordinates))
                    BreakChain(cell, cells);
            if (!HasChains())
                return true;
        }
        EngineLog.Info("A match is left");
        return true;
    }

    void BreakChain(ImagineCell cell, List<ImagineCell> cells)
    {
        var others = cells.FindAll(other => other.attribute_group.color != cell.attribute_group.color);
        for (var i = others.Count - 1; i >= 0; i--)
            if (TryExchange(cell, others[i]))
                return;
    }
}
