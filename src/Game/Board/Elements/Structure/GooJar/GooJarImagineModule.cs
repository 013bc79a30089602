using System;
using System.Collections.Generic;

namespace GameCore.Modules;

/// <summary>A jar breaks at its first hit, and leaves goo in its cell.</summary>
[Serializable]
public sealed class GooJarImagineModule : ImagineModule, IAfterCollapse, IWinConditionModule
{
    public List<WinCondition> win_conditions = [];

    public override AttributeType Type => AttributeType.GooJar;
    public int ExecutionOrder => (int)Type;
    public List<WinCondition> WinConditions => win_conditions;
    public List<WinConditionKey> AwailableConditions => [new(Type, 0) { description = "Ведро с пеной" }];

    public override IEnumerable<AttributeType> Brings(TableCarcase layout) => [AttributeType.Goo];

    public void AfterCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        foreach (var broken in collapse.Of(Type))
            if (!table[broken.coordinates].attribute_group.HasAttribute(AttributeType.Goo))
                collapse.create.Add(table.Put(broken.coordinates, new Attribute(AttributeType.Goo), GooJarModule.GooJarKey));
    }

    public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse) => CountDestroyed(collapse);
}
