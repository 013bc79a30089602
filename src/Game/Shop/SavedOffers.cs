using System;

// What the player has bought and been offered, as the purchases keep it. Offers that are still to be built have no fields yet.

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
    public bool RewardedEnabled;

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

    DiamondRunPoints m_Points = new();

    public DiamondRunPoints Points => m_Points ??= new DiamondRunPoints();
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
