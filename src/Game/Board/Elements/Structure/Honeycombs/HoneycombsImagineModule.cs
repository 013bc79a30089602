using System;
using System.Collections.Generic;

namespace GameCore.Modules;

/// <summary>At every second collapse goo oozes from one of the honeycombs, if that is a move's first and hits no goo.</summary>
[Serializable]
public sealed class HoneycombsImagineModule : ImagineModule, IAfterCollapse
{
    /// <summary>The kinds that keep the goo out of their cell. A clock would count on unseen.</summary>
    static readonly AttributeType[] spared = [AttributeType.Ivy, AttributeType.DeathClock];

    [NonSerialized] int turnsCnt;

    public override AttributeType Type => AttributeType.Honeycombs;
    public int ExecutionOrder => (int)Type;

    public override IEnumerable<AttributeType> Brings(TableCarcase layout) => [AttributeType.Goo];

    public void AfterCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        turnsCnt++;
        if (turnsCnt % 2 == 1 || collapse.CountCreated(AttributeType.Goo) > 0 || !Spreading.IsDue(collapse, starters, AttributeType.Goo))
            return;
        var combs = table.CellsWith(Type).ConvertAll(cell => cell.coordinates);
        if (Spreading.Grow(table, AttributeType.Goo, combs, spared) is not { } goo)
            return;
        var source = Spreading.GetNeighbourPoints(table, [goo.coordinates]).Find(next => combs.Contains(next.Point)).Point;
        goo.tip = $"{HoneycombsModule.TypeKey},{source.x},{source.y}";
        collapse.create.Add(goo);
    }
}
