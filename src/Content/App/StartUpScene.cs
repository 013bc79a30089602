using Content.Hud;
using Content.Services;
using Engine;
using Game.App;
using Game.Delivery;
using Game.Services;
using Game.Ui;
using MatchAudio;

namespace Content;

/// <summary>The first scene: the start screen, and all that stays for as long as the game runs.</summary>
sealed class StartUpScene : ScenePlan
{
    // On the layer "OverlayUI", where they lie over whatever a scene has.
    public const int StartScreenOrder = 500, CoverOrder = 600, NoticeOrder = 650, DemandOrder = 700, ConsoleOrder = 800;

    [Scene(BaseSceneController.FIRST_VIEW_SCENE_INDEX, "start")]
    public static IEnumerable<SceneObject> Make()
    {
        var start = new StartUpScene();
        SceneCovers.AddTo(start);
        ForceUpdate.AddTo(start);
        Capital.AddGrantTo(start);
        return start.Roots;
    }

    StartUpScene() : base(new FirstViewManagersController())
    {
        var bundles = Add(new SceneObject("Bundles") { SurvivesScenes = true });
        bundles.Add<AssetBundleCustomCacheCleaner>();
        var platform = Add(PlatformServices.Make());
        Add(Audio.Music(Tunes.Home, MusicType.MetaFon));

        Porch = AddLastingCanvas("First view", StartScreenOrder);
        var screen = Porch.Add(new StartScreenWizard { m_StartViewLoader = Loader(StartScreen.Path), m_StartViewParent = Porch.FullBox("Start screen").Transform });
        Controller = Porch.Add(new FirstViewSceneController
        {
            m_ManagersController = Managers,
            m_StartScreenWizard = screen,
            m_IntroCondition = StoryScene.Arrival.Condition,
            m_IntroTrigger = StoryScene.Arrival.Trigger,
            m_ConclusionCondition = StoryScene.Conclusion.Condition,
            m_ConclusionTrigger = StoryScene.Conclusion.Trigger,
            _buildNumberTextAsset = new TextAsset("buildInfo", """{ "Android": { "m_BuildNumber": "1", "m_IsProduction": true } }"""),
            _sessionConflictManager = Accounts.AddSessionGuardTo(this),
            m_ApplicationPlugins = [.. platform.GetAll<ApplicationPlugin>()],
            m_MobileAttributionManager = platform.Get<MobileAttributionManager>(),
        });

        var notices = AddLastingCanvas("Notices", NoticeOrder);
        notices.Add(new UnsavedProgressNotice { m_Window = notices.AddChild(UnsavedProgress()).Get<DirectionPopup>() });

        Controller._gdprPlaceholderObject = PlatformWindows.Consent(Porch).SceneObject;

        var skip = Porch.Button(Texts.UiStart.Title.SkipTutorial, Role.Quiet, 240, 60, -140, -50).Hidden();
        skip.SceneObject.Hang(1, 1);
        Add(new SceneObject("Bootstrapper")).Add(new ApplicationBootstrapper
        {
            _localizationWizard = Porch.Add<LocalizationWizard>(),
            _startScreenWizard = screen,
            _sceneController = Controller,
            _bundleManager = bundles.Add<AssetBundleManager>(),
            _skipTutorialButton = skip,
            _console = DeveloperConsole(),
            _noInternetWindowManager = new NoInternetWindowManager
            {
                _connectionWindow = Porch.AddChild(NoInternet()).Get<NoInternetWindow>()!.Hidden(),
                _damageWindow = Porch.AddChild(Damage()).Get<NoInternetWindow>()!.Hidden(),
            },
            _lostProgressWindow = Porch.AddChild(LostProgress()).Get<LostProgressWindow>()!.Hidden(),
            _lockedFolderWindow = Porch.AddChild(LockedFolder()).Get<LockedFolderWindow>()!.Hidden(),
            _mistakenFileWindow = Porch.AddChild(MistakenFile()).Get<MistakenFileWindow>()!.Hidden(),
        });
    }

    public FirstViewSceneController Controller { get; }

    /// <summary>The canvas of the start screen, which goes with Play. The scene's own windows lie below it.</summary>
    public SceneObject Porch { get; }

    /// <summary>A canvas that stays when the scene is left.</summary>
    public SceneObject AddLastingCanvas(string name, int order)
    {
        var canvas = AddCanvas(name, "OverlayUI", order);
        canvas.SurvivesScenes = true;
        return canvas;
    }

    [Asset("Windows/NoInternet")]
    public static SceneObject NoInternet() => Hindrance(Texts.UiStart.NoInternet.Title, Texts.UiStart.NoInternet.Words, Art.Ui.IconUnplugged);

    [Asset("Windows/Damage")]
    public static SceneObject Damage() => Hindrance(Texts.UiStart.Damage.Title, Texts.UiStart.Damage.Words, Art.Ui.IconTorn);

    static SceneObject Hindrance(LocalizedString title, LocalizedString words, Sprite picture)
    {
        var frame = Frame.Of<NoInternetWindow>(title, 620, closes: false);
        frame.Hero(picture, 140);
        frame.Message(words);
        frame.Window._continueButton = frame.Foot(Texts.UiStart.NoInternet.Retry);
        return frame.Root;
    }

    [Asset("Windows/LostProgress")]
    public static SceneObject LostProgress() => AboutFolder<LostProgressWindow>(Texts.UiStart.Loss.Title, Texts.UiStart.Loss.Words);

    [Asset("Windows/LockedFolder")]
    public static SceneObject LockedFolder() => AboutFolder<LockedFolderWindow>(Texts.UiStart.Locked.Title, Texts.UiStart.Locked.Words);

    [Asset("Windows/MistakenFile")]
    public static SceneObject MistakenFile() => AboutFolder<MistakenFileWindow>(Texts.UiStart.Mistake.Title, Texts.UiStart.Mistake.Words);

    static SceneObject AboutFolder<T>(LocalizedString title, LocalizedString words) where T : FolderNotice, new()
    {
        var frame = Frame.Of<T>(title, 800, 480, closes: false);
        frame.Body.Label(words, TypeSize.Body, frame.Width, 130, y: 80);
        frame.Window.m_FolderText = frame.Body.PathField(frame.Width, -40);
        frame.Foot(Texts.UiGeneral.Common.Ok).OnClick.Bind(frame.Window.Close);
        return frame.SeenOnce().Root;
    }

    [Asset("Windows/UnsavedProgress")]
    public static SceneObject UnsavedProgress()
    {
        var frame = Frame.Of<DirectionPopup>(Texts.UiStart.Unsaved.Title, 620, closes: false);
        frame.Hero(Art.Ui.IconUnsaved, 130);
        frame.Message(Texts.UiStart.Unsaved.Words);
        frame.Foot(Texts.UiGeneral.Common.Ok).OnClick.Bind(frame.Window.ClosePanel);
        return frame.SeenOnce().Root;
    }

    SceneObject DeveloperConsole()
    {
        var console = AddLastingCanvas("Console", ConsoleOrder);
        var sheet = console.Box("Sheet", 1180, 270, y: -215).Hang(0.5f, 1).Add(new Image { Color = Kit.Dusk, CatchesPointer = false }).Hidden().SceneObject;
        var lines = sheet.Label("", 16, 1160, 256, alignment: TextAnchor.LowerLeft).Bold(Kit.Cream);
        lines.Settings = lines.Settings with { RichText = false };
        var toggle = console.Box("Log", 36, 36, 20, -100).Hang(0, 1);
        toggle.Add(new Image(Art.Ui.ButtonInfo));
        toggle.Add<Toggle>().OnValueChanged.Bind(sheet, nameof(SceneObject.Active));
        return console.Add(new DeveloperConsole { m_Lines = lines }).Hidden().SceneObject;
    }
}
