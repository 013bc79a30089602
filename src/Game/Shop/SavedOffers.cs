using System;
using System.Collections.Generic;

// What the player has bought and been offered, as the purchases keep it. Offers that this game never makes have no fields.

/// <summary>How much a player spends.</summary>
public enum UserSolvencyCohort { Small = 0, Medium = 1, Big = 2, Super = 3 }

[Serializable] public class СustomizableFundData;
[Serializable] public class FundData;
[Serializable] public class StartSaleData;
[Serializable] public class NoviceOfferData;
[Serializable] public class BaseOfferData;
[Serializable] public class RegularOfferData;
[Serializable] public class ConversionOfferData;
[Serializable] public class PurchaseBonusDataCollection;

/// <summary>The group by which adverts and sales are chosen; 0 for a player who never paid.</summary>
[Serializable]
public class PaymentSegmentData
{
    public int CurrentSegment;
    public bool AdsEnabled;
    public DateTime AdsEnableTime;
    public bool RewardedEnabled = true;

    public string GetUserParameterValue() => $"segment: {CurrentSegment}; ads_enabled: {AdsEnabled}";
}

/// <summary>The player's progress in the pass.</summary>
[Serializable]
public class DiamondRunData
{
    public bool m_IsActive;
    public bool m_IsFirstStart = true;
    public bool m_IsPurchased;
    public int m_Stage;
    public EventInfo m_CurrentEvent;

    DiamondRunPoints m_Points = new();
    List<int> m_CollectedFree = [], m_CollectedPaid = [];

    public DiamondRunPoints Points => m_Points ??= new DiamondRunPoints();
    public bool InProgress => m_IsActive && m_CurrentEvent is { } running && TimeHelper.Now.InRange(running.start, running.end);

    public bool IsRewardCollected(RewardType type, int number) => Collected(type).Contains(number);

    /// <summary>Passes over a stage that the pass doesn't have. Whoever calls saves.</summary>
    public void RegisterCollectReward(RewardType type, int number)
    {
        if (number >= 0 && number < m_CurrentEvent?.rewards.Count && !IsRewardCollected(type, number))
            Collected(type).Add(number);
    }

    List<int> Collected(RewardType type) => type == RewardType.Free ? m_CollectedFree ??= [] : m_CollectedPaid ??= [];

    public enum RewardType { Free = 0, Paid = 1 }

    /// <summary>One run of the pass.</summary>
    [Serializable]
    public class EventInfo
    {
        public DateTime start, end;
        public List<StageInfo> rewards = [];
    }

    [Serializable]
    public class StageInfo
    {
        /// <summary>Counts by the keys of their rewards.</summary>
        public Dictionary<string, int> free_reward = [];
    }
}

/// <summary>Points that lead through the stages of the pass.</summary>
[Serializable]
public class DiamondRunPoints : Currency
{
    int m_LastEarnedPoints;

    public int LastEarnedPoints => m_LastEarnedPoints;

    public override void Earn(int amount, CurrencyEarnArgs args, bool sendCallback)
    {
        base.Earn(amount, args, sendCallback);
        m_LastEarnedPoints = amount;
    }
}
