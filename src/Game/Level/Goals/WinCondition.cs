using System;

namespace GameCore;

/// <summary>A goal: so many of a kind. Levels store it.</summary>
[Serializable]
public struct WinCondition
{
    public AttributeType type;
    public int count;

    /// <summary>The colour or subtype that counts; 0 when the kind has none.</summary>
    public int special;

    public WinCondition(AttributeType type, int count = 0, int special = 0)
    {
        this.type = type;
        this.count = count;
        this.special = special;
    }

    public WinCondition(WinConditionKey key, int count = 0) : this(key.type, count, key.special) { }

    public readonly WinConditionKey Key => new(type, special);
}

/// <summary>What a goal is about. <c>==</c> leaves the description out.</summary>
[Serializable]
public struct WinConditionKey : IEquatable<WinConditionKey>
{
    public AttributeType type;
    public string description;
    public int special;

    public WinConditionKey(AttributeType type, int special)
    {
        this.type = type;
        this.special = special;
        description = "";
    }

    public static bool operator ==(WinConditionKey first, WinConditionKey second) =>
        first.type == second.type && first.special == second.special;

    public static bool operator !=(WinConditionKey first, WinConditionKey second) => !(first == second);

    public readonly bool Equals(WinConditionKey other) => this == other && description == other.description;
    public override readonly bool Equals(object obj) => obj is WinConditionKey other && Equals(other);
    public override readonly int GetHashCode() => HashCode.Combine(type, description, special);
}
