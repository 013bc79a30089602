using System;
using System.Linq;
using Engine;

namespace GameCore.Modules;

/// <summary>The coins of a room's event ride on gems, and come back with them while there are too few. The event brings these rules, not the level.</summary>
[Serializable]
public sealed class EventAttributeImagineModule : ImagineModule, IRespawnRuleModule
{
    public override AttributeType Type => AttributeType.EventAttribute;
    public int ExecutionOrder => (int)Type;
    public RespawnRule RespawnRule { get; set; }

    /// <param name="count">So many are kept on the board.</param>
    /// <param name="chance">That a gem which could bring one does not.</param>
    public void InitEvent(int count, float chance) => RespawnRule = new(new Attribute(Type), 1000, count, chance, nested: true);

    public bool SpawnRequest(ref Attribute[] spawned)
    {
        var comes = table.CellsWith(Type).Count() < RespawnRule.target_count && World.Current.Random.Value > RespawnRule.chance;
        spawned = comes ? [RespawnRule.Spawn()] : [];
        return comes;
    }
}
