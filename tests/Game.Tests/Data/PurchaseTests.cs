/*
 * Checks what the purchasing data remembers of a player: the spending cohort, the transactions
 * with their outcome, and the moment at which the data is first written. The tests work on the
 * shared Purchases data of the World that the constructor makes, and feed it attempts, successes
 * and failures through a small product record. The clock is stepped by hand to let a cohort run
 * out.
 */
using DataManagement;
using Engine;
using Game.Shop;

namespace Game.Tests.Data;

public class PurchaseTests
{
    readonly SteppedClock clock = new();

    public PurchaseTests() => _ = new World(clock);

    static PurchasingDataManager Purchases => DataManager<PurchasingDataManager>.Data;

    record Product(string Id, string TransactionId = "t") : IStoreProduct;

    [Fact]
    public void A_player_who_pays_moves_up_and_one_who_stops_moves_down()
    {
        Profile.AnaliticsConteiner.IncreaseIAPCount();
        Assert.Equal((1, UserSolvencyCohort.Small), (Purchases.m_PurchasesCount, Purchases.m_RealUserSolvencyCohort));

        // A price of 0.99 lifts the cohort but leaves a last sum of 0.
        Purchases.RegisterSuccessPurchase(new Product("a"), 0.99);
        Assert.Equal((UserSolvencyCohort.Medium, 0), (Purchases.m_RealUserSolvencyCohort, Purchases.m_LastPurchaseSum));
        Purchases.RegisterSuccessPurchase(new Product("a"), 30);
        Assert.Equal(UserSolvencyCohort.Big, Purchases.m_RealUserSolvencyCohort);

        // Eight days to the second are not yet enough for a step down; one minute more is. From
        // Medium, nine further days bring no second step.
        clock.UtcNow += TimeSpan.FromDays(8);
        Assert.False(Purchases.DowngradeUserCohort());
        clock.UtcNow += TimeSpan.FromMinutes(1);
        Assert.True(Purchases.DowngradeUserCohort());
        clock.UtcNow += TimeSpan.FromDays(9);
        Assert.False(Purchases.DowngradeUserCohort());
        Assert.Equal((UserSolvencyCohort.Medium, 3), (Purchases.m_RealUserSolvencyCohort, Purchases.m_PurchasesCount));
    }

    [Fact]
    public void The_stores_answer_belongs_to_the_oldest_attempt()
    {
        USDProductsPriceHandler.GetPrice = id => id == "a" ? (5, "usd") : (7, "EUR");
        Purchases.RegisterPurchaseAttempt(new Product("a"), "first");
        Purchases.RegisterPurchaseAttempt(new Product("a"), "second");
        Purchases.RegisterPurchaseAttempt(new Product("b"), "third");
        Purchases.RegisterSuccessPurchase(new Product("a", "17"), 5);
        Purchases.RegisterSuccessPurchase(new Product("b"), 7);
        Purchases.RegisterSuccessPurchase(new Product("never tried"), 7);
        Purchases.RegisterFailurePurchase(new Product("a"), TransactionProcessingResult.Failure);

        // Transactions stand in the order in which they were answered. The success for "a" went to
        // "first", so the failure is left for "second", and the product without an attempt adds no
        // entry.
        Assert.Equal(["first", "third", "second"], Purchases.m_Transactions.Select(transaction => transaction.m_Comment));
        Assert.Equal(("17", "Failure"), (Purchases.m_Transactions[0].m_TransactionId, Purchases.m_Transactions[2].m_FailureReason));
        // The 7 EUR are left out of the total, yet all three successes count in the average: 5 /
        // 3.
        Assert.Equal((5, 5f / 3), (Purchases.TotalPaymentsUSA(), Purchases.AveragePlayerCheckUSA()));
    }

    [Fact]
    public void The_fund_is_saved_when_it_is_made()
    {
        // Reading either property may create its data, but reading the fund also writes the file.
        _ = Purchases.BaseOfferData;
        Assert.False(DataManager<PurchasingDataManager>.Exists());
        _ = Purchases.Fund;
        Assert.True(DataManager<PurchasingDataManager>.Exists());
    }
}
