using Content;
using Content.Levels;
using DataManagement;
using Engine;
using Game.Delivery;
using Game.Events;
using GameCore;
using Rewards;
using RorirIzido;
using static Game.App.BaseSceneController;

namespace Game.Tests.Level;

/// <summary>The whole game in a level of the test's own, with all boosters open and one live event.</summary>
public abstract class LevelTest : IDisposable
{
    protected const int Number = 12, Lives = 5, Crystals = 1000, Boosters = 2;

    protected const string Open = """
        . . . . . .
        . . . . . .
        . . . . . .
        . . . . . .
        . . . . . .
        """;

    /// <summary>What a player has.</summary>
    protected record struct Holdings(int Level, int Coins, int Crystals, int Lives, int Feed, int Hammers)
    {
        public static Holdings Now => new(Profile.GameLevel, Balance<Currency.Gold>().Count, Balance<Currency.Cristal>().Count, Balance<Currency.Live>().Count,
            Balance<Currency.BirdFeed>().Count, Profile.Boosters.GetBoosterCount((int)SpecialActionType.Hammer));
    }

    protected static readonly Holdings AtFirst = new(Number, 0, Crystals, Lives, 0, Boosters);

    readonly List<string> copies = [];
    string copied;

    protected HeadlessGame game { get; private set; }
    protected ScenePlayer player { get; set; }
    protected FeedEvent feeding { get; private set; }

    protected static MainController Main => MainController.instance;
    protected static LevelCondition Panel => Main.ui_panel.level_condition;
    protected static ExtraTurnPanel Offer => Main.interfaceController.ExtraTurnPanel;

    protected static T Balance<T>() where T : Currency => Wallet.GetCurrency<T>();

    protected static LevelText Winnable(LevelDifficulty difficulty = default) => new(Number, 7, Open) { Gems = [(PureGemColors.Red, 1)], Difficulty = difficulty };

    protected static LevelText Hopeless(int moves) => new(Number, moves, Open) { Gems = [(PureGemColors.Red, 999)] };

    protected void Start(LevelText level, Action save = null, ulong seed = 1, (int, int)? size = null)
    {
        Launch(level, save, seed, size);
        player = new(game);
    }

    /// <summary>The level's scene is about to set itself up.</summary>
    protected void Launch(LevelText level, Action save = null, ulong seed = 1, (int, int)? size = null)
    {
        game?.Dispose();
        game = new HeadlessGame { Service = null, Seed = seed, Size = size ?? (1280, 720), Save = PreparedSave.AtLevel(Number) + (Action)Equip + save };
        var main = game.Launch(GAME_SCENE_INDEX).WaitFor<MainController>(limit: 120);
        LevelManager.StartAt(level.Build());
        main.GameEvents.Add(feeding = main.SceneObject.Add<FeedEvent>());
    }

    static void Equip()
    {
        Balance<Currency.Cristal>().Earn(Crystals - Balance<Currency.Cristal>().Count, default);
        for (var id = 0; id < Profile.Boosters.Length; id++)
        {
            Profile.Boosters.SetBoosterCount(id, Boosters);
            Profile.Boosters.SetBoosterTutorialShown(id);
        }
        DataManager<Repository>.Save();
        DataManager<CurrencyDataManager>.Save();
    }

    protected void Move(int times = 1)
    {
        for (var i = 0; i < times; i++)
        {
            player.BeginAny();
            player.Settle(20);
        }
    }

    protected void TapBooster(int index) => game.Tap(Main.ui_panel.ability_buttons[index].active);

    protected void AskToLeave()
    {
        var settings = Main.interfaceController.options;
        game.Tap(settings.m_OpenButton);
        game.Tap(settings.m_ExitButton);
    }

    protected void WaitForHome() => game.WaitForScene(META_SCENE_INDEX);

    /// <summary>From now on keeps the files as they are after each frame, and in the midst of whatever changes a balance.</summary>
    protected void WatchTheDisk()
    {
        game.AfterFrame += CopyFiles;
        foreach (var balance in new Currency[] { Balance<Currency.Cristal>(), Balance<Currency.Live>() })
            // Whoever hears of a change may save something.
            balance.OnAfterSpend += (_, _) =>
            {
                DataManager<CurrencyDataManager>.Save();
                CopyFiles();
            };
        feeding.Saved = CopyFiles;
        CopyFiles();
    }

    void CopyFiles()
    {
        var files = Directory.GetFiles(game.Folder);
        var state = string.Join(' ', files.Select(file => Convert.ToBase64String(File.ReadAllBytes(file))));
        if (state == copied)
            return;
        copied = state;
        copies.Add(CopyOfFiles());
    }

    /// <summary>As a crash would leave them now.</summary>
    protected string CopyOfFiles() => Copies.Of(game.Folder);

    /// <summary>What a player finds there. It ends the game.</summary>
    protected Holdings SavedIn(string folder)
    {
        game.Drop();
        _ = new World { Storage = new Storage(folder), Resources = ContentFolder.Open() };
        return Holdings.Now;
    }

    /// <summary>What a player could have found after a crash, in the order of time. It ends the game.</summary>
    protected List<Holdings> AfterAnyCrash()
    {
        var found = copies.ConvertAll(SavedIn);
        return [.. found.Where((one, i) => i == 0 || one != found[i - 1])];
    }

    public void Dispose()
    {
        game?.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Gives a grain of feed for each win and saves it at once, as events do.</summary>
    protected sealed class FeedEvent : GameEventController, IGameEventCurrencyWarning
    {
        [NotStored] public Action Saved;
        [NotStored] public List<bool> Losses = [];

        public override RewardCollection Rewards { get; set; }
        public override bool EventIsActive => true;

        public bool Warns { get; set; }

        /// <summary>Whatever the level asks of it.</summary>
        [NotStored] public bool Fails;
        bool IGameEventWarning.Enabled => Warns;
        public int Order => 0;
        public LocalizedString WarningText => Main.m_RewardTitle;
        public Sprite CurrencySprite => null;

        public int GetCount() => 4711;

        public override void Initialize(ImagineTable table, List<Module> modules) { }

        public override bool DoSomethingWithTable(RealTable table, out Tween tween)
        {
            FailIfToldTo();
            return base.DoSomethingWithTable(table, out tween);
        }

        public override CTween CloseEventTween()
        {
            FailIfToldTo();
            return null;
        }

        void FailIfToldTo()
        {
            if (Fails)
                throw new InvalidOperationException("the event fails");
        }

        public override void AppendEventProgress(int progress)
        {
            Balance<Currency.BirdFeed>().Earn(progress, default);
            DataManager<CurrencyDataManager>.Save();
            Saved?.Invoke();
            FailIfToldTo();
        }

        public override void DiscardProgressOnLose(bool spendLive)
        {
            Losses.Add(spendLive);
            FailIfToldTo();
        }
    }
}
