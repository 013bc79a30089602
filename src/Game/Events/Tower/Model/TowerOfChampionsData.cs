using System;
using System.Linq;
using DataManagement;
using Game.Foundation;
using GameCore;

namespace Velmora.TowerOfChampions.Model;

public interface ITowerOfChampionsData
{
    /// <summary>The floor to play, from 0, and so the number of floors climbed. A change counts into <see cref="FloorIndexDelta"/>.</summary>
    int CurrentFloorIndex { get; set; }
    Pack CurrentPack { get; }

    /// <summary>By the device's clock.</summary>
    DateTime EndDate { get; }

    /// <summary>Within the order that the seed gives.</summary>
    int CurrentPackIndex { get; }

    /// <summary>Below 0 while no order has been drawn.</summary>
    int PackRandomSeed { get; }

    /// <summary>The window has not been opened in this round.</summary>
    bool IsFirstView { get; }
    bool IsActive { get; }

    /// <summary>Floors won or lost that the window has yet to show.</summary>
    int FloorIndexDelta { get; }

    /// <summary>Rounds in a row that the player saw, and that ended with no other level left.</summary>
    int EventCount { get; set; }
    RewardInfo RewardInfo { get; }

    /// <summary>All but the count of rounds and the floors yet to show.</summary>
    void Copy(ITowerOfChampionsData other);
    void SetSeed(int seed);
    void SetCurrentPackIndex(int index);
    void StartPack(Pack pack, RewardInfo rewards, DateTime endDate);
    void CompletePack();
    void RegisterShow();
}

/// <summary>The round that runs. It keeps its own floors and prizes, whatever the service says later.</summary>
[Serializable]
public class TowerOfChampionsData : EventData, ITowerOfChampionsData
{
    [NonSerialized] public int floorIndexDelta;
    public bool m_IsFirstView = true;
    public int m_CurrentFloorIndex;
    public int m_EventCount;
    public Pack m_CurrentPack;
    public RewardInfo m_RewardInfo;
    public DateTime m_EndDate;
    public int m_CurrentPackIndex;
    public int m_PackRandomSeed = -1;
    KeptPeriod m_Round;

    /// <summary>At its top the player stands, and prizes wait there, while there is no tower.</summary>
    Pack m_PackAside;

    public int CurrentFloorIndex
    {
        get => m_CurrentFloorIndex;
        set
        {
            floorIndexDelta += value - m_CurrentFloorIndex;
            m_CurrentFloorIndex = value;
        }
    }

    public Pack CurrentPack => m_CurrentPack;
    public DateTime EndDate => m_EndDate;
    public int CurrentPackIndex => m_CurrentPackIndex;
    public int PackRandomSeed => m_PackRandomSeed;
    public bool IsFirstView => m_IsFirstView;
    public bool IsActive => m_CurrentPack is not null;
    public int FloorIndexDelta => floorIndexDelta;
    public int EventCount { get => m_EventCount; set => m_EventCount = value; }
    public RewardInfo RewardInfo => m_RewardInfo;

    /// <summary>Null at the top, and between rounds.</summary>
    public Floor CurrentFloor => m_CurrentPack?.Floors.ElementAtOrDefault(m_CurrentFloorIndex);

    public bool IsAtTop => IsActive && m_CurrentFloorIndex >= m_CurrentPack.Floors.Length;

    public void Copy(ITowerOfChampionsData other)
    {
        m_IsFirstView = other.IsFirstView;
        m_CurrentFloorIndex = other.CurrentFloorIndex;
        m_CurrentPack = other.CurrentPack;
        m_EndDate = other.EndDate;
        m_CurrentPackIndex = other.CurrentPackIndex;
        m_PackRandomSeed = other.PackRandomSeed;
        m_RewardInfo = other.RewardInfo;
    }

    public TimeSpan TimeLeft => m_Round.TimeLeft(m_EndDate);

    /// <inheritdoc cref="KeptPeriod.FollowClock"/>
    public bool FollowClock(TimeSpan longest) => m_Round.FollowClock(m_EndDate, longest);

    /// <summary>Lets the player go on with other levels. <see cref="ReturnToTop"/> leads back to the prizes.</summary>
    public void LeaveTop() => (m_PackAside, m_CurrentPack) = (m_CurrentPack, null);

    /// <summary>False when nothing waits there.</summary>
    public bool ReturnToTop()
    {
        if (m_PackAside is null)
            return false;
        (m_CurrentPack, m_PackAside) = (m_PackAside, null);
        return true;
    }

    public void SetSeed(int seed) => m_PackRandomSeed = seed;
    public void SetCurrentPackIndex(int index) => m_CurrentPackIndex = index;

    public void StartPack(Pack pack, RewardInfo rewards, DateTime endDate)
    {
        m_CurrentPack = pack;
        m_RewardInfo = rewards;
        m_EndDate = endDate;
        m_Round.Begin();
        m_CurrentFloorIndex = 0;
        ClearStatistics();
    }

    public void CompletePack()
    {
        m_CurrentPack = null;
        m_RewardInfo = null;
        m_IsFirstView = true;
        m_CurrentFloorIndex = 0;
        m_CurrentPackIndex++;
        ClearStatistics();
    }

    public void RegisterShow() => (m_IsFirstView, floorIndexDelta) = (false, 0);

    /// <summary>Makes the level of the player's floor the one to play. False when the pack has none.</summary>
    public bool ChooseLevelFrom(LevelData[] levels)
    {
        if (CurrentFloor is not { } floor || levels?.FirstOrDefault(level => level.levelId == floor.Level) is not { } found)
            return false;
        LevelManager.Data.currentLevel = found;
        return true;
    }

    static void ClearStatistics()
    {
        Profile.AnaliticsConteiner.ClearStatistics();
        Profile.SaveUnmarked();
    }
}
