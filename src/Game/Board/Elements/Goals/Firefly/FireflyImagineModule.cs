using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore.Modules;

/// <summary>A lantern lets one firefly out with every collapse that touches any of its cells, and goes with its last one.</summary>
/// <remarks>The elements of one lantern have its number as their special text; the durability of the last one counts its fireflies.</remarks>
[Serializable]
public sealed class FireflyImagineModule : ImagineModule, IWinConditionModule, ICollapseExtender
{
    public List<WinCondition> win_conditions = [];

    [NonSerialized] public List<Firefly> fireflyList;

    public override AttributeType Type => AttributeType.Firefly;
    public int ExecutionOrder => (int)Type;
    public List<WinCondition> WinConditions => win_conditions;
    public List<WinConditionKey> AwailableConditions => [new(Type, 0) { description = "Рыбки" }];

    public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse) => CountDestroyed(collapse);

    public float ExecutionTime(CollapseResult collapse) => 0;

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        fireflyList = LanternsIn(table);
    }

    List<Firefly> LanternsIn(TableCarcase layout) =>
        [.. layout.CellsWith(Type).GroupBy(cell => cell.attribute_group.GetAttribute(Type).SpecialInt, cell => cell.coordinates).Select(cells => new Firefly(cells.Key, [.. cells]))];

    public override string FindFault(TableCarcase layout) => LanternsIn(layout)
        .Select(lantern => !lantern.IsOblong ? $"The cells of lantern {lantern.Id} at {lantern.Points[0]} make no oblong."
            : layout[lantern.BottomPoint].attribute_group.GetAttribute(Type).durability < 1 ? $"Lantern {lantern.Id} at {lantern.Points[0]} is empty." : null)
        .FirstOrDefault(fault => fault != null);

    public void ExtendCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        var touched = collapse.Of(Type);
        foreach (var lantern in fireflyList.FindAll(lantern => touched.Exists(touch => lantern.Points.Contains(touch.coordinates))))
        {
            var element = table[lantern.BottomPoint].attribute_group.GetAttribute(Type);
            var reaction = --element.durability < 1 ? ReactionType.Destroy : ReactionType.Decrease;
            collapse.behaviours.Add(new CollapseBehaviour(lantern.BottomPoint, element.Copy(), reaction));
            if (reaction == ReactionType.Decrease)
                continue;
            lantern.Points.ForEach(point => table[point].attribute_group.ForcePerformAttribute(Type));
            fireflyList.Remove(lantern);
        }
    }

    /// <param name="Points">Column by column, each from the top.</param>
    public sealed record Firefly(int Id, List<Point> Points)
    {
        public Point BottomPoint => Points[^1];

        /// <summary>x: rows, y: columns.</summary>
        public Point Size => (BottomPoint - Points[0]).Plus(1, 1);

        public bool IsOblong => Points.Count == Size.x * Size.y && Points.TrueForAll(point => point.x >= Points[0].x && point.x <= BottomPoint.x);
    }
}
