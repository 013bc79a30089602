using System;
using DataManagement;

namespace Velmora.TowerOfChampions.Model;

/// <summary>What a level asks of the tower, which nothing starts yet.</summary>
[Serializable]
public class TowerOfChampionsData : EventData
{
    [NonSerialized] public int floorIndexDelta;
    public int m_CurrentFloorIndex;

    public bool IsActive { get; set; }
}
