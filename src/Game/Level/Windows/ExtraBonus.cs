using Engine;

namespace GameCore;

/// <summary>What the player can get when the moves have run out.</summary>
public sealed class ExtraBonus : Record
{
    /// <summary>Crystals.</summary>
    public int Cost;

    /// <summary>Uses of the hammer.</summary>
    public int VacuumCleaner;

    public int turns;

    /// <summary>Elements for the board.</summary>
    public Attribute[] attributes = [];
}

/// <summary>A view module whose elements count moves of their own, as death clocks do.</summary>
public interface IWoundByBoughtTurns
{
    void AddBoughtTurns(int turns, RealTable table);
}
