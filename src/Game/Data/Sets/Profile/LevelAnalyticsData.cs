/*
 * Collects the numbers of one attempt and, by booster index, what was bought and used. As a struct
 * it is copied on assignment, but a copy shares the three arrays until Set replaces one with a
 * longer one; number fields changed in a copy have to be stored back. In a default value the
 * arrays are null, which the readers and setters accept.
 */
using System;
using static Repository;

/// <summary>What happened in one attempt at a level.</summary>
[Serializable]
public struct LevelAnalyticsData
{
    public AnaliticsLocalConteiner.LevelType LevelType;
    public int RemainingTurn;
    public int CoinReward;

    /// <summary>In seconds.</summary>
    public int SessionTime;

    public int ShuffleCount;
    public int ExtraTurnBuy;
    public int RainbowUsed;

    // By booster.
    bool[] m_BoosterBought;
    bool[] m_BoosterUsed;
    int[] m_BoosterUsedCount;

    BoostersInfo.RewardAdsBooster _rewardAdsBooster;

    public LevelAnalyticsData(AnaliticsLocalConteiner.LevelType levelType)
    {
        LevelType = levelType;
        var count = Profile.Boosters.Length;
        m_BoosterBought = new bool[count];
        m_BoosterUsed = new bool[count];
        m_BoosterUsedCount = new int[count];
    }

    public readonly bool IsBoosterBought(int i) => ValueAt(m_BoosterBought, i);
    public readonly bool IsBoosterUsed(int i) => ValueAt(m_BoosterUsed, i);
    public readonly int GetUsedBoostersCount(int i) => ValueAt(m_BoosterUsedCount, i);
    public readonly string GetAdsRewardAnalytics() => _rewardAdsBooster.ToShortString();

    public void SetBoosterBought(int i) => Set(ref m_BoosterBought, i);

    public void SetBoosterUsed(int i)
    {
        Set(ref m_BoosterUsed, i);
        if (i < m_BoosterUsedCount?.Length)
            m_BoosterUsedCount[i]++;
    }

    public void SetAdsRewardUsed(BoostersInfo.RewardAdsBooster rewardAdsBooster) => _rewardAdsBooster = rewardAdsBooster.Copy();

    /// <summary>
    /// The cast turns -1 into 4294967295, so one comparison refuses negative indexes as well as too
    /// large ones; those give false or 0.
    /// </summary>
    static T ValueAt<T>(T[] values, int i) => values is not null && (uint)i < values.Length ? values[i] : default;

    static void Set(ref bool[] flags, int i)
    {
        // Resize makes an array even from null and keeps the old flags: with length 3 and index 5
        // it grows to 6. The parameter is a ref because the array is replaced.
        if (i >= (flags?.Length ?? 0))
            Array.Resize(ref flags, i + 1);
        flags[i] = true;
    }
}

/// <summary>How older versions counted an attempt.</summary>
[Serializable]
public class LevelAnalitics
{
    public AnaliticsLocalConteiner.LevelType LevelType;
    public int RemainingTurn, CoinReward, SessionTime, ShuffleCount, ExtraTurnBuy, RainbowUsed;
    public bool HummerBought, B1Bought, B2Bought, B3Bought;
    public bool HummerUsed, B1Used, B2Used, B3Used;
}
