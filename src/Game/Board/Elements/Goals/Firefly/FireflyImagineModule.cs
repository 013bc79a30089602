using System;
using System.Collections.Generic;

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

    List<Firefly> LanternsIn(TableCarcase layout) => Footprint.Find<Firefly>(layout, Type, element => element.SpecialInt);

    public override string FindFault(TableCarcase layout) => LanternsIn(layout).Find(lantern => lantern.ElementOn(layout, Type).durability < 1) is { } empty
        ? $"Lantern {empty.Id} at {empty.Points[0]} is empty."
        : Footprint.FindFault(LanternsIn(layout), Type, _ => true, "an oblong");

    public void ExtendCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        var touches = collapse.Of(Type);
        foreach (var lantern in fireflyList.FindAll(lantern => lantern.IsTouchedBy(touches)))
        {
            if (lantern.Wear(table, Type, collapse))
                continue;
            lantern.RemoveFrom(table, Type);
            fireflyList.Remove(lantern);
        }
    }

    public sealed class Firefly : Footprint
    {
        /// <summary>The lowest cell of its right column.</summary>
        public Point BottomPoint => Points[^1];

        public override Point Anchor => BottomPoint;
    }
}
