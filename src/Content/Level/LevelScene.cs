using Engine;
using Game.App;
using Game.Events;
using Game.Ui;
using GameCore;
using MatchAudio;
using Meta;

namespace Content.Level;

/// <summary>The scene in which levels are played, and what its features are given to add themselves to.</summary>
sealed class LevelScene : ScenePlan
{
    // Half of what a window of the usual shape sees, in units: nine rows with their frame, and a panel at each side.
    const float Height = 7.7f, Width = 13.7f;

    [Scene(BaseSceneController.GAME_SCENE_INDEX, "game")]
    public static IEnumerable<SceneObject> Make()
    {
        var level = new LevelScene();
        Backdrop.AddTo(level);
        BoardObject.AddTo(level);
        GoalsPanel.AddTo(level);
        var counters = Counters.AddTo(level);
        BoosterShop.AddTo(level);
        BoosterButtons.AddTo(level);
        SettingsPanel.AddTo(level, counters);
        WinShow.AddTo(level);
        LevelWindows.AddTo(level);
        Events.Contest.AddTo(level);
        Events.WinStreak.AddTo(level);
        Events.Tower.AddTo(level);
        Events.EventRooms.AddTo(level);
        Services.Adverts.AddTo(level);
        Events.Kitten.AddTo(level);
        Events.Bird.AddTo(level);
        Tester.ElementPanels.AddTo(level);
        LevelTutorial.AddTo(level);
        Story.BoosterLessons.AddTo(level);
        return level.Roots;
    }

    LevelScene() : base(new GameManagersController(), Height, Color.Parse("#94603E"))
    {
        Camera.SceneObject.Add<RippleEffect>();
        Add(Audio.Music(null, MusicType.GameFon));
        AddPart(new CommonConfigWizard());
        Main = AddManager(new MainController
        {
            m_SceneController = AddController(new GameSceneController
            {
                m_ManagersController = (GameManagersController)Managers,
                m_Tunes = [Tunes.Level, Tunes.Stroll, Tunes.Breeze],
            }),
            m_InterfaceController = Hud,
            interfaceController = Windows.SceneObject.Add(new GameCore.InterfaceController { windowContaner = Windows.Transform }),
            ui_panel = Hud.SceneObject.Add<LevelUIPanel>(),
            m_LeavingSound = Windows.m_PopSound,
            m_CameraResizer = Camera.SceneObject.Add(new CameraViewResizer { m_HorizontalSize = Width, m_VerticalSize = Height }),
            m_AnalyticsEvent = Services.Reports.ToProduct(),
        });
    }

    public MainController Main { get; }

    public RealTable Table => Main.real_table;

    public LevelUIPanel Panels => Main.ui_panel;

    /// <summary>Has the level's own windows.</summary>
    public GameCore.InterfaceController Host => Main.interfaceController;

    /// <summary>Lets a live event take part in every level.</summary>
    public T AddEvent<T>(T controller) where T : GameEventController
    {
        Main.GameEvents.Add(AddPart(controller));
        return controller;
    }

    /// <summary>A background that goes before the player's room, whenever its source has one.</summary>
    public void AddBackground(string key, IBackgroundSource source)
    {
        var backgrounds = Find<GameBackgroundController>();
        backgrounds.m_SpriteSources = [.. backgrounds.m_SpriteSources, new(key, source)];
    }

    /// <summary>An element of the HUD that is there in play: below the board's elements, which may fly to it, and dimmed behind windows.</summary>
    /// <param name="key">Of the element.</param>
    /// <param name="anchor">The corner or side of the screen that it hangs by, as fractions.</param>
    /// <param name="offset">From there.</param>
    /// <param name="size">Width and height.</param>
    /// <param name="staysForWin">It is still there when the goals are reached.</param>
    public T AddPanel<T>(string key, (float X, float Y) anchor, (float X, float Y) offset, (float Width, float Height) size, bool staysForWin = false)
        where T : InterfaceElement, new()
    {
        var strip = AddStrip(key, anchor, offset, BaseAlignment.Top, leaves: anchor.X < 0.5f ? BaseAlignment.Left : BaseAlignment.Right);
        strip.Part.SceneObject.Add(new Canvas { HasOwnOrder = true, Layer = "Back", Order = 200 });
        ShowInPlay(key);
        if (staysForWin)
            Main.m_AfterFinishInterfaceKeys = [.. Main.m_AfterFinishInterfaceKeys, key];
        return strip.Add<T>(key, size.Width, size.Height);
    }

    public void ShowInPlay(string key) => Hud.m_DefaultInterfaceKeys = Main.m_InterfaceCollectionKeys = [.. Main.m_InterfaceCollectionKeys, key];
}

/// <summary>The names of the elements of the level's HUD.</summary>
static class LevelKeys
{
    public const string Goals = "left.interface.condition";
    public const string Meter = "left.interface.rainbow";
    public const string Boosters = MainController._abilityKey;
    public const string Settings = "right.interface.settings";

    /// <summary>What stays behind a window that interrupts the play.</summary>
    public static readonly string[] Behind = [Goals, Meter, Boosters];
}
