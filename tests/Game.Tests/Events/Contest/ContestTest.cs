using System.Text.Json.Nodes;
using Content;
using DataManagement;
using Engine;
using Game.Events;
using Game.Tests.Services;
using Service;

namespace Game.Tests.Events;

/// <summary>The whole game of a player who has just reached the contest, half a day into one, with a line to the service that can be spoilt.</summary>
public abstract class ContestTest : IDisposable
{
    protected const int EntryPrize = 10;
    protected const string Status = LeaderboardProfile.STATUS_API, Score = LeaderboardProfile.SCORE_API, Register = LeaderboardProfile.REGISTER_API;

    GameService service;
    SteppedClock clock;

    /// <summary>The service's.</summary>
    protected string folder { get; private set; }

    protected HeadlessGame game { get; private set; }
    private protected Wire wire { get; private set; }

    protected static LeaderboardEventData Data => LeaderboardEventData.Stored;
    protected static LeaderboardRoomInfo Room => Data.GetInfoObjectOrDefault();
    protected static int Crystals => Wallet.GetCurrencyCount<Currency.Cristal>();

    /// <param name="isInvited">False for one who has never heard of the contest.</param>
    protected void Start(string settings = "{}", bool isInvited = true, DateTime? now = null, string language = "en")
    {
        Dispose();
        clock = now is { } date ? new SteppedClock(date) : new SteppedClock();
        Serve(Storage.Temporary().Folder, settings);
        Dial("http://first.invalid");
        game = new HeadlessGame { Clock = clock, Language = language, Service = world => world.Web = wire.Transport, Save = PreparedSave.AtLevel(isInvited ? 19 : 18) }.Start();
    }

    /// <summary>From now on the service is the one with the data in that folder.</summary>
    protected void Serve(string folder, string settings = "{}")
    {
        service?.Dispose();
        // Nothing else shall ask for the screen.
        var all = JsonNode.Parse(settings).AsObject();
        all["live_ops"] = JsonNode.Parse("""{"modules_order":{"default_order":["design_show","design_show_rewards"],"scene_specific_order":{"game":["design_show","design_show_rewards"]}}}""");
        service = new GameService(this.folder = folder, () => clock.UtcNow, new ServiceSettings(all.ToJsonString()));
    }

    /// <summary>The game's next start asks the service at that address.</summary>
    protected void Dial(string address) => wire = new Wire(new BuiltInService(() => service), address);

    protected string CopyOfService()
    {
        service.Dispose();
        var copy = Copies.Of(folder);
        Serve(folder);
        return copy;
    }

    /// <summary>What a won level does with its points.</summary>
    protected static void Win(int points)
    {
        Data.Points.Earn(points, default);
        DataManager<EventDataManager>.Save();
        Data.SendAccumulatedScoreOrRegistration();
    }

    /// <summary>Enters with that score, and goes through the welcome to a quiet home.</summary>
    protected void Enter(int points = 100)
    {
        game.WaitForHud();
        Win(points);
        BeWelcomed();
    }

    /// <param name="knowsRules">From an earlier contest.</param>
    protected void BeWelcomed(bool knowsRules = false)
    {
        TakePrize();
        if (!knowsRules)
            game.Tap("HowToPlayPopup/Anywhere");
        game.Tap("Close");
        game.WaitForHud();
    }

    protected void TakePrize()
    {
        game.Tap(game.WaitFor<LeaderboardRewardController>().m_OverlapButton);
        game.WaitUntil(() => game.World.Find<LeaderboardRewardController>() == null);
    }

    protected bool HasButton => game.World.Find<LeaderboardEventButton>() != null;

    protected void TapButton() => game.Tap(game.WaitFor<LeaderboardEventButton>().m_LeaderboardButton);

    protected void SkipTo(DateTime date, float seconds = 0) => game.Skip(date.AddSeconds(seconds) - game.Clock.UtcNow);

    protected int ScoreAtService() =>
        wire.Post(Status, new { }, UserProfile.RestoreKey).Answer["data"]["m_Players"].AsArray()
            .Where(row => (string)row["m_PlayerId"] == UserProfile.PlayerId).Sum(row => (int)row["m_StartScore"]);

    /// <summary>From the home into a level, until some of the contest's gems are collected.</summary>
    protected LeaderboardGameController PlaySomeMoves()
    {
        game.TapPlay();
        game.EnterLevel();
        return game.Collect<LeaderboardGameController>();
    }

    /// <summary>Gives the crystals that the player takes home.</summary>
    protected int WinTheLevel()
    {
        var (window, crystals) = (game.Win(), Crystals);
        game.GoHome(window);
        return crystals;
    }

    public void Dispose()
    {
        game?.Dispose();
        service?.Dispose();
        GC.SuppressFinalize(this);
    }
}
