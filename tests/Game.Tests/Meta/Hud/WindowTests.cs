using Content;
using DataManagement;
using Engine;
using GameCore;
using Meta.Hud;
using Velmora.RateUs.LiveOps;
using static Game.Tests.Hud.AtHome;

namespace Game.Tests.Hud;

/// <summary>Opens every window of the home with the words that the game writes into it. <c>PICTURES=folder</c> keeps a picture of each.</summary>
public class WindowTests
{
    const string Settings = """
        { "live_ops": { "contacts": { "support_mail": "help@example.com", "store_page": "https://example.com/house" } },
          "mail": { "letters": [{ "id": "a", "body": "letters/welcome", "rewards": { "Cristal": 30, "Booster3": 1, "Gold": 500 } }, { "id": "b", "body": "letters/new_version" }] } }
        """;

    public static TheoryData<string, int> Screens => Rounds.Of(0, 1) == 0
        ? new() { { "de", 960 } }
        : [.. from language in new[] { "en", "ru", "ja", "fr", "de", "es", "ar" } from width in new[] { 960, 1680 } select (language, width)];

    [Theory, MemberData(nameof(Screens))]
    public void All_words_fit(string language, int width)
    {
        using var home = new AtHome(11, () =>
        {
            Profile.FirstCapitalReceivedCrystal = false;
            Profile.m_LastVisitDate = TimeHelper.Now.AddDays(-15);
            Profile.RegisteredVersions.Add("1.0.0");
            Profile.Boosters.SetBoosters([3, 0, 0]);
            Profile.Boosters.AddUnlimitedBooster(new() { BoosterIndex = 2, Amount = 7200 });
            Profile.AddAvailableFrame(new TemporalFrameData("tower_crown", TimeHelper.Now.AddDays(5)));
            DataManager<EventDataManager>.Data.GetEvent<SpecialRoomEventData>().m_NotRefundCurrency = 250;
        }, Settings, language: language, size: (width, 720));
        var game = home.Start();
        var (faults, number) = (new List<string>(), 0);

        void See(string name, float after = 0.6f)
        {
            game.Run(after);
            faults.AddRange(game.World.FindAll<Text>().Select(LayoutCheck.FaultIn).OfType<string>().Select(fault => $"{name}: {fault}"));
            if (Environment.GetEnvironmentVariable("PICTURES") is { } folder)
                game.SavePicture(Path.Combine(folder, $"{language}-{width}-{number++:00}-{name}.png"));
        }
        void Visit(string name, string tap, string leave = "Close", float after = 0.6f)
        {
            if (tap is not null)
                game.Tap(tap);
            See(name, after);
            if (leave is not null)
                game.Tap(leave);
        }

        Visit("capital", null, "claim");
        Visit("welcome", null, "Continue");
        Visit("news", null, "claim", 1.6f);
        game.WaitFor<Velmora.RefundSpecialCurrency.RefundSpecialCurrencyView>();
        See("refund-box", 1.3f);
        Visit("refund", null, "claim", 5);
        Visit("unlimited", HudKeys.Live);
        game.Skip(TimeSpan.FromMinutes(91));
        See("home", 1.2f);
        Visit("full", HudKeys.Live);

        Visit("envelope", "Envelope/icon-mail", null, 1.6f);
        Visit("letter", null, "claim", 1.6f);
        See("flight", 1);
        See("plain-letter", 5);
        game.TapAt(new(10, 300));
        Visit("start", "interface.play_button/Play");
        LevelManager.Data.currentLevel.Difficulty = LevelDifficulty.VeryHard;
        Profile.GameLevel = 9;
        Visit("start-hard", "interface.play_button/Play");

        AtHome.Lives.SetCount(0);
        AtHome.Lives.SetRecoveryNextLiveDate();
        game.World.Find<LifeShopController>().SetupRewardButton(1, true);
        Visit("no-lives", HudKeys.Live);
        Visit("crystals", "ui/button-plus");
        home.WaitUntilIdle();
        game.World.Find<NotEnoughCurrencyController>(inactiveToo: true).DisplayNotEnoughCurrency<Currency.Gold>(4900, Texts.UiHome.Profile.Title.Text, Texts.UiLevel.Panel.Coins.Text);
        See("no-coins");
        game.TapAt(new(width / 2, 100));
        NoAdAvailableWindow.Open();
        Visit("no-advert", null);

        game.Tap("Portrait/Avatar");
        game.Tap<PlayerAvatarUIToggle>(toggle => toggle.AvatarId == "tamsin");
        Visit("profile", null);
        Visit("settings", "ui/icon-gear", null);
        Visit("restore", "restore", null);
        home.Type("Input", new string('0', 32));
        Visit("restore-question", "apply", "DialogDirectionWindow/apply");
        Visit("restore-failed", null, "ok");
        game.Run(0.4f);
        game.Tap("Close");
        Visit("removal", "Removal/button", null);
        Visit("removal-word", "delete", null);
        while (Game.Ui.WindowManager.PopWindow())
            game.Run(0.3f);

        game.World.Find<RateUsWizard>().Presenter.Open(null);
        Visit("rate", null, "Yes");
        Visit("rate-liked", null, "No");
        game.World.Find<RestoreProgressWindow>(inactiveToo: true).m_RestartGameWindow.OpenWindow();
        See("restored");
        Assert.Empty(faults);
    }
}
