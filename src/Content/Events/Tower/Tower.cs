/*
 * Puts the tower event into the home scene and the level scene, and builds the small windows, the
 * warning and the cloud cover that go with it. Both AddTo methods wire controllers to loaders; a
 * loader names a path, and the Asset method with that path builds the object. Both scenes take the
 * model through Made.By(Model) and the way into the tower from Cover. Notices pass from Notice to
 * Telling, which ties the button to the view; Start goes straight to Telling, since it shows the
 * rule cards in place of a picture and words.
 */
using Content.Hud;
using Content.Level;
using Engine;
using Game.App;
using Game.Delivery;
using Game.Ui;
using GameCore;
using Meta.Hud;
using Rewards;
using Velmora.TowerOfChampions;
using Velmora.TowerOfChampions.Model;
using Velmora.TowerOfChampions.Presenter;
using Velmora.TowerOfChampions.View;
using Words = Texts.UiEvents.Toc;

namespace Content.Events;

/// <summary>The game after the last level, and the small windows around its rounds.</summary>
static class Tower
{
    /// <summary>
    /// Each path serves twice, in an Asset attribute and in a loader, and SkyKey is both the key in
    /// the storage and the one the level's background asks for. The constants keep the two ends
    /// equal.
    /// </summary>
    const string ButtonPath = "Tower/Button", WarningPath = "Tower/Warning", CoverPath = "Screens/CoverTower", SkyKey = "sky";
    const string StartPath = "Windows/TowerStart", RestartPath = "Windows/TowerRestart", FinishPath = "Windows/TowerFinish", NewLevelsPath = "Windows/TowerNewLevels";

    /// <summary>
    /// Makes a new loader at each read, so the home scene, the level and the tower window each hold
    /// their own.
    /// </summary>
    public static BaseSceneLoader Cover => new TowerOfChampionsSceneLoader { m_Loader = Stage.Loader(CoverPath) };

    public static void AddTo(HomeScene home)
    {
        // Found, not made: the controller has to be in the scene before this runs. The wizard
        // below gets the same one.
        var start = home.Find<StartLevelController>();
        start.m_TowerOfChampionsSceneLoader = Cover;
        var wizard = home.AddPart(new TowerOfChampionsWizard
        {
            m_ViewContainer = new() { m_ContentLoader = Stage.Loader(TowerWindow.Path), m_Parent = home.Windows.Transform },
            m_ButtonViewContainer = new() { m_ContentLoader = Stage.Loader(ButtonPath), m_Parent = home.Layout.LeftEvents.Transform },
            m_EndGameViewContainer = new() { m_ContentLoader = Stage.Loader(EndOfContent.Path), m_Parent = home.Windows.Transform },
            m_StartEventViewContainer = Small(StartPath),
            m_RestartEventViewContainer = Small(RestartPath),
            m_FinishEventViewContainer = Small(FinishPath),
            m_NewLevelsViewContainer = Small(NewLevelsPath),
            m_Model = Made.By(Model),
            m_StartLevelController = start,
            m_LifeShopController = home.Find<LifeShopController>(),
            m_WindowManager = home.Windows,
        });
        home.Find<NotEnoughCurrencyController>().m_TowerOfChampionsWizard = wizard;
        // The default settings carry enabled: false, so by themselves they leave the tower off.
        home.AddPart(new TowerOfChampionsLiveOpsImpl { m_Wizard = wizard, m_DefaultConfig = new("Tower settings", """{ "enabled": false }""") });
        home.AddModule(new TowerOfChampionsModuleBehavior { m_TowerOfChampionsWizard = wizard });

        TowerOfChampionsSimpleViewContainer Small(string path) => new() { m_ContentLoader = Stage.Loader(path), m_Parent = home.Windows.Transform };
    }

    public static void AddTo(LevelScene level)
    {
        level.Main.m_SceneController.m_TowerOfChampionsSceneLoader = Cover;
        level.AddEvent(new TowerOfChampionsEventController { m_Model = Made.By(Model), m_Reward = new TowerOfChampionsFloorUpReward { m_Icon = Art.Tower.Icon } });
        level.AddBackground("tower", new TowerOfChampionsBackgroundStorageBackgroundSource
        {
            m_Storage = Made.By(Backgrounds),
            m_Key = SkyKey,
            m_BackGroundColor = Color.Parse("#D4D2E6"),
        });
    }

    [Asset("Tower/Model")]
    public static TowerOfChampionsModel Model() =>
        new() { m_GameLoseWarningShieldLoader = Stage.Loader(WarningPath), m_WarningText = Words.Warning, m_KeyEvaluator = TowerWindow.Path };

    /// <summary>
    /// The initializer adds an entry to the dictionary that the new storage already holds; it does
    /// not assign one.
    /// </summary>
    [Asset("Tower/Backgrounds")]
    public static EngineObjectStorage Backgrounds() => new() { m_Dictionary = { [SkyKey] = Art.Tower.Sky } };

    [Asset(ButtonPath)]
    public static SceneObject Button() => HomeHud.EventMenuButton(Art.Tower.Icon, "Tower");

    [Asset(WarningPath)]
    public static SceneObject Warning()
    {
        var root = new SceneObject("Floor at stake", new Rectangle(MovesOffer.StakeWidth, MovesOffer.StakeHeight));
        const float width = 136;
        // The number sits on this picture, not on the root, and is told the same width, so it
        // keeps its place on the plaque: at 136 its size is 0.15 × 136 = 20.4 and it stands 0.38 ×
        // 136 = 51.7 above the middle.
        var balcony = root.Picture(Art.Tower.BalconyUnsafe, width, -62, 4).SceneObject;
        root.Icon(Art.Ui.ArrowDown, 96, 66, -26);
        root.Title("−1", 52, 110, 60, 66, 46);
        return root.Add(new TowerOfChampionsLoseWarningObject { m_FloorNumber = balcony.FloorNumber(width) }).SceneObject;
    }

    /// <summary>Clouds that close around the tower.</summary>
    [Asset(CoverPath)]
    public static SceneObject Clouds()
    {
        var root = new SceneObject("Cover", Rectangle.Filling());
        root.Add(new SwitchScenePanel { m_IsActive = true, m_OpenDuration = 0.35f });
        var sky = root.Box("Sky", 0, 0).Wide(Art.Tower.Sky);
        sky.Shine(760, y: 40);
        // What is added later is drawn in front, so the tower comes after the shine and before the
        // clouds.
        sky.Picture(Art.Tower.FromAfar, 380, y: 40);
        // The last cloud closes a gap: the two lower ones reach from -640 to -20 and from 20 to
        // 680, and this one covers -280 to 280.
        foreach (var (x, y, width) in new[] { (-440, 190, 420), (450, 120, 380), (-330, -220, 620), (350, -240, 660), (0, -250, 560) })
            sky.Arriving(Art.Tower.Cloud, width, x, y);
        return root;
    }

    [Asset(StartPath)]
    public static SceneObject Start()
    {
        var frame = Frame.Of<DirectionWindow>(Words.Title, 540, 600);
        // The cards are as wide as the frame here; in the tower window they get 320.
        frame.Body.Rules(frame.Width, y: 46);
        frame.Host(Characters.Imola, mood: "happy");
        return Telling<TowerOfChampionsSimpleView>(frame, Words.Enter);
    }

    [Asset(RestartPath)]
    public static SceneObject Restart() => Notice<TowerOfChampionsRestartEventView>(Words.Restart.Title, Art.Tower.FromAfar, Words.Restart.Words, Words.Enter);

    [Asset(FinishPath)]
    public static SceneObject Finish() => Notice<TowerOfChampionsSimpleView>(Words.Finish.Title, Art.Ui.IconHourglass, Words.Finish.Words, Texts.UiGeneral.Common.Continue);

    [Asset(NewLevelsPath)]
    public static SceneObject NewLevels() => Notice<TowerOfChampionsSimpleView>(Words.NewLevels.Title, Art.Ui.IconStar, Words.NewLevels.Words, Texts.UiHome.Start.Play);

    static SceneObject Notice<T>(LocalizedString title, Sprite picture, LocalizedString words, LocalizedString button) where T : TowerOfChampionsSimpleView, new()
    {
        var frame = Frame.Of<DirectionWindow>(title, 600);
        frame.Hero(picture);
        frame.Message(words);
        return Telling<T>(frame, button);
    }

    /// <summary>
    /// T has to be a TowerOfChampionsSimpleView because its window and its Accept are used here,
    /// and needs an empty constructor because it is created here.
    /// </summary>
    static SceneObject Telling<T>(Frame<DirectionWindow> frame, LocalizedString button) where T : TowerOfChampionsSimpleView, new()
    {
        var view = frame.Root.Add(new T { m_Window = frame.Window });
        frame.Foot(button).OnClick.Bind(view.Accept);
        return frame.SeenOnce().Root;
    }

    /// <summary>The cards that explain the tower, with their dots: 364 high.</summary>
    public static void Rules(this SceneObject parent, float width, float x = 0, float y = 0)
    {
        // The height of the cards alone. The dots are centred at -336 / 2 - 12 = -180, below the
        // cards' lower edge at -168, and the whole box moves up by 14 to make room for them.
        const float height = 336, dotSize = 36;
        var made = parent.Box("Rules", width, height, x, y + 14);
        // Not seen, but it gives the pointer a surface, so a drag can begin between the pictures
        // too.
        made.Add(new Image { Color = Color.Clear });
        var view = made.FullBox("View");
        view.Add<Mask>();
        // Three cards wide behind a mask of one, to match the three entries of m_RuleInfos.
        // Another rule needs a longer line.
        var cards = view.Line(3 * width, height, spacing: 0);

        // The card and the point are samples: they lie outside the mask and are hidden below. The
        // card's labels are empty because the words are in m_RuleInfos.
        var card = made.Box("Rule", width, height);
        var point = made.Box("Dot", dotSize, dotSize);
        made.Add(new RulesManager
        {
            m_ScrollRect = made.Add(new ClampedScrollRect { Viewport = view.Rectangle, Content = cards.Rectangle, m_SideScale = 1 }),
            m_RuleRoot = cards.Rectangle,
            m_RulePointRoot = made.Line(width, dotSize, y: -height / 2 - 12, spacing: 0).Rectangle,
            m_RuleSample = card.Add(new RuleView
            {
                m_RuleImage = card.Picture(Art.Tower.RuleClimb, 276, y: 74),
                m_TitleText = card.Label("", 30, width - 16, 42, y: -44).Bold(Kit.Teal),
                m_DescriptionText = card.Label("", 24, width - 16, 100, y: -116),
            }).Hidden(),
            m_RulePointSample = point.Add(new RulePointView
            {
                m_Button = point.Pressable(),
                m_ActiveImage = Dot(26, Kit.Teal),
                m_InActiveImage = Dot(20, Kit.Ink.WithAlpha(0.3f)),
            }).Hidden(),
            m_RuleInfos =
            [
                Rule(Art.Tower.RuleClimb, Words.Climb.Title, Words.Climb.Words),
                Rule(Art.Tower.RuleSafe, Words.Safe.Title, Words.Safe.Words),
                Rule(Art.Tower.RulePrize, Words.Prize.Title, Words.Prize.Words),
            ],
            m_TimeBeetweenMove = 6,
        });

        // Both dots lie on the same spot of the point. They are 26 and 20 wide while the point is
        // 36, so it can be pressed a little beside what is drawn.
        Image Dot(float size, Color color)
        {
            var dot = point.Picture(Art.Ui.FrameMask, size);
            dot.Color = color;
            return dot;
        }

        // Passes on the keys of the texts, not the texts, so the lookup is left to whoever reads
        // the info.
        static RuleInfo Rule(Sprite picture, LocalizedString title, LocalizedString words) => new()
        {
            m_RuleImage = picture,
            m_RuleTitle = title.Key,
            m_RuleDescription = words.Key,
        };
    }
}
