using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GameCore.Modules;

/// <summary>Where a bought rainbow comes.</summary>
partial class RainbowImagineModule
{
    /// <summary>Puts one rainbow in the place of a gem that no goal asks for, or on an empty cell.</summary>
    public void CreateRainbow(CollapseResult collapse)
    {
        var goalColors = LevelFacts.GoalSubtypes(AttributeType.PureColor);
        var places = table.listed_table.FindAll(cell =>
            CanTakeRainbow(cell.attribute_group, goalColors) && !blocked_points.Contains(cell.coordinates));
        if (places.Count == 0)
            return;
        var neighbour = FindPlaceNextToRainbow(places);
        if (LevelFacts.IsRainbowTutorial)
            places.RemoveAll(cell => cell.coordinates.x <= table.size.x / 2); // Counts columns against a row, as levels are made for it.
        if (places.Count == 0)
            return;

        var place = places[World.Current.Random.Range(0, places.Count)];
        if (neighbour != null && GetPercentChance(NeighbourSpawnChance))
            place = neighbour;
        Put(place, collapse);
        LevelFacts.RainbowPlaced();
    }

    static bool CanTakeRainbow(AttributeGroup stack, IReadOnlyList<int> goalColors) => stack.IsFree
        || stack.HasOpenAttribute(AttributeType.PureColor) && !stack.HasBlockedAttribute(AttributeType.PureColor)
            && !stack.HasAttributes(AttributeType.FallerCatcher, AttributeType.EventAttribute, AttributeType.Primer)
            && !goalColors.Contains(stack.GetAttribute(AttributeType.PureColor).subtype);

    /// <summary>Looks at one of the rainbows on the board, chosen by chance.</summary>
    ImagineCell FindPlaceNextToRainbow(List<ImagineCell> places) =>
        table.listed_table.FindAll(cell => cell.attribute_group.HasAttribute(AttributeType.Rainbow)).Random()
            ?.Neighbours.FirstOrDefault(places.Contains);

    static void Put(ImagineCell place, CollapseResult collapse)
    {
        var rainbow = new Attribute(AttributeType.Rainbow);
        var replaced = place.attribute_group.RemoveAtOrder(rainbow.data.order);
        place.attribute_group.AddAttribute(rainbow);
        collapse.create.Add(new CollapseBehaviour(place.coordinates, rainbow.Copy(), ReactionType.Create));
        if (replaced != null)
            collapse.behaviours.Add(new CollapseBehaviour(place.coordinates, replaced.Copy(), ReactionType.Destroy, RainbowModule.RainbowCreateKey));
    }

    /// <summary>True in so many of a hundred cases.</summary>
    public bool GetPercentChance(float chance) => chance * 100 > World.Current.Random.Range(0, 100);
}
