using DataManagement;
using Engine;
using Game.Services;
using GameCore;
using global::Content;
using Meta.Hud;
using Rewards;

namespace Game.Tests.Services;

/// <summary>The four offers in the whole game, with the settings that its own service has.</summary>
public sealed class AdvertOfferTests : IDisposable
{
    readonly HeadlessGame game = new() { Save = PreparedSave.AtLevel(12) };

    static Currency Balance<T>() where T : Currency => Wallet.GetCurrency<T>();

    static int Turns => LevelUIPanel.Instance.level_condition.Turns;

    public void Dispose() => game.Dispose();

    void Watch(Button offer)
    {
        game.Tap(offer);
        game.WaitFor<InterludeView>();
        game.Run(1);
        Assert.Equal(["Close"], game.Buttons().Select(button => button.Name));
        game.WaitUntil(() => game.World.Find<InterludeView>() is null);
    }

    /// <summary>The offer has come where something else was to click.</summary>
    void ClickTooSoon(Button offer)
    {
        game.Run(0.4f);
        game.TapAt(game.World.Camera.WorldToScreen(offer.Transform.Position));
        game.Run(1);
        Assert.Null(game.World.Find<InterludeView>());
    }

    void AwaitLevel()
    {
        game.WaitForScene(2);
        game.Run(7);
    }

    void AwaitRockets()
    {
        AwaitLevel();
        Assert.Equal("BangPowerup_2#2", Profile.Boosters.AdsBooster.ToShortString());
        Assert.NotEmpty(MainController.instance.Imagine.CellsWith(AttributeType.BangPowerup));
    }

    ExtraTurnPanel RunOutOfMoves()
    {
        game.Run(2);
        MainController.instance.LoseTheGame();
        return game.WaitFor<ExtraTurnPanel>();
    }

    [Fact]
    public void A_hard_level_pays_its_crystals_twice()
    {
        game.Save += () => PreparedSave.AtLevel(Enumerable.Range(10, 90).First(level => LevelManager.Load(level).Difficulty == LevelDifficulty.Hard))();
        game.Launch(destination: 2);
        AwaitLevel();
        var before = Balance<Currency.Cristal>().Count;
        MainController.instance.WinTheGame();
        var gift = game.Until(() => game.World.FindAll<RewardGroup>().Find(gift => gift.m_RewardAdsButton is { IsActive: true }), "the offer", limit: 90);
        var offer = gift.m_RewardAdsButton;
        var won = Balance<Currency.Cristal>().Count - before;
        Watch(offer);
        Assert.True(won > 0);
        Assert.Equal(before + 2 * won, DataManager<CurrencyDataManager>.GetData().GetCurrencyCount<Currency.Cristal>());
    }

    [Fact]
    public void On_a_platform_with_all_services_a_win_is_reported_and_followed_by_one_advert_and_one_question()
    {
        using var log = new LogLines();
        var (adverts, reports) = (new ScriptedAdverts(), new ScriptedReports());
        game.Service = world =>
        {
            world.WithService("""{ "live_ops": { "ads_interstitial": { "level_win_show": true } } }""");
            world.Outside.Adverts = adverts;
            world.Outside.EventAnalytics = reports;
            world.Outside.Notifications = new ScriptedNotifications();
        };
        game.Save += () =>
        {
            DataManager<PurchasingDataManager>.Data.PaymentSegmentData.AdsEnabled = true;
            DataManager<PurchasingDataManager>.Save();
        };
        game.Launch(destination: 2).Run(0.5f);
        reports.Answer(null);
        AwaitLevel();
        MainController.instance.WinTheGame();
        var reward = game.WaitFor<RewardController>(limit: 90);
        game.Run(5);
        game.Tap(reward.m_CloseButton);
        game.WaitUntil(() => adverts.Shown is ["interstitial"]);
        game.Run(2);
        Assert.Null(game.World.Find<NotificationPermissionView>());

        adverts.Tell(AdvertEvent.Hidden);
        game.Tap(game.WaitFor<NotificationPermissionView>().m_ApplyButton);
        game.Run(2);
        Assert.Single(adverts.Shown);
        Assert.Equal(
            "gdpr_request first_receive_pid Tutorial FirstLaunch loading push_play Tutorial GoldReach LvlComplete AdWatch pushagreement",
            string.Join(' ', reports.Lines.Where(line => line.Contains('(')).Select(line => line[6..line.IndexOf('(')])));
        Assert.DoesNotContain(log, line => line.Contains(UserProfile.PlayerId) || line.Contains(UserProfile.UserId));
    }

    [Fact]
    public void An_offer_of_more_moves_that_is_taken_leaves_as_it_was()
    {
        game.Launch(destination: 2);
        AwaitLevel();
        var offer = RunOutOfMoves();
        game.Tap(offer.BuyButton);
        Assert.Equal((true, true), (offer.IsLeaving, offer.m_RewardButton.IsActive));
    }

    [Fact]
    public void A_player_without_lives_gets_one()
    {
        game.Save += () =>
        {
            var lives = (Currency.Live)Balance<Currency.Live>();
            lives.SetCount(0);
            lives.SetRecoveryNextLiveDate();
            DataManager<CurrencyDataManager>.Save();
        };
        game.Start();
        game.Tap(game.WaitFor<StartLevelController>().OpenButton);
        var offer = game.WaitFor<ExtraLifeWindow>().m_RewardButton;
        ClickTooSoon(offer);
        Watch(offer);
        Assert.Equal((1, 0), (Balance<Currency.Live>().Count, AdvertisingManager.RewardAdsCountInSession));
    }

    [Fact]
    public void A_level_begins_with_rockets_goes_on_with_more_moves_and_is_tried_again_with_rockets()
    {
        game.Start();
        game.Tap(game.WaitFor<StartLevelController>().OpenButton);
        var start = game.Until(() => game.World.FindAll<StartLevelWindow>().Find(window => window.Window.IsActive), "the start window");
        Assert.Equal("×2", start.m_RewardButtonCount.Content);
        Watch(start.m_RewardButton);
        AwaitRockets();

        var offer = RunOutOfMoves();
        ClickTooSoon(offer.m_RewardButton);
        Watch(offer.m_RewardButton);
        Assert.Equal(5, Turns);
        Assert.False(RunOutOfMoves().m_RewardButton.IsActive);
        game.Tap("Close");

        Watch(game.WaitFor<LosePanel>().ReplayWindow.m_RewardButton);
        game.WaitUntil(() => offer == null, "the next try");
        AwaitRockets();
        Assert.Equal(3, AdvertisingManager.RewardAdsCountInSession);
    }
}
