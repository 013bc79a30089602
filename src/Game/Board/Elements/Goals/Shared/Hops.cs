using System.Collections.Generic;

namespace GameCore;

/// <summary>Birds move from bush to bush with the player's moves.</summary>
static class Hops
{
    public static bool IsVacant(ImagineCell bush) =>
        !bush.attribute_group.HasAttributes(AttributeType.Canary, AttributeType.Duck, AttributeType.Sunflower, AttributeType.Blanket);

    /// <summary>Moves a bird, and tells the collapse.</summary>
    public static void Make(CollapseResult collapse, AttributeType bird, ImagineCell from, ImagineCell to, int distance)
    {
        to.attribute_group.AddAttribute(from.attribute_group.RemoveAttribute(bird));
        collapse.moves.Add(new(1) { groupType = TransactionGroup.BirdHop, transactions = [new(from.coordinates, to.coordinates, distance, Transaction.Tag.Simple)] });
    }

    public static List<TransactionGroup> Of(CollapseResult collapse) => collapse.moves.FindAll(move => move.groupType == TransactionGroup.BirdHop);

    /// <summary>Hands the views of one kind of bird to their new cells; on screen they stay where they are.</summary>
    public static List<(T Bird, RealCell Bush)> MoveViews<T>(CollapseResult collapse, RealTable table) where T : RealAttribute
    {
        var moved = new List<(T, RealCell)>();
        foreach (var hop in Of(collapse))
        {
            var (from, to) = (table[hop.StartPoint], table[hop.EndPoint]);
            if (from.GetAttribute(view => view is T) is not T bird)
                continue;
            // What it still had to show ends at its old place.
            bird.Expect(null);
            from.Release(bird);
            to.AddAttribute(bird, savePosition: true);
            moved.Add((bird, to));
        }
        return moved;
    }
}
