using DataManagement;
using Engine;
using Game.Delivery;
using Game.Services;
using Game.Ui;
using static Engine.AdvertEvent;

namespace Game.Tests.Services;

public class AdvertTests : PlatformTest
{
    readonly ScriptedAdverts adverts = new();
    int rewards;

    static PaymentSegmentData Segment => DataManager<PurchasingDataManager>.Data.PaymentSegmentData;

    void Ask() => AdvertisingManager.ShowRewarded(stage.Windows, "no_hp", "hp_1", () => rewards++);

    /// <param name="games">W for each level won, L for each one lost, ! for an advert shown.</param>
    [Theory]
    [InlineData(true, 11, 100, 0, "WW")]
    [InlineData(true, 11, 100, 0, "LLWL")]
    [InlineData(true, 11, 100, 0, "WLLL!W")]
    [InlineData(false, 11, 100, 0, "")]
    [InlineData(false, 11, 100, 0, "WWL")]
    [InlineData(false, 11, 100, 0, "WW!W")]
    [InlineData(false, 10, 100, 0, "WW")]
    [InlineData(false, 11, 99, 0, "WW")]
    [InlineData(false, 11, 100, 1, "WW")]
    [InlineData(false, 11, 100, null, "WW")]
    public void An_advert_is_due_by_level_age_segment_and_results(bool isDue, int level, int age, int? segmentBeginsIn, string games)
    {
        Start(new() { Adverts = adverts });
        Profile.RegisterFirstLaunch(TimeHelper.Now);
        clock.UtcNow += TimeSpan.FromSeconds(age);
        Profile.GameLevel = level;
        Segment.AdsEnabled = segmentBeginsIn is not null;
        Segment.AdsEnableTime = TimeHelper.Now.AddSeconds(segmentBeginsIn ?? 0);
        Profile.SetLiveOpsData(LiveOpsResponceJsonContainer.Parse("""
            { "status": "200", "data": { "ads_interstitial": { "level_win_show": true, "level_win_count": 2, "level_fail_show": true, "level_fail_count": 3,
                "after_registration_no_ads_interval": 100, "show_after_level": 10 } } }
            """));
        foreach (var game in games)
            if (game == 'W')
                AdvertisingManager.PushWinEvent();
            else if (game == 'L')
                AdvertisingManager.PushLoseEvent();
            else
                AdvertisingManager.ShowAds<InterstitialRuntimeAds>(new InterstitialAdsRequestArgs(AdType.Interstitial, "meta_enter"));
        Assert.Equal(isDue, AdvertisingManager.InterstitialAdsEnabled());
    }

    [Theory]
    [InlineData(true, 8, 100, 50, 1, 0, true)]
    [InlineData(true, 8, 100, 50, 2, 600, true)]
    [InlineData(true, 8, -9999, -9999, 1, 0, true)]
    [InlineData(false, 8, 100, 50, 2, 599, true)]
    [InlineData(false, 7, 100, 50, 0, 0, true)]
    [InlineData(false, 8, 99, 50, 0, 0, true)]
    [InlineData(false, 8, 100, 49, 0, 0, true)]
    [InlineData(false, 8, 100, 50, 0, 0, false)]
    public void Rewards_are_offered_by_level_age_purchase_count_and_segment(bool isOffered, int level, int age, int sincePurchase, int watched, int sinceWatching, bool inSegment)
    {
        var now = TimeHelper.Now;
        Profile.RegisterFirstLaunch(now.AddSeconds(-age));
        AdvertisingManager.RewardAdsCountInSession = watched;
        Profile.GameLevel = level;
        Profile.LastRewardShownDate = now.AddSeconds(-sinceWatching);
        DataManager<PurchasingDataManager>.Data.m_LastPurchaseDate = now.AddSeconds(-sincePurchase);
        Segment.RewardedEnabled &= inSegment;
        var offers = new RewardAdsParams { Enabled = true, StartLevel = 8, MaxCount = 2, TimeFromCreation = 100, PurchaseInterval = 50, ResetTime = 600 };
        Assert.Equal(isOffered, new RewardAdsPresenter().Enabled(offers));
    }

    [Fact]
    public void An_interlude_gives_one_reward_after_five_seconds_however_often_it_is_asked_for()
    {
        Ask();
        Ask();
        world.Run(4.8f);
        Assert.Equal((0, "1"), (rewards, Shown<InterludeView>().Count.Content));
        Assert.Null(Shown<DialogDirectionWindow>());
        world.Run(1);
        Assert.Equal((1, 1), (rewards, Profile.RewardAdsCount));
        Assert.Null(Shown<InterludeView>());
        Assert.False(AdvertisingManager.IsInterAdReady);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_interlude_that_is_closed_or_loses_its_scene_gives_nothing_and_blocks_nothing(bool isClosed)
    {
        Ask();
        world.Run(2);
        if (isClosed)
            Click(Shown<InterludeView>().SceneObject.Find<Button>());
        else
            EnterScene();
        world.Run(6);
        Assert.Equal(0, rewards);
        Assert.Null(Shown<InterludeView>());

        Ask();
        world.Run(6);
        Assert.Equal(1, rewards);
    }

    [Theory]
    [InlineData(1, Rewarded, Hidden)]
    [InlineData(1, Hidden, Rewarded)]
    [InlineData(1, Rewarded, Rewarded, Hidden)]
    [InlineData(0, DisplayFailed)]
    [InlineData(0, Hidden)]
    public void A_platforms_advert_rewards_at_most_once_and_gives_the_sound_back(int expected, params AdvertEvent[] course)
    {
        Start(new() { Adverts = adverts });
        world.Mixer.Volume = 0.7f;
        Ask();
        Ask();
        Assert.Equal(0, world.Mixer.Volume);
        adverts.Tell(course);
        Assert.Equal((expected, 0.7f, 1, true), (rewards, world.Mixer.Volume, adverts.Shown.Count, AdvertisingManager.IsRewardedAdReady));
    }

    [Fact]
    public void Loads_that_fail_are_tried_ever_later_and_who_asks_meanwhile_is_told_so()
    {
        Start(new() { Adverts = adverts });
        adverts.FailsToLoad = true;
        AdvertisingManager.Instance.Initialize();
        world.Run(195, frame: 0.25f);
        var times = adverts.Loads.Where(load => load.Unit == Interludes.UnitId).Select(load => load.At).ToList();
        Assert.Equal([2, 4, 8, 16, 32, 64, 64], times.Skip(1).Zip(times, (later, earlier) => (int)(later - earlier)));

        Ask();
        world.Run(1);
        Click(Shown<DialogDirectionWindow>().m_ApplyButton);
        Assert.True(stage.Windows.Empty);
    }

    [Fact]
    public void Every_tip_fits_its_place_in_every_language()
    {
        Ask();
        world.Run(0.5f);
        TranslationManager.Initialize();
        var view = Shown<InterludeView>();
        foreach (var language in TranslationManager.AvailableLanguages)
        {
            TranslationManager.SetLanguage(language);
            Assert.All(view.Tips, tip => Assert.Null(global::Content.LayoutCheck.FaultIn(view.Tip.Translate(tip))));
        }
    }
}
