using System;
using System.Collections.Generic;
using System.Linq;
using Game.Foundation;
using GameCore;

namespace DataManagement;

/// <summary>Levels played again while there is no new one.</summary>
[Serializable]
public class VacationEventData : EventData
{
    DateTime m_CooldownEndDate;

    /// <summary>-1 before the first.</summary>
    int m_CurrentCimpilationLevelIndex = -1;

    int[] m_LevelCompilation;
    bool m_InfoIsShown;
    KeptPeriod m_Cooldown;

    public int CurrentCimpilationLevelIndex => m_CurrentCimpilationLevelIndex;

    public bool VacationIsActive() => !LevelManager.Data.CanGetNextLevel();

    public bool InCooldown() => CooldownLeft > TimeSpan.Zero;
    public TimeSpan CooldownLeft => m_Cooldown.TimeLeft(m_CooldownEndDate);
    public void SetCooldownTime(TimeSpan span) => m_CooldownEndDate = m_Cooldown.Begin(span);

    public bool GetInfoIsShown() => m_InfoIsShown;
    public void SetInfoIsShown() => m_InfoIsShown = true;

    public void CompleteCurrentCimpilationLevel() => m_CurrentCimpilationLevelIndex++;
    public float NormalizedProgress(int size) => VacationIsActive() ? (float)m_CurrentCimpilationLevelIndex / size : 0;
    public bool AllLevelsCompleted(int size) => VacationIsActive() && m_CurrentCimpilationLevelIndex >= size;

    /// <summary>Draws that many levels.</summary>
    public void ResetCompilation(IEnumerable<int> availableLevels, int size) =>
        m_LevelCompilation = [.. LinqExtention.Shuffle(availableLevels).Take(size)];

    /// <summary>Draws anew and gives the one whose turn it is.</summary>
    public bool GetCurrentCimpilationLevelIndex(IEnumerable<int> availableLevels, int size, out int levelId)
    {
        ResetCompilation(availableLevels, size);
        var isThere = (uint)m_CurrentCimpilationLevelIndex < m_LevelCompilation.Length;
        levelId = isThere ? m_LevelCompilation[m_CurrentCimpilationLevelIndex] : 0;
        return isThere;
    }

    public void ClearCompilation() => (m_LevelCompilation, m_CurrentCimpilationLevelIndex) = (null, 0);
    public void ClearAll()
    {
        m_CooldownEndDate = default;
        m_CurrentCimpilationLevelIndex = -1;
        m_LevelCompilation = null;
    }
}
