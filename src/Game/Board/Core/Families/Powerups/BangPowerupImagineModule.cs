using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GameCore.Modules;

/// <summary>The rules of the power-ups: which chains leave one behind, and what it blows up.</summary>
/// <remarks>Levels store the fields, by name and in this order, except those marked.</remarks>
[Serializable]
public sealed class BangPowerupImagineModule : ImagineModule,
    ICollapseExtender, IPossibleMoveCauser, ISwapAllower, IWinConditionModule
{
    const int ShortestPowerupChain = 4;

    static readonly string[] goalNames = ["Петарда", "Динамит", "Бочка", "TNT"];

    List<WinCondition> win_conditions = [];

    [NonSerialized] List<WinConditionKey> win_cond_keys;

    int m_es_score;
    List<Point> priority_points;

    // Used again by every collapse.
    [NonSerialized] CellSet touched;
    [NonSerialized] List<Point> toBang;
    [NonSerialized] List<Point> places;
    [NonSerialized] List<PossibleChain> moves;

    public BangPowerupImagineModule() => Init([]);

    public override AttributeType Type => AttributeType.BangPowerup;
    public int ExecutionOrder => 0;
    public List<WinCondition> WinConditions => win_conditions;
    public List<WinConditionKey> AwailableConditions => win_cond_keys;

    /// <summary>The gems that blasts destroyed in the last collapse.</summary>
    public int GetESScore => m_es_score;

    /// <summary>Cells that the level prefers for elements which a booster places.</summary>
    public List<Point> Priority_points
    {
        get => priority_points ??= [];
        set => priority_points = value;
    }

    public override void Init(object[] parametres) =>
        win_cond_keys = goalNames.Select((name, strength) => new WinConditionKey(AttributeType.BangPowerup, strength) { description = name }).ToList();

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        touched = new CellSet(table);
        toBang = [];
        places = [];
        moves = [];
    }

    // ---- masks: offsets from the power-up, in the order in which its blast goes round

    static readonly Point[] petardMask = [new(0, 0), new(-1, 0), new(1, 0), new(0, 1), new(0, -1)];

    static readonly Point[] bombMask =
    [
        .. petardMask,
        new(2, 0), new(-2, 0), new(0, 2), new(0, -2), new(1, 1), new(-1, 1), new(1, -1), new(-1, -1),
        new(-1, -2), new(-1, 2), new(-2, 1), new(-2, -1), new(1, -2), new(1, 2), new(2, 1), new(2, -1),
    ];

    static readonly Point[] dynamiteMask =
    [
        .. bombMask,
        new(3, 0), new(-3, 0), new(0, 3), new(0, -3), new(2, 2), new(-2, 2), new(2, -2), new(-2, -2),
        new(-1, -3), new(-1, 3), new(-3, 1), new(-3, -1), new(1, -3), new(1, 3), new(3, 1), new(3, -1),
    ];

    static readonly Point[] nukeMask =
    [
        .. dynamiteMask,
        new(4, 0), new(-4, 0), new(0, 4), new(0, -4), new(-2, -3), new(-2, 3), new(-3, 2), new(-3, -2),
        new(2, -3), new(2, 3), new(3, 2), new(3, -2), new(-1, -4), new(-2, -4), new(-4, -2), new(-4, -1),
        new(-1, 4), new(-2, 4), new(-4, 2), new(-4, 1), new(1, -4), new(2, -4), new(4, -2), new(4, -1),
        new(1, 4), new(2, 4), new(4, 2), new(4, 1),
    ];

    static readonly Point[][] masks = [petardMask, bombMask, dynamiteMask, nukeMask];

    public static IReadOnlyList<Point> PetardMask => petardMask;
    public static IReadOnlyList<Point> BombMask => bombMask;
    public static IReadOnlyList<Point> DynamiteMask => dynamiteMask;
    public static IReadOnlyList<Point> NukeMask => nukeMask;

    public static Point[] GetBangMask(BangType type) =>
        (int)type >= 0 && (int)type < masks.Length ? [.. masks[(int)type]] : null;

    /// <summary>The mask around a point, over the board's edge if need be.</summary>
    public static List<Point> GetBangMask(Point bomb_point, BangType powerup_type) =>
        GetBangMask(powerup_type).Select(offset => bomb_point + offset).ToList();

    /// <summary>Whether a blast of that strength hits the point.</summary>
    public static bool Reaches(Point bomb_point, BangType powerup_type, Point point) =>
        Array.IndexOf(masks[(int)powerup_type], point - bomb_point) >= 0;

    /// <summary>The cells of the board that a blast reaches.</summary>
    public List<Point> GetBangedPoints(Point bomb_point, BangType powerup_type) =>
        GetBangMask(bomb_point, powerup_type).FindAll(table.PointInArray);

    /// <summary>The power-up that a chain of four or more leaves behind.</summary>
    public static BangType PowerupByChineLength(int length) => (BangType)Math.Min(length - ShortestPowerupChain, (int)BangType.Nuke);

    /// <summary>No kind of blast holds up what stands around it.</summary>
    public static float AnimTimeByBangType(BangType bang) => 0;

    // ---- the collapse

    public void ExtendCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        m_es_score = 0;
        toBang.Clear();
        touched.Clear();
        foreach (var behaviour in collapse.behaviours)
            touched.Add(behaviour.coordinates);

        // Both lists grow while they are walked.
        for (var i = 0; i < collapse.behaviours.Count; i++)
        {
            var behaviour = collapse.behaviours[i];
            if (behaviour.AttributeType != AttributeType.BangPowerup)
                continue;
            QueueBlast(behaviour.coordinates, behaviour.performed_attribute.PowerupSubtype);
            Bang(behaviour.coordinates, collapse.behaviours);
        }
        for (var i = 0; i < toBang.Count; i++)
            if (!touched.Contains(toBang[i]))
                Bang(toBang[i], collapse.behaviours);

        foreach (var chain in collapse.chains)
            if (chain.Length >= ShortestPowerupChain)
                CreatePowerup(chain, collapse, starters);
    }

    void QueueBlast(Point center, BangType strength)
    {
        foreach (var offset in masks[(int)strength])
        {
            var point = center + offset;
            if (table.PointInArray(point) && !touched.Contains(point))
                toBang.Add(point);
        }
    }

    void Bang(Point point, List<CollapseBehaviour> behaviours)
    {
        var next = behaviours.Count;
        table.Perform(InteractionType.Bang, point, behaviours);
        for (; next < behaviours.Count; next++)
        {
            var behaviour = behaviours[next];
            if (behaviour.reaction == ReactionType.Destroy && behaviour.AttributeType == AttributeType.BangPowerup)
                QueueBlast(point, behaviour.performed_attribute.PowerupSubtype);
            if (behaviour.reaction == ReactionType.Destroy && behaviour.AttributeType == AttributeType.PureColor)
                m_es_score++;
            touched.Add(point);
        }
    }

    /// <summary>Leaves a power-up on the cell that the player moved or, when the chain has none, on any of its cells.</summary>
    void CreatePowerup(CollapseChain chain, CollapseResult collapse, CollapseStarter[] starters)
    {
        places.Clear();
        foreach (var point in chain.coordinates)
            if (CanTakePowerup(table[point].attribute_group))
                places.Add(point);
        if (places.Count == 0)
            return;

        var place = places[World.Current.Random.Range(0, places.Count)];
        if (TryFindStarted(chain, starters, out var moved) && KeepsPowerup(table[moved].attribute_group))
            place = moved;

        var powerup = table.Records.Powerup(PowerupByChineLength(chain.Length));
        table[place].attribute_group.AddAttribute(powerup);
        collapse.create.Add(table.Records.Behaviour(place, powerup, ReactionType.Create));
    }

    /// <summary>Finds the first cell of the chain that the player's move touched.</summary>
    static bool TryFindStarted(CollapseChain chain, CollapseStarter[] starters, out Point started)
    {
        foreach (var point in chain.coordinates)
            foreach (var starter in starters)
                if (starter.point == point)
                {
                    started = point;
                    return true;
                }
        started = default;
        return false;
    }

    static bool KeepsPowerup(AttributeGroup stack) =>
        stack.Movable && !stack.HasAttribute(AttributeType.MysteryBox) || stack.IsEmpty;

    static bool CanTakePowerup(AttributeGroup stack) =>
        stack.Movable && !stack.HasNonSwappableColorAttribute && !stack.HasPowerup || stack.IsEmpty;

    /// <summary>A collapse lasts as long as its slowest explosion.</summary>
    public float ExecutionTime(CollapseResult collapse)
    {
        var time = 0f;
        foreach (var behaviour in collapse.behaviours)
            if (behaviour.AttributeType == AttributeType.BangPowerup)
                time = Math.Max(time, behaviour.performed_attribute.data.module.attribute_prefabs[behaviour.performed_attribute.subtype].DestructionTime());
        return time;
    }

    public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse)
    {
        var count = collapse.behaviours.Count(behaviour => behaviour.AttributeType == AttributeType.BangPowerup);
        return win_conditions.Count == 0 || count == 0 ? [] : [new(new WinConditionKey(AttributeType.BangPowerup, 1), count)];
    }

    // ---- moves

    public bool SwapAllowed(ImagineCell cell1, ImagineCell cell2) =>
        cell1.attribute_group.HasOpenAttribute(AttributeType.BangPowerup) || cell2.attribute_group.HasOpenAttribute(AttributeType.BangPowerup);

    /// <summary>A tap on each power-up, and its drags onto whatever can be moved.</summary>
    public IReadOnlyList<PossibleChain> GetPossibleMoves()
    {
        moves.Clear();
        foreach (var cell in table.listed_table)
        {
            if (!cell.attribute_group.HasOpenAttribute(AttributeType.BangPowerup) || !cell.attribute_group.Movable)
                continue;
            moves.Add(table.Records.Move(cell.coordinates, default, "", click: true));
            foreach (var direction in ImagineCell.NeighbourOrder)
                if (cell.GetNeigbour(direction) is { attribute_group.Movable: true })
                    moves.Add(table.Records.Move(cell.coordinates, Point.FromDirection(direction), "BangPowerup"));
        }
        return moves;
    }
}
