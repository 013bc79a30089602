using System;

namespace GameCore;

/// <summary>A kind that comes back to the board when it has gone. Levels store it.</summary>
[Serializable]
public sealed class RespawnRule
{
    public Attribute attribute_to_respawn;

    /// <summary>How many may come in all; 0 or less: any number.</summary>
    public int requed;

    /// <summary>How many should be on the board at a time.</summary>
    public int target_count;

    public float chance;

    /// <summary>The element comes together with the generated content, not in its place.</summary>
    public bool nested;

    [NonSerialized] public int spawned;

    public RespawnRule() { }

    public RespawnRule(Attribute attribute_to_respawn) : this(attribute_to_respawn, 0, 0, 0) { }

    public RespawnRule(Attribute attribute_to_respawn, int requed, int target_count, float chance, bool nested = false)
    {
        this.attribute_to_respawn = attribute_to_respawn;
        this.requed = requed;
        this.target_count = target_count;
        this.chance = chance;
        this.nested = nested;
    }

    public RespawnRule(RespawnRule to_copy)
        : this(to_copy.attribute_to_respawn, to_copy.requed, to_copy.target_count, to_copy.chance, to_copy.nested) =>
        spawned = to_copy.spawned;

    public bool Completed => requed >= 1 && spawned >= requed;

    public Attribute Spawn()
    {
        spawned++;
        return attribute_to_respawn.Fresh();
    }
}
