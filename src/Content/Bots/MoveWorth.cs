using Content.Board;
using GameCore;
using static GameCore.AttributeType;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Levels;

/// <summary>
/// What a move is worth to an attentive player: one who goes for the goals and for what covers them, and makes and combines power-ups,
/// but knows neither what will fall in nor what a blanket hides.
/// </summary>
sealed class MoveWorth
{
    const float AnyGem = 0.5f, WantedGem = 4, Obstacle = 4, Source = 9, Goal = 14;

    /// <summary>For each cell that is emptied: right beside a goal, and for each row further down, where more comes to move.</summary>
    const float Closeness = 1.5f, Depth = 0.06f;

    /// <summary>Of having a power-up, by its strength. Setting one off gives a part of that up.</summary>
    static readonly float[] powerups = [11, 24, 34, 44];

    readonly ImagineTable table;
    readonly Kind[] kinds;
    readonly List<WinCondition> open;

    /// <summary>The kinds of the open goals, and those that bring them.</summary>
    readonly HashSet<AttributeType> wanted, sources;

    readonly List<Point> goalCells;

    public MoveWorth(ImagineTable table, ConditionCalculator goals)
    {
        this.table = table;
        kinds = [.. Kind.All.Where(kind => table.Modules.Any(module => module.Type == kind.Type))];
        open = [.. goals.nodes.Where(goal => !goal.Completed).Select(goal => goal.Condition)];
        wanted = [.. open.Select(goal => goal.type).Except([PureColor, BangPowerup])];
        sources = [.. open.SelectMany(Supply.SourcesOf)];
        goalCells = [.. table.listed_table.Where(cell => Seen(cell.coordinates).Any(element => IsGoal(element) || sources.Contains(element.type))).Select(cell => cell.coordinates)];
    }

    public float Of(PossibleChain move) => OfHits(move) + kinds.Sum(kind => kind.Worth(move, table));

    float OfHits(PossibleChain move)
    {
        var (from, to) = (move.to_move, move.to_move + move.move_direction);
        var (mover, partner) = (table[from].attribute_group, table[to].attribute_group);
        if (mover.HasAttribute(AttributeType.Rainbow) && !partner.HasPowerup)
            return partner.HasAttribute(AttributeType.Rainbow)
                ? table.listed_table.Sum(cell => OfHit(cell.coordinates, Bang))
                : OfMatch([.. table.listed_table.Where(cell => cell.attribute_group.MatchColor(partner.color) && !cell.attribute_group.HasHidden()).Select(cell => cell.coordinates)]);
        if (mover.HasPowerup)
            return OfBlast(from, to);

        var made = move.FinalCount < 4 ? 0 : OfPowerup(Math.Min(move.FinalCount - 4, powerups.Length - 1));
        // The gem that is moved away isn't hit; the one that takes its place is.
        return made + OfMatch(move.all_points, point => point == to ? from : point);
    }

    float OfPowerup(int strength) => powerups[strength] + (IsWanted(BangPowerup, strength) ? 2 * Goal : 0);

    float OfMatch(List<Point> points, Func<Point, Point>? origin = null) =>
        points.Sum(point => OfHit(point, Collapsed, origin?.Invoke(point)) + OfPlace(point)) + table.FieldsAround(points).Sum(point => OfHit(point, Splash));

    /// <summary>A power-up goes off where it is dragged to, and takes along those that it reaches.</summary>
    float OfBlast(Point from, Point to)
    {
        List<(Point Place, int Strength)> blasts = [(to, StrengthAt(from)!.Value)];
        if (to != from && StrengthAt(to) is { } other)
            blasts.Add((from, other));
        var struck = new HashSet<Point> { from, to };
        for (var i = 0; i < blasts.Count; i++)
            foreach (var point in table.BangSModule.GetBangedPoints(blasts[i].Place, (BangType)blasts[i].Strength))
                if (struck.Add(point) && StrengthAt(point) is { } reached)
                    blasts.Add((point, reached));

        // Several at once fill the rainbow's meter faster.
        return struck.Sum(point => OfHit(point, Bang)) + Obstacle * (blasts.Count - 1)
            + blasts.Sum(blast => (IsWanted(BangPowerup, blast.Strength) ? Goal : 0) - powerups[blast.Strength] / 3);
    }

    int? StrengthAt(Point point) => table[point].attribute_group is { Movable: true } stack ? stack.GetAttribute(BangPowerup)?.subtype : null;

    float OfPlace(Point point) => Depth * point.x
        + (goalCells.Count == 0 ? 0 : Closeness / Math.Max(goalCells.Min(goal => Math.Abs(goal.x - point.x) + Math.Abs(goal.y - point.y)), 1));

    /// <param name="point">The cell that is hit.</param>
    /// <param name="hit">By what.</param>
    /// <param name="origin">Where its piece stands before the swap.</param>
    float OfHit(Point point, InteractionType hit, Point? origin = null)
    {
        var stack = origin is { } before && before != point
            ? [.. Seen(before).Where(element => element.Params.floating_attribute), .. Seen(point).Where(element => !element.Params.floating_attribute)]
            : Seen(point);
        var worth = 0f;
        foreach (var element in stack)
        {
            if (element.ReactionOnInteraction(hit) != ReactionType.None && !(hit == Splash && element is { type: AttributeType.Stone, durability: > 1 }))
                worth += Of(element, stack, point);
            if (element.BlocksInteraction(hit))
                break;
        }
        return worth;
    }

    float Of(Attribute element, List<Attribute> stack, Point point) => element switch
    {
        { type: PureColor } => IsWanted(PureColor, element.subtype) ? element.ColorSubtype == PureGemColors.Garden ? Goal : WantedGem : AnyGem,
        { type: BangPowerup } => 0,
        // A compass that is hit from another side only looks as if it had been.
        { type: AttributeType.Compass } => Obstacle,
        { type: AddTurns } => Goal,
        _ when IsGoal(element) || stack.Exists(IsGoal) => Goal,
        _ when sources.Contains(element.type) => Source,
        _ => goalCells.Exists(goal => goal.y == point.y) ? 1.5f * Obstacle : Obstacle,
    };

    List<Attribute> Seen(Point point) => table[point].attribute_group is var stack && stack.HasHidden() ? [stack.GetAttribute(AttributeType.Blanket)] : stack.attributes;

    bool IsGoal(Attribute element) => wanted.Contains(element.type) && element is not { type: AttributeType.Block, GroundSubtype: not GroundPrize.Gold };

    bool IsWanted(AttributeType type, int special) => open.Exists(goal => goal.type == type && goal.special == special);
}
