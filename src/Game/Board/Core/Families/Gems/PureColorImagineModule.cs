using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore.Modules;

/// <summary>The rules of the colour gems: which match, what a match does around it, which moves there are, and how a stuck board is shuffled.</summary>
/// <remarks>Levels store the fields, by name and in this order, except those marked.</remarks>
[Serializable]
public sealed partial class PureColorImagineModule : ImagineModule,
    ICollapseCauser, ICollapseExtender, ISwapAllower, IWinConditionModule, IGenerationRuleModule, IPossibleMoveCauser
{
    static readonly AttributeType[] colorDependentKinds =
        [AttributeType.FestivalBox, AttributeType.Canary, AttributeType.Vial, AttributeType.Cake];

    public AttributeGenerationRule generation_rule;

    /// <summary>Cells whose gems the level fixes at its start.</summary>
    public List<Point> locked_colors;

    /// <summary>The level's goals of gems; their special is the colour.</summary>
    public List<WinCondition> win_conditions;

    [NonSerialized] List<WinConditionKey> keys;

    /// <summary>The board is being prepared: locked gems stay, and cells that can't be dragged take part.</summary>
    bool hasToExceptSpecial = true;

    [NonSerialized] IGemScore m_EventController;

#pragma warning disable IDE0051, CS0169, CS0414 // Stored levels hold them; the search keeps its places elsewhere.
    ImagineCell dir1_field;
    ImagineCell dir2_field;
#pragma warning restore IDE0051, CS0169, CS0414

    List<Point> swappedList;

    public PureColorImagineModule()
    {
        var colors = Enum.GetValues<PureGemColors>().Where(color => color != PureGemColors.Garden)
            .Select(color => new Attribute(AttributeType.PureColor, color)).ToArray();
        generation_rule = new AttributeGenerationRule(colors);
        generation_rule.curves.Add(new ColorCurve(1, 10, colors.Length));
        locked_colors = [];
        win_conditions = [];
        Init([]);
    }

    public override AttributeType Type => AttributeType.PureColor;
    public int ExecutionOrder => 1;
    public List<WinCondition> WinConditions => win_conditions;
    public List<WinConditionKey> AwailableConditions => keys;
    public AttributeGenerationRule GenerationRule { get => generation_rule; set => generation_rule = value; }

    public override void Init(object[] parametres) =>
        keys = Enum.GetValues<PureGemColors>()
            .Select(color => new WinConditionKey(AttributeType.PureColor, (int)color) { description = color.ToString() }).ToList();

    public override string FindFault(TableCarcase layout)
    {
        foreach (var cell in layout.CellsWith(AttributeType.Spawner))
            for (var spawner = cell.attribute_group.GetAttribute(AttributeType.Spawner).Copy(); ImagineTable.TakeFromQueue(spawner, out var gem);)
                if (gem < 0 || gem >= generation_rule.all_attributes.Count)
                    return $"The spawner at {cell.coordinates} gives gem {gem}, which the level doesn't have.";
        return null;
    }

    /// <summary>Hands over the running event that counts gems of one colour.</summary>
    public void SetEventController(IGemScore controller) => m_EventController = controller;

    /// <summary>Counts a gem that another kind's rule took.</summary>
    public void AddToLeaderboard(CollapseBehaviour purecolorBehaviour)
    {
        if (m_EventController is not { EventIsActive: true } || !CountsForEvent(purecolorBehaviour))
            return;
        m_EventController.UpdateScore(1);
        m_EventController.startPoints = [purecolorBehaviour.coordinates];
    }

    bool CountsForEvent(CollapseBehaviour behaviour) => behaviour.AttributeType == AttributeType.PureColor
        && behaviour.performed_attribute.ColorSubtype == m_EventController.GetEventColor();

    // ---- the collapse

    public void ExtendCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        var chained = collapse.chains.SelectMany(chain => chain.coordinates).ToList();
        foreach (var point in chained)
            collapse.behaviours.AddRange(table.Perform(InteractionType.Collapsed, point));
        foreach (var point in GetSplashedFields(chained))
            collapse.behaviours.AddRange(table.Perform(InteractionType.Splash, point));

        if (m_EventController is { EventIsActive: true })
            ScoreForEvent(collapse, starters);
        if (table.HasModuleOf(colorDependentKinds))
            TouchColorDependentNeighbours(collapse);
    }

    /// <summary>The cells next to the points, without the points themselves.</summary>
    public List<Point> GetSplashedFields(List<Point> chained_coords) => table.FieldsAround(chained_coords);

    void ScoreForEvent(CollapseResult collapse, CollapseStarter[] starters)
    {
        var counted = collapse.behaviours.Where(CountsForEvent).ToArray();
        if (counted.Length == 0)
            return;
        m_EventController.UpdateScore(counted.Length);
        m_EventController.startPoints = starters.Length > 0
            ? Array.ConvertAll(starters, starter => starter.point)
            : Array.ConvertAll(counted, behaviour => behaviour.coordinates);
    }

    /// <summary>Festival boxes, canaries, cakes and vials answer to the colour that matched beside them, or that a rainbow took.</summary>
    void TouchColorDependentNeighbours(CollapseResult collapse)
    {
        List<CollapseChain> chains = collapse.rainbowChain is { } struck ? [.. collapse.chains, struck] : collapse.chains;
        foreach (var point in GetSplashedFields([.. chains.SelectMany(chain => chain.coordinates)]))
        {
            var stack = table[point].attribute_group;
            var isSplashed = CanSplashColorAttribute(chains, point);
            if (stack.HasAttributes(AttributeType.FestivalBox, AttributeType.Canary))
            {
                if (!isSplashed)
                    continue;
                collapse.behaviours.AddRange(table.Perform(InteractionType.Bang, point));
            }
            if (IsOpenFor(stack, AttributeType.Cake, out var cake))
                TouchColored(cake, point, collapse, chains);
            else if (IsOpenFor(stack, AttributeType.Vial, out var vial))
            {
                if (vial.durability > 1)
                    TouchColored(vial, point, collapse, chains);
                else if (isSplashed)
                    collapse.behaviours.Add(new CollapseBehaviour(point, vial, ReactionType.Destroy));
            }
        }
    }

    static bool IsOpenFor(AttributeGroup stack, AttributeType type, out Attribute attribute) =>
        stack.TryGetAttribute(type, out attribute) && !stack.HasBlockedAttribute(type) && !stack.HasHidden();

    /// <summary>The element takes the colour that matched beside it; its own rules, which run later, do the rest.</summary>
    void TouchColored(Attribute attribute, Point point, CollapseResult collapse, List<CollapseChain> chains)
    {
        if (!WhatColorSplashedPoint(chains, point, out var color))
            return;
        attribute.ColorSubtype = color;
        if (color != PureGemColors.Garden)
            collapse.behaviours.Add(new CollapseBehaviour(point, attribute, attribute.durability <= 1 ? ReactionType.Destroy : ReactionType.Decrease));
    }

    /// <summary>Whether a chain of the cell's own colour lies next to it.</summary>
    public bool CanSplashColorAttribute(List<CollapseChain> chains, Point point) => table[point].Neighbours.Any(neighbour =>
        chains.Exists(chain => chain.color == table[point].attribute_group.color && chain.coordinates.Contains(neighbour.coordinates)));

    /// <summary>The colour of the first chain that lies next to the cell.</summary>
    public bool WhatColorSplashedPoint(List<CollapseChain> chains, Point point, out PureGemColors color)
    {
        var touching = table[point].Neighbours
            .Select(neighbour => chains.Find(chain => chain.coordinates.Contains(neighbour.coordinates))).FirstOrDefault(chain => chain != null);
        color = touching?.color ?? default;
        return touching != null;
    }

    // ---- what a collapse amounts to

    public float ExecutionTime(CollapseResult collapse)
    {
        const float shortChainTime = 0.284f, longChainTime = 0.216f, rainbowTime = 0.8f;
        if (!collapse.Touches(AttributeType.PureColor))
            return 0;
        var time = collapse.chains.Exists(chain => chain.Length > 3) ? longChainTime : shortChainTime;
        if (collapse.Touches(AttributeType.Rainbow))
            return time + rainbowTime;
        return time + collapse.behaviours.Where(behaviour => behaviour.AttributeType == AttributeType.BangPowerup)
            .Select(behaviour => BangPowerupImagineModule.AnimTimeByBangType(behaviour.performed_attribute.PowerupSubtype)).DefaultIfEmpty().Max();
    }

    public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse) => collapse.behaviours
        .Where(behaviour => behaviour.AttributeType == AttributeType.PureColor)
        .GroupBy(behaviour => behaviour.performed_attribute.subtype)
        .Where(color => win_conditions.Exists(goal => goal.special == color.Key))
        .Select(color => KeyValuePair.Create(new WinConditionKey(AttributeType.PureColor, color.Key), color.Count())).ToArray();
}

/// <summary>An event that counts the gems of one colour.</summary>
public interface IGemScore
{
    bool EventIsActive { get; }

    /// <summary>Where the next score may rise from.</summary>
    Point[] startPoints { set; }

    PureGemColors GetEventColor();
    void UpdateScore(int value);
}
