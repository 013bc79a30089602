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
        var behaviours = collapse.behaviours;
        var blasts = new List<CollapseStarter>();

        // Both lists grow while they are walked.
        for (var i = 0; i < behaviours.Count; i++)
        {
            if (behaviours[i].AttributeType != AttributeType.BangPowerup)
                continue;
            blasts.AddRange(BlastOf(behaviours[i], behaviours));
            ExtendBehavioursList(BangAt(behaviours[i].coordinates), behaviours, blasts);
        }
        for (var i = 0; i < blasts.Count; i++)
            if (!IsTouched(blasts[i].point, behaviours))
                ExtendBehavioursList(blasts[i], behaviours, blasts);

        foreach (var chain in collapse.chains)
            if (chain.Length >= ShortestPowerupChain)
                CreatePowerup(chain, collapse, starters);
    }

    /// <summary>Lets one starter act, notes the answers, and queues the blasts of the power-ups that it sets off.</summary>
    public void ExtendBehavioursList(CollapseStarter starter, List<CollapseBehaviour> behaviours_list, List<CollapseStarter> execute_list)
    {
        foreach (var behaviour in table.Perform(starter.interaction, starter.point))
        {
            if (behaviour is { reaction: ReactionType.Destroy, AttributeType: AttributeType.BangPowerup })
                execute_list.AddRange(BlastOf(behaviour, behaviours_list));
            if (behaviour is { reaction: ReactionType.Destroy, AttributeType: AttributeType.PureColor })
                m_es_score++;
            behaviours_list.Add(behaviour);
        }
    }

    /// <summary>A bang on every cell in the power-up's reach to which nothing has happened yet.</summary>
    IEnumerable<CollapseStarter> BlastOf(CollapseBehaviour powerup, List<CollapseBehaviour> behaviours) =>
        GetBangedPoints(powerup.coordinates, powerup.performed_attribute.PowerupSubtype).Where(point => !IsTouched(point, behaviours)).Select(BangAt);

    static CollapseStarter BangAt(Point point) => new(point, InteractionType.Bang, null, StarterType.Default);

    static bool IsTouched(Point point, List<CollapseBehaviour> behaviours) => behaviours.Exists(behaviour => behaviour.coordinates == point);

    /// <summary>Leaves a power-up on the cell that the player moved or, when the chain has none, on any of its cells.</summary>
    void CreatePowerup(CollapseChain chain, CollapseResult collapse, CollapseStarter[] starters)
    {
        var places = chain.coordinates.FindAll(point => CanTakePowerup(table[point].attribute_group));
        if (places.Count == 0)
            return;

        var place = places[World.Current.Random.Range(0, places.Count)];
        var started = chain.coordinates.FindAll(point => starters.Any(starter => starter.point == point));
        if (started is [var moved, ..] && KeepsPowerup(table[moved].attribute_group))
            place = moved;

        var powerup = new Attribute(AttributeType.BangPowerup, PowerupByChineLength(chain.Length));
        table[place].attribute_group.AddAttribute(powerup);
        collapse.create.Add(new CollapseBehaviour(place, powerup, ReactionType.Create));
    }

    static bool KeepsPowerup(AttributeGroup stack) =>
        stack.Movable && !stack.HasAttribute(AttributeType.MysteryBox) && !stack.HasPowerup || stack.IsEmpty;

    static bool CanTakePowerup(AttributeGroup stack) =>
        stack.Movable && !stack.HasNonSwappableColorAttribute && !stack.HasPowerup || stack.IsEmpty;

    /// <summary>A collapse lasts as long as its slowest explosion.</summary>
    public float ExecutionTime(CollapseResult collapse)
    {
        var time = 0f;
        foreach (var powerup in collapse.Of(AttributeType.BangPowerup).Select(behaviour => behaviour.performed_attribute))
        {
            var view = powerup.data.module.attribute_prefabs[powerup.subtype];
            time = Math.Max(time, view.DestructionTime());
        }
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
        var moves = new List<PossibleChain>();
        foreach (var cell in table.listed_table)
        {
            if (!cell.attribute_group.HasOpenAttribute(AttributeType.BangPowerup) || !cell.attribute_group.Movable)
                continue;
            moves.Add(new PossibleChain(cell.coordinates, true));
            foreach (var direction in ImagineCell.NeighbourOrder)
                if (cell.GetNeigbour(direction) is { attribute_group.Movable: true })
                    moves.Add(new PossibleChain(cell.coordinates, false) { move_direction = Point.FromDirection(direction), tip = "BangPowerup" });
        }
        return moves;
    }
}
