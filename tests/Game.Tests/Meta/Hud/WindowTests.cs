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
          "mail": { "letters": [{ "id": "welcome", "body": "letters/welcome", "rewards": { "Cristal": 30, "Booster3": 1, "Gold": 500 } }, { "id": "b", "body": "letters/new_version" }] } }
        """;
    const string Gear = "ui/icon-gear", Mail = "Envelope/icon-mail", Play = "interface.play_button/Play";

    static readonly (string Language, int Width)[] screens = Rounds.Of(0, 1) == 0 ? [("de", 960)]
        : [.. from language in new[] { "en", "ru", "ja", "fr", "de", "es", "ar" } from width in new[] { 960, Stage.Widest } select (language, width)];

    static readonly Dictionary<string, Way> ways = new()
    {
        ["home"] = Act(_ => { }),

        // These come by themselves.
        ["first crystals"] = new(Save: () => Profile.FirstCapitalReceivedCrystal = false),
        ["welcome back"] = new(Save: () => Profile.m_LastVisitDate = TimeHelper.Now.AddDays(-15)),
        ["news"] = new(Wait: 1.6f, Save: MissNews),
        ["box of a refund"] = new(Wait: 1.3f, Save: OweRefund, Walk: home => home.Game.WaitFor<Velmora.RefundSpecialCurrency.RefundSpecialCurrencyView>()),
        ["refund"] = new(Wait: 6.5f, Save: OweRefund),

        ["endless lives"] = Tap("claim", HudKeys.Live) with { Save = MissNews },
        ["full lives"] = Tap(HudKeys.Live),
        ["no lives"] = Act(game =>
        {
            Lives.SetCount(0);
            Lives.SetRecoveryNextLiveDate();
            game.World.Find<LifeShopController>().SetupRewardButton(1, true);
            game.Tap(HudKeys.Live);
        }),
        ["crystals"] = Tap("ui/button-plus"),
        ["no coins"] = Act(game =>
            game.World.Find<NotEnoughCurrencyController>(inactiveToo: true).DisplayNotEnoughCurrency<Currency.Gold>(4900, Texts.UiHome.Profile.Title.Text, Texts.UiLevel.Panel.Coins.Text)),
        ["no advert"] = Act(_ => NoAdAvailableWindow.Open()),

        ["envelope"] = Tap(Mail) with { Wait = 1.6f },
        ["letter"] = Tap(Mail) with { Wait = 3.2f },
        ["flight of a letter's gifts"] = Tap(Mail, "claim") with { Wait = 1 },
        ["letter without gifts"] = Tap(Mail, "claim") with { Wait = 6 },

        ["start of a level"] = Tap(Play),
        ["start of a hard level"] = Act(game =>
        {
            LevelManager.Data.currentLevel.Difficulty = LevelDifficulty.VeryHard;
            Profile.GameLevel = 9;
            game.Tap(Play);
        }),

        ["profile"] = Act(game =>
        {
            game.Tap("Portrait/Avatar");
            game.Tap<PlayerAvatarUIToggle>(toggle => toggle.AvatarId == "tamsin");
        }),
        ["settings"] = Tap(Gear),
        ["key"] = Tap(Gear, "restore"),
        ["question about a key"] = new(TypeKey),
        ["wrong key"] = new(home =>
        {
            TypeKey(home);
            home.Game.Tap("DialogDirectionWindow/apply");
        }),
        ["deletion"] = Tap(Gear, "Removal/button"),
        ["word for the deletion"] = Tap(Gear, "Removal/button", "delete"),
        ["restored progress"] = Act(game => game.World.Find<RestoreProgressWindow>(inactiveToo: true).m_RestartGameWindow.OpenWindow()),
        ["rating"] = Act(Rate),
        ["good rating"] = Act(game =>
        {
            Rate(game);
            game.Run(0.6f);
            game.Tap("Yes");
        }),
    };

    public static TheoryData<string, string, int> Cases => [.. from screen in screens from window in ways.Keys select (window, screen.Language, screen.Width)];

    [Theory, MemberData(nameof(Cases))]
    public void All_words_fit(string window, string language, int width)
    {
        var way = ways[window];
        using var home = new AtHome(11, EquipPlayer + way.Save, Settings, language: language, size: (width, 720));
        var game = home.Start();
        way.Walk?.Invoke(home);
        game.Run(way.Wait);
        if (Environment.GetEnvironmentVariable("PICTURES") is { } folder)
            game.SavePicture(Path.Combine(folder, $"{language}-{width}-{window}.png"));
        Assert.Empty(game.World.FindAll<Text>().Select(label => LayoutCheck.FaultIn(label)).OfType<string>());
    }

    /// <param name="Walk">What the player does to see it.</param>
    /// <param name="Wait">Seconds until it can be read.</param>
    /// <param name="Save">What the player needs for it.</param>
    sealed record Way(Action<AtHome> Walk = null, float Wait = 0.6f, Action Save = null);

    static Way Tap(params string[] names) => new(home => Array.ForEach(names, name => home.Game.Tap(name)));

    static Way Act(Action<HeadlessGame> act) => new(home =>
    {
        home.WaitUntilIdle();
        act(home.Game);
    });

    static void TypeKey(AtHome home)
    {
        home.Game.Tap(Gear);
        home.Game.Tap("restore");
        home.Type("Input", new string('0', 32));
        home.Game.Tap("apply");
    }

    static void Rate(HeadlessGame game) => game.World.Find<RateUsWizard>().Presenter.Open(null);

    static void MissNews() => Profile.RegisteredVersions.Add("1.0.0");

    static void OweRefund() => DataManager<EventDataManager>.Data.GetEvent<SpecialRoomEventData>().m_NotRefundCurrency = 250;

    static void EquipPlayer()
    {
        Profile.Boosters.SetBoosters([3, 0, 0]);
        Profile.Boosters.AddUnlimitedBooster(new() { BoosterIndex = 2, Amount = 7200 });
        Profile.AddAvailableFrame(new TemporalFrameData("tower_crown", TimeHelper.Now.AddDays(5)));
    }
}
