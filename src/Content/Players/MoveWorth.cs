/*
 * Scores a possible move by adding up the cells it hits, with more for what an uncompleted goal
 * asks, and what each Kind in play adds. OfHits takes a rainbow, a bomb or a plain chain
 * differently; OfCell and OfObstacles price single cells for it.
 */
using Content.Board;
using GameCore;

namespace Content.Levels;

/// <summary>What a move is worth to a player who looks for what the goals ask, but not ahead.</summary>
sealed class MoveWorth(ImagineTable table, ConditionCalculator goals)
{
    const int Wanted = 4, Other = 1, Powerup = 6, WantedObstacle = 12, Obstacle = 3;

    static readonly AttributeType[] plain = [AttributeType.PureColor, AttributeType.BangPowerup, AttributeType.Rainbow];

    /// <summary>
    /// Chosen once at construction, so the table needs its modules by then.
    /// </summary>
    readonly Kind[] kinds = [.. Kind.All.Where(kind => table.Modules.Any(module => module.Type == kind.Type))];

    public int Of(PossibleChain move) => OfHits(move) + kinds.Sum(kind => kind.Worth(move, table));

    int OfHits(PossibleChain move)
    {
        var stack = table[move.to_move].attribute_group;
        if (stack.HasAttribute(AttributeType.Rainbow))
        {
            // The partner is the neighbour in the direction of the move, and every listed cell
            // that matches its colour counts.
            var partner = table[move.to_move + move.move_direction].attribute_group;
            return table.listed_table.Where(cell => cell.attribute_group.MatchColor(partner.color)).Sum(cell => OfCell(cell.coordinates, InteractionType.Collapsed));
        }
        if (stack.GetAttribute(AttributeType.BangPowerup) is { } bomb)
            return table.BangSModule.GetBangedPoints(move.to_move, bomb.PowerupSubtype).Sum(point => OfCell(point, InteractionType.Bang));
        // A chain of 5 in a wanted colour gives 5 * 4 + 2 * 6 = 32, one of 3 in another colour 3 *
        // 1 + 0 = 3, both before obstacles.
        return move.FinalCount * (IsWanted(AttributeType.PureColor, (int)move.chain_color) ? Wanted : Other) + (move.FinalCount - 3) * Powerup
            + move.all_points.Sum(point => OfObstacles(point, InteractionType.Collapsed))
            + table.FieldsAround(move.all_points).Sum(point => OfObstacles(point, InteractionType.Splash));
    }

    int OfCell(Point point, InteractionType hit) =>
        (table[point].attribute_group.attributes.Exists(element => IsWanted(element.type, element.subtype)) ? Wanted : Other) + OfObstacles(point, hit);

    /// <summary>
    /// Goals are matched by type alone here, while IsWanted compares the subtype too. Each obstacle
    /// that reacts to the hit counts.
    /// </summary>
    int OfObstacles(Point point, InteractionType hit) => table[point].attribute_group.attributes
        .Where(element => !plain.Contains(element.type) && element.ReactionOnInteraction(hit) != ReactionType.None)
        .Sum(element => goals.nodes.Exists(goal => !goal.Completed && goal.Condition.type == element.type) ? WantedObstacle : Obstacle);

    bool IsWanted(AttributeType type, int special) =>
        goals.nodes.Exists(goal => !goal.Completed && goal.Condition.Key == new WinConditionKey(type, special));
}
