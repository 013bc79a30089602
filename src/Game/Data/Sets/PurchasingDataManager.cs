using System;
using System.Collections.Generic;
using Engine;
using Game.Delivery;
using Game.Shop;
using Meta.Mail;

namespace DataManagement;

/// <summary>All about money: what was bought, how much the player spends, and what every offer remembers.</summary>
[Serializable]
public class PurchasingDataManager : DataManager<PurchasingDataManager>
{
    const string UsDollar = "USD";

    // Saves hold these fields in this order.
    public UserSolvencyCohort m_RealUserSolvencyCohort;
    public OfferInfo m_OfferJson;

    /// <summary>Of the last purchase, or the last change of the cohort.</summary>
    public DateTime m_LastPurchaseDate;

    public DateTime m_RewardedAdsEnableDate = Now;
    СustomizableFundData m_СustomizableFundData;
    FundData m_FundData;
    StartSaleData m_StartSaleData;
    NoviceOfferData m_NoviceOfferData;
    BaseOfferData m_BaseOfferData;
    RegularOfferData m_RegularOfferData;
    ConversionOfferData m_ConversionOfferData;
    DiamondRunData m_DiamondRunData;
    PurchaseBonusDataCollection m_PurchaseBonusDataCollection;
    PaymentSegmentData m_PaymentSegmentData;
    public int m_PurchasesCount = Profile.AnaliticsConteiner.TotalIAPsCount;

    /// <summary>US dollars since the last change of the cohort.</summary>
    public double m_LastPurchaseSum;

    public int m_LastPurchasedVersion = -1;
    public TimeSpan m_DawngradeDelay = TimeSpan.FromDays(8);
    public DateTime m_WindowDateShowFund;
    public TransactionsHistory m_Transactions = [];
    public MailHistory m_MailHistory = [];

    /// <summary>The dollars above which a player leaves a cohort for the next.</summary>
    public Dictionary<UserSolvencyCohort, double> m_CohortDollarOutValues = new()
    {
        [UserSolvencyCohort.Small] = 0,
        [UserSolvencyCohort.Medium] = 24,
        [UserSolvencyCohort.Big] = 49,
        [UserSolvencyCohort.Super] = double.PositiveInfinity,
    };

    static DateTime Now => World.Current.Time.LocalNow;

    // ---- what offers remember, made when it is first asked for

    /// <summary>Saved at once when it is made.</summary>
    public СustomizableFundData СustomizableFund
    {
        get
        {
            if (m_СustomizableFundData is null)
            {
                m_СustomizableFundData = new СustomizableFundData();
                Save();
            }
            return m_СustomizableFundData;
        }
    }

    /// <summary>Saved at once when it is made.</summary>
    public FundData Fund
    {
        get
        {
            if (CreateFundDataIfNull())
                Save();
            return m_FundData;
        }
    }

    public ref StartSaleData StartSaleData
    {
        get
        {
            m_StartSaleData ??= new StartSaleData();
            return ref m_StartSaleData;
        }
    }

    public NoviceOfferData NoviceOfferData => m_NoviceOfferData ??= new NoviceOfferData();
    public BaseOfferData BaseOfferData => m_BaseOfferData ??= new BaseOfferData();
    public RegularOfferData RegularOfferData => m_RegularOfferData ??= new RegularOfferData();
    public ConversionOfferData ConversionOfferData { get => m_ConversionOfferData ??= new ConversionOfferData(); set => m_ConversionOfferData = value; }
    public DiamondRunData DiamondRunData { get => m_DiamondRunData ??= new DiamondRunData(); set => m_DiamondRunData = value; }
    public PurchaseBonusDataCollection PurchaseBonusDataCollection => m_PurchaseBonusDataCollection ??= new PurchaseBonusDataCollection();
    public PaymentSegmentData PaymentSegmentData => m_PaymentSegmentData ??= new PaymentSegmentData();

    public bool OfferTestingModeEnabled => m_OfferJson is { test_mode: true };

    public bool CreateFundDataIfNull()
    {
        if (m_FundData is not null)
            return false;
        m_FundData = new FundData();
        return true;
    }

    // ---- purchases

    public bool m_UserPuchasedOnce => m_PurchasesCount > 0;
    public bool UserPuchasedOnce() => m_UserPuchasedOnce;

    public void RegisterPurchaseAttempt(IStoreProduct product, string comment) => m_Transactions.RegisterTransaction(product.Id, comment);

    public void RegisterSuccessPurchase(IStoreProduct product, double usdValue)
    {
        m_PurchasesCount++;
        m_LastPurchaseDate = Now;
        m_LastPurchaseSum += usdValue;
        m_Transactions.CompleteCurrentTransaction(product.Id, product.TransactionId, TransactionProcessingResult.Success);
        if (UpgradeUserCohort())
            EngineLog.Info($"User cohort promoted to [{m_RealUserSolvencyCohort}]!");
    }

    public void RegisterFailurePurchase(IStoreProduct product, Enum failureReason) =>
        m_Transactions.CompleteCurrentTransaction(product.Id, product.TransactionId, TransactionProcessingResult.Failure, failureReason);

    /// <summary>Dollars for all that was bought. What has no price in dollars is left out.</summary>
    public float TotalPaymentsUSA()
    {
        var total = 0f;
        foreach (var transaction in m_Transactions)
        {
            if (!transaction.TransactionCompletedSuccessfully())
                continue;
            var (price, code) = USDProductsPriceHandler.GetPrice(transaction.m_ProductId);
            if (string.Equals(code, UsDollar, StringComparison.OrdinalIgnoreCase))
                total += price;
            else
                EngineLog.Error($"Can't add product price to total payments! Product id: {transaction.m_ProductId}; Product currency code: {code}; Required currency code: {UsDollar};");
        }
        return total;
    }

    /// <summary>Over all attempts, failed ones too; no number without any.</summary>
    public float AveragePlayerCheckUSA() => TotalPaymentsUSA() / m_Transactions.Count;

    // ---- the cohort

    public bool UpgradeUserCohort() => m_CohortDollarOutValues[m_RealUserSolvencyCohort] < m_LastPurchaseSum && MoveCohort(1);

    public bool NeedToDowngradeUserCohort() =>
        Now > m_LastPurchaseDate + m_DawngradeDelay && m_RealUserSolvencyCohort is UserSolvencyCohort.Big or UserSolvencyCohort.Super;

    public bool DowngradeUserCohort() => NeedToDowngradeUserCohort() && MoveCohort(-1);

    bool MoveCohort(int step)
    {
        m_RealUserSolvencyCohort += step;
        m_LastPurchaseDate = Now;
        m_LastPurchaseSum = 0;
        return true;
    }

    // ---- the rest

    /// <summary>The coming midnight.</summary>
    public void ResetRewardedAdsEnableDate() => m_RewardedAdsEnableDate = Now.Date.AddDays(1);

    public void RegisterLetter(string id) => m_MailHistory.Add(new LetterData(id));
    public bool LetterIsReceived(string id) => m_MailHistory.Contains(id);

    /// <summary>A read letter counts, too: the service doesn't send it again, so its gift is only where it was read.</summary>
    public override int[] ComparstionValues() => [m_PurchasesCount, m_MailHistory.Count];
}
