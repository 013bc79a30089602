using DataManagement;
using Velmora.TowerOfChampions.Model;

namespace GameCore;

/// <summary>What a level needs to know of the tower.</summary>
public static class TowerFloor
{
    static TowerOfChampionsData Tower => DataManager<EventDataManager>.Data.TryGetEvent(out TowerOfChampionsData tower) ? tower : null;

    /// <summary>The level is a floor of the tower.</summary>
    public static bool IsPlayed => Tower is { IsActive: true };

    /// <summary>From 1.</summary>
    public static int Number => (Tower?.m_CurrentFloorIndex ?? 0) + 1;

    /// <summary>A loss has cost no floor.</summary>
    public static bool IsSafe => !IsPlayed || Tower.floorIndexDelta == 0;
}
