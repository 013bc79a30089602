using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GameCore.Modules;

/// <summary>The rules of the rainbow: what it does when it is moved, and how power-ups charge the meter that buys new ones.</summary>
/// <remarks>Levels store the fields, by name and in this order, except those marked. Older ones also hold a source of chance, which nobody needs.</remarks>
[Serializable]
public sealed partial class RainbowImagineModule : ImagineModule,
    ICollapseExtender, IAfterCollapse, ISwapAllower, IPossibleMoveCauser, IStepFinisher
{
    public const int FirstLevelWithMeter = 4;

    /// <summary>The meter's fill after each collapse that charged it, before a rainbow took its share; the view empties it.</summary>
    [NonSerialized] public Queue<float> ChargeQueue;

    [NonSerialized] public float Charge;

    /// <summary>The charge that buys a rainbow.</summary>
    public float max_charge = 1;

    /// <summary>What a power-up charges, before its strength counts; only the first is read.</summary>
    public float[] powerup_values = NewPowerupValues();

    bool serrialization_flag = true;

    /// <summary>How often a new rainbow comes next to another, 0 to 1.</summary>
    public float NeighbourSpawnChance = 0.4f;

    /// <summary>Cells where no rainbow may come.</summary>
    public List<Point> blocked_points = [];

    float rainbowTimer;

    public RainbowImagineModule() => Init([]);

    public override AttributeType Type => AttributeType.Rainbow;
    public int ExecutionOrder => -1;
    public int StepExecutionOrder => 10;
    public float timer { get => rainbowTimer; set => rainbowTimer = value; }
    public bool isReady => rainbowTimer <= 0;

    /// <summary>Whether power-ups charge the meter.</summary>
    public static bool RainbowActive => LevelFacts.GameLevel() >= FirstLevelWithMeter && !LevelFacts.IsLevelDone();

    static float[] NewPowerupValues() => [0.154f, 0.23f, 0.384f, 0.46f];

    public override void Init(object[] parametres)
    {
        Charge = 0;
        ChargeQueue = [];
        blocked_points ??= [];
        if (serrialization_flag)
            return;
        max_charge = 1;
        powerup_values = NewPowerupValues();
        serrialization_flag = true;
    }

    public float ExecutionTime(CollapseResult collapse) => 0;

    // ---- the rainbow's own action

    public bool SwapAllowed(ImagineCell cell1, ImagineCell cell2) => RainbowAction.TypeOf(cell1, cell2) != RainbowActionType.None;

    public IReadOnlyList<PossibleChain> GetPossibleMoves()
    {
        var moves = new List<PossibleChain>();
        foreach (var cell in table.listed_table)
        {
            if (!cell.attribute_group.HasOpenAttribute(AttributeType.Rainbow) || !cell.attribute_group.Movable)
                continue;
            foreach (var direction in ImagineCell.NeighbourOrder)
                if (cell.GetNeigbour(direction) is { attribute_group.Movable: true } neighbour && SwapAllowed(cell, neighbour))
                    moves.Add(new PossibleChain(cell.coordinates, false) { move_direction = Point.FromDirection(direction), tip = "Rainbow" });
        }
        return moves;
    }

    public void ExtendCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        if (!TryFindAction(collapse, starters, out var action))
            return;

        Use(action.rainbow_cell, collapse);
        if (action.Type == RainbowActionType.Boom)
        {
            Use(action.other_cell, collapse);
            var banged = table.PerformAction(InteractionType.Bang, table.listed_table.ConvertAll(cell => cell.coordinates));
            foreach (var behaviour in banged)
                behaviour.tip = RainbowModule.RainbowBangKey;
            collapse.behaviours.AddRange(banged);
        }
        else if (action.ToChine != null)
            Chain(action, collapse);
    }

    bool TryFindAction(CollapseResult collapse, CollapseStarter[] starters, out RainbowAction action)
    {
        action = null;
        if (starters.Length is 0 or > 2 || starters.Length == 1 && IsLeftToBooster(starters[0]))
            return false;
        var first = table[starters[0].point];
        var second = starters.Length == 2 ? table[starters[1].point] : null;
        if (second == null && starters[0].starterType != StarterType.Roller && IsCovered(collapse, first.coordinates))
        {
            EngineLog.Info("not todat");
            return false;
        }
        if (RainbowAction.TypeOf(first, second) == RainbowActionType.None)
            return false;
        action = new RainbowAction(first, second, table);
        return true;
    }

    // The rake's starter has no type of its own.
    static bool IsLeftToBooster(CollapseStarter starter) =>
        (starter.starterType & ~(StarterType.Torpedo | StarterType.Rake)) == 0 || starter.special.Contains(CollapseStarter.Rake);

    static bool IsCovered(CollapseResult collapse, Point point) => collapse.behaviours.Exists(behaviour =>
        behaviour.coordinates == point && behaviour.performed_attribute.BlocksInteraction(InteractionType.Bang));

    static void Use(ImagineCell cell, CollapseResult collapse) => collapse.behaviours.Add(
        new CollapseBehaviour(cell.coordinates, cell.attribute_group.ForcePerformAttribute(AttributeType.Rainbow)));

    /// <summary>Collapses everything of one colour, or of one kind without colours.</summary>
    void Chain(RainbowAction action, CollapseResult collapse)
    {
        var sought = action.ToChine;
        if (sought.IsColorable)
            collapse.behaviours.AddRange(table.PerformAction(InteractionType.Collapsed, [action.rainbow_cell.coordinates]));

        bool IsSought(Attribute attribute) => attribute.subtype == sought.subtype && !attribute.Params.hides_child_behaviours;
        var points = table.listed_table
            .FindAll(cell => sought.IsColorable
                ? cell.attribute_group.HasOpenColorAttribute(IsSought)
                : cell.attribute_group.HasOpenAttribute(sought.type, IsSought))
            .ConvertAll(cell => cell.coordinates);
        var chained = table.PerformAction(InteractionType.Collapsed, points);
        var struck = chained.FindAll(behaviour => points.Contains(behaviour.coordinates));
        foreach (var behaviour in struck)
            behaviour.tip += RainbowModule.RainbowChainKey;
        collapse.behaviours.AddRange(chained);
        if (sought.IsColorable)
            collapse.rainbowChain = new CollapseChain
            {
                type = ChainType.Rainbow, color = sought.ColorSubtype, coordinates = [.. struck.Select(behaviour => behaviour.coordinates).Distinct()],
            };
    }

    // ---- the meter

    public float GetBangForce(int bangInd) => powerup_values[0] * LevelFacts.PowerupCoefficients()[bangInd];

    public void AfterCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        if (!RainbowActive)
            return;
        var sum = SumCharge(collapse.behaviours);
        Charge += sum;
        if (sum != 0)
            ChargeQueue.Enqueue(Charge / max_charge);
        BuyRainbows(collapse);
    }

    /// <summary>What is left over stays in the meter, also when a rainbow found no place.</summary>
    void BuyRainbows(CollapseResult collapse)
    {
        for (var due = (int)(Charge / max_charge); due > 0; due--)
            CreateRainbow(collapse);
        Charge %= max_charge;
    }

    /// <summary>Of several power-ups, the first three count for the next strength.</summary>
    float SumCharge(List<CollapseBehaviour> behaviours)
    {
        const int raised = 3;
        int count = 0, first = 0;
        var sum = 0f;
        foreach (var behaviour in behaviours)
        {
            if (behaviour.AttributeType != AttributeType.BangPowerup)
                continue;
            var strength = behaviour.performed_attribute.subtype;
            if (count++ == 0)
                first = strength;
            else
                sum += GetBangForce(count <= raised ? strength + 1 : strength);
        }
        return count == 0 ? 0 : sum + GetBangForce(count > 1 ? first + 1 : first);
    }

    public void ExtendStepEndCollapse(CollapseResult collapse)
    {
        if (isReady)
            BuyRainbows(collapse);
    }
}
