/*
 * Builds what the win streak shows and connects it to the home, level and story scenes. The AddTo
 * methods put a controller or a dialog starter into their scene, and those for home and level hand
 * over the reward model that Model makes. The model's skin holds loaders for asset paths, and the
 * methods marked with these paths build the objects, so control runs from model to loader to
 * builder. Grid and Sample are shared by the views that show rewards. The skin's name ties
 * together the model, the story's dialog and the saved event data.
 */
using System.Numerics;
using Content.Hud;
using Content.Level;
using Content.Rewards;
using Content.Story;
using DataManagement;
using Engine;
using Game.Events;
using Game.Ui;
using GameCore;
using Interfaces;
using Meta.Hud;
using Meta.Story;
using Rewards;
using Attribute = GameCore.Attribute;
using Words = Texts.UiEvents.Streak;

namespace Content.Events;

/// <summary>The win streak, as a flame that every win feeds.</summary>
static class WinStreak
{
    /// <summary>
    /// The key of the model's one entry in m_Skins. The dialog starter names it too, and MarkAsSeen
    /// passes it to the saved event data, so these have to change together.
    /// </summary>
    public const string Skin = "flame";

    /// <summary>As the service's own settings have it.</summary>
    public const int FirstLevel = 15;

    /// <summary>
    /// The story's RepoTrigger and the skin's m_IntroTriggerKey both take this key, and have to
    /// hold the same string to mean the same trigger.
    /// </summary>
    const string IntroKey = "events/win_streak/flame";
    /// <summary>
    /// Constants, since an attribute takes nothing else. Each path is used twice: by the Asset
    /// attribute of the method that builds the object, and by the loader that asks for it.
    /// </summary>
    const string WindowPath = "Windows/WinStreak", ButtonPath = "WinStreak/Button", HomeShieldPath = "WinStreak/HomeShield", ShieldPath = "WinStreak/Shield";
    const string BonusPath = "WinStreak/Bonus", WarningPath = "WinStreak/Warning", CoverPath = "Screens/CoverWinStreak";
    const float ShieldWidth = 290, ShieldHeight = 164, ShieldMargin = 12;

    /// <summary>
    /// The number of pictures is the number of stages: Window makes a pair of cards for each, and
    /// index i stands for i + 1 wins.
    /// </summary>
    static Sprite[] Flames => [Art.Ui.Streak1, Art.Ui.Streak2, Art.Ui.Streak3, Art.Ui.Streak4, Art.Ui.Streak5];

    /// <summary>
    /// The manager becomes a part of the scene first, and the module gets what AddPart returns.
    /// StartLevelController is looked up while this runs, so the scene must have it by then.
    /// </summary>
    public static void AddTo(HomeScene home) => home.AddModule(new WinStreakSceneModuleBehaviour
    {
        m_WinstreakManager = home.AddPart(new WinstreakEventManager
        {
            m_Model = Made.By(Model),
            m_SceneLoader = new() { m_Loader = Stage.Loader(CoverPath) },
            m_SceneController = home.Controller,
            m_ViewParent = home.Windows.Transform,
            m_ButtonParent = home.Layout.LeftEvents.Transform,
            m_ProgressShieldTransform = AboveWindows(home),
            m_StartLevelController = home.Find<StartLevelController>(),
        }),
    });

    public static void AddTo(LevelScene level) => level.AddEvent(new WinStreakGameEventController
    {
        m_Model = Made.By(Model),
        m_ViewParent = AboveWindows(level),
        m_WarningText = Words.Warning,
        m_LevelCondition = level.Panels.level_condition,
    });

    /// <summary>
    /// Spreads the starters that are already there into a new list and puts this one behind them,
    /// so those of other events stay. A second call would add the dialog twice.
    /// </summary>
    public static void AddTo(StoryScene story) => story.Teller.m_EventDialogStarters =
    [
        .. story.Teller.m_EventDialogStarters,
        new WinStreakDialogStarter
        {
            m_EventTrigger = new RepoTrigger(IntroKey),
            m_EventSkin = Skin,
            m_WinStreakIntroTutorial = new Screenplay(story, "Win streak").Wait(0.8f).Tell(story.Find<DialogWizard>(), "win-streak", "introduction").Behaviour,
        },
    ];

    /// <summary>For a player who has heard of it, and seen its stages in this round.</summary>
    public static void MarkAsSeen()
    {
        // UpdateCurrentSkinDialogState isn't told which skin is meant, so Validate goes first,
        // with the info that names it. Save comes last, to include the changes of the calls before
        // it.
        var streak = DataManager<EventDataManager>.Data.GetEvent<WinStreakEventData>();
        streak.Validate(new WinstreakEventInfo { Skin = Skin });
        streak.UpdateCurrentSkinDialogState(true);
        streak.SetSkinMetaPreview(Skin);
        DataManager<EventDataManager>.Save();
    }

    /// <summary>Rewards of one kind add up, so a stage can have a petard or a bomb but not both.</summary>
    [Asset("WinStreak/Model")]
    public static WinstreakEventModel Model() => new()
    {
        m_RewardsDictionary =
        {
            ["Petard"] = new SingleDynamiteReward { m_Icon = Art.Board.Power1Petard, m_Attributes = [new(AttributeType.BangPowerup, BangType.Petard)] },
            ["Bomb"] = new SingleDynamiteReward { m_Icon = Art.Board.Power2Bomb, m_Attributes = [Bomb] },
            ["TwoBombs"] = new Booster0Reward { m_Icon = Art.Ui.PreBombs, m_Attributes = [Bomb, Bomb] },
            ["Rainbow"] = new Booster1Reward { m_Icon = Art.Ui.PreRainbow, m_Attributes = [new(AttributeType.Rainbow)] },
            ["Turns"] = new TurnsReward
            {
                m_Icon = Art.Ui.IconMoves,
                m_Attributes = [new(AttributeType.AddTurns)],
                m_ViewPrefab = Made.By(Moves).Get<BoosterRewardUIView>(),
            },
        },
        m_Skins =
        {
            [Skin] = new()
            {
                ViewLoader = Stage.Loader(WindowPath),
                ButtonLoader = Stage.Loader(ButtonPath),
                ProgressShieldLoader = Stage.Loader(HomeShieldPath),
                GameViewLoader = Stage.Loader(BonusPath),
                GameProgressShieldLoader = Stage.Loader(ShieldPath),
                GameLoseWarningShieldLoader = Stage.Loader(WarningPath),
                m_StartDialogFadeString = Words.Meanwhile,
                m_IntroTriggerKey = IntroKey,
            },
        },
    };

    /// <summary>
    /// Makes a new attribute at each reading, so TwoBombs gets two of them, not one listed twice.
    /// </summary>
    static Attribute Bomb => new(AttributeType.BangPowerup, BangType.Bomb);

    [Asset(ButtonPath)]
    public static SceneObject Button() => HomeHud.EventMenuButton(Art.Ui.Streak3, "Win streak");

    [Asset(WindowPath)]
    public static SceneObject Window()
    {
        var frame = Frame.Of<DirectionWindow>(Words.Title, 940, 590);
        // Its upper edge is at the frame's Top, 219, and its lower one at 151, just above the row,
        // which reaches from -150 to 150.
        var rules = frame.Body.Label(Words.Rules, 26, frame.Width, 68, y: frame.Top - 34);
        // The cards just fit: 940 less two margins of 52 leaves 836, and five cards of 162 with
        // four gaps of 6 take 834. A sixth stage would need narrower ones.
        var row = frame.Body.Line(frame.Width, 300, y: 0, spacing: 6);
        // ToArray matters: the view's two lists each go through the stages, and a lazy sequence
        // would build all the cards again for the second.
        var stages = Flames.Select((flame, i) => (
            Open: StageCard(row, flame, i + 1, isReached: true),
            Closed: StageCard(row, flame, i + 1, isReached: false))).ToArray();
        var play = frame.Foot(Texts.UiHome.Start.Play);
        // The window also comes by itself, and a second click there would begin a level.
        play.IsWeighty = true;
        // Both lists keep the order of Flames, so the same index in either means the same stage.
        return frame.Root.Add(new WinstreakMetaView
        {
            m_Window = frame.Window,
            m_RulesText = rules,
            m_OpenRewards = [.. stages.Select(stage => stage.Open)],
            m_ClosedRewards = [.. stages.Select(stage => stage.Closed)],
            m_Timer = frame.Body.TimerPlate(x: -300, y: frame.FootY).Timer<HoursTimerUI>(),
            m_OpenButton = play,
        }).SceneObject;
    }

    static WinStreakRewardObject StageCard(SceneObject row, Sprite flame, int wins, bool isReached)
    {
        var card = row.Plate(isReached ? Art.Ui.RowOwn : Art.Ui.Paper, 162, 292, borders: 0.85f);
        // A new window has the cards of stages not yet reached active. Their reached twins are
        // built into the same row, but inactive.
        card.Active = !isReached;
        if (isReached)
            card.Shine(170, y: 84);
        card.Icon(flame, 104, y: 88).Color = Color.White.WithAlpha(isReached ? 1 : 0.45f);
        card.Title($"{wins}", 40, 60, 50, y: 42, rim: isReached ? Kit.Berry : Kit.Ink);
        if (isReached)
            card.Icon(Art.Ui.IconCheck, 44, 52, 120);
        // The grid is 144 square around -58, so it ends at 14, just below the number, whose box
        // begins at 42 - 25 = 17.
        return card.Add(new WinStreakRewardObject { m_Grid = Grid(card, 72, y: -58), m_Sample = Sample(card) });
    }

    /// <summary>
    /// The plate is the one that a level shows, with another view on it, so a change in ShieldOf
    /// shows in both scenes.
    /// </summary>
    [Asset(HomeShieldPath)]
    public static SceneObject HomeShield() => ShieldOf(new WinStreakProgressShieldMetaView());

    [Asset(ShieldPath)]
    public static SceneObject Shield() => ShieldOf(new WinStreakProgressShieldView());

    /// <summary>In the upper left corner, above whoever stands beside the window. Without rewards it says how to get some.</summary>
    static SceneObject ShieldOf(WinStreakProgressShieldView view)
    {
        var root = new SceneObject("Win streak shield", Rectangle.Filling());
        var popup = root.FullBox("Popup");
        // The position is that of the plate's middle, counted from the upper left corner: 12 + 290
        // / 2 = 157 to the right and 12 + 164 / 2 = 94 down, which leaves 12 free at both edges.
        var plate = popup.Plate(Art.Ui.Panel, ShieldWidth, ShieldHeight, ShieldMargin + ShieldWidth / 2, -ShieldMargin - ShieldHeight / 2, 0.5f).Hang(0, 1);
        plate.Name = "Streak";
        view.m_Popup = popup.Add(new DirectionPopup { Direction = -Vector2.UnitY, Distance = 60, OutTime = 0.16f, m_MoveBackOnClose = true }).Hidden();
        (view.m_shieldImage, view.m_ViewButton) = (plate.Get<Image>(), plate.Pressable());
        view.m_shieldImage!.CatchesPointer = false;

        plate.Icon(Art.Ui.Streak1, 92, -70, 22).Color = Color.White.WithAlpha(0.45f);
        // Hint and paper share this box, so its CanvasGroup fades both at once, while the pale
        // flame and the timer outside it stay.
        var changing = plate.FullBox("Rewards");
        const int paperX = 56, paperY = 2, cell = 87;
        view.m_Hint = changing.Label(Words.Hint, 22, 124, 112, paperX, paperY).Bold().SceneObject;
        // The flame on it lies over the pale one, on the same side in every language.
        var paper = changing.Plate(Art.Ui.Paper, 136, 126, paperX, paperY, 0.85f);
        // Counted from the paper's middle at 56, so -126 leads back to -70, where the pale flame
        // is. If the paper moves, this has to make up for it.
        paper.Icon(Art.Ui.Streak3, 104, -126, 26);
        (view.m_CanvasGroup, view.m_FadeImage) = (changing.Add<CanvasGroup>(), paper.Get<Image>());
        // Laid out with cells of 87, the grid is 174 square; the scale of 0.62 brings it to about
        // 108, which fits on the paper of 136 by 126. m_DefaultCellSize has to name the same cell.
        view.m_RewardLayoutGroup = Grid(paper, cell);
        view.m_Sample = Sample(paper);
        view.m_DefaultCellSize = cell;
        view.m_RewardLayoutGroup.Transform.LocalScale = new(0.62f);
        view.m_Timer = plate.TimerPlate(112, 32, -72, -44, hasClock: false).Timer<HoursTimerUI>();
        view.m_Particles = plate.Sparkles(56);
        return root.Add(view).SceneObject;
    }

    [Asset(BonusPath)]
    public static SceneObject Bonus()
    {
        var view = Frame.Bare(new WinStreakGameView());
        var root = view.SceneObject;
        root.Shine(620);
        root.Icon(Art.Ui.Streak3, 130, y: 282);
        root.Arch(Words.Title, 520, y: 180);
        // Takes no room itself. Grid and sample lie in it, so the group's Alpha of 0 hides the
        // rewards until it is raised.
        var flying = root.Box("Flying", 0, 0);
        (view.m_FlyParent, view.m_RewardCanvasGroup) = (flying.Rectangle, flying.Add(new CanvasGroup { Alpha = 0 }));
        (view.m_RewardLayoutGroup, view.m_Sample) = (Grid(flying, 130, y: -30), Sample(flying));
        return root;
    }

    [Asset(WarningPath)]
    public static SceneObject Warning()
    {
        var root = new SceneObject("Streak at stake", new Rectangle(MovesOffer.StakeWidth, MovesOffer.StakeHeight));
        // Flame and rewards stand side by side: the flame of 150 around -76 ends at -1, and the
        // grid of 152 around 76 begins at 0.
        root.Icon(Art.Ui.Streak3, 150, -76, 4);
        return root.Add(new WinstreakLoseWarningObject { m_Grid = Grid(root, 76, 76), m_Sample = Sample(root), m_SetCustomLayout = true }).SceneObject;
    }

    [Asset("WinStreak/Moves")]
    public static SceneObject Moves()
    {
        var moves = new SceneObject("Moves", new Rectangle(100, 100));
        moves.Add(new Image(Art.Ui.IconMoves) { PreserveAspect = true, CatchesPointer = false });
        var count = moves.Title("+2", 52, 0, 0, rim: Kit.Teal);
        // The anchors span 0.8 of the width and 0.62 of the height, so the count covers 80 by 62
        // of the icon's 100 by 100, towards the lower right.
        count.Rectangle.SetAnchors(new(0.2f, 0.1f), new(1, 0.72f));
        count.Settings = count.Settings with { MinSize = 12 };
        return moves.Add(new BoosterRewardUIView { m_CountText = count, m_Prefix = "+" }).SceneObject;
    }

    [Asset(CoverPath)]
    public static SceneObject Cover()
    {
        // Bare tunes a TweenPanel to open in 0.21 and close in 0.16 seconds, so the longer times
        // have to be set after it. It is told not to dim, since the shade is added here and made
        // opaque.
        var panel = Frame.Bare(new TweenPanel { m_IsActive = true }, dims: false);
        (panel.m_OpenTime, panel.m_CloseTime) = (0.8f, 0.6f);
        panel.SceneObject.Shade().Color = Kit.Dusk.WithAlpha(1);
        panel.SceneObject.Shine(520, y: 70);
        panel.SceneObject.Icon(Art.Ui.Streak3, 220, y: 80);
        panel.SceneObject.Title("", TypeSize.Header, 1000, 80, y: -130);
        return panel.SceneObject;
    }

    static Transform AboveWindows(Stage stage) => stage.AddCanvas("Win streak", "UI", 31).Transform;

    /// <summary>
    /// Two columns in a box of two by two cells, so four rewards fit, and a fifth would begin a
    /// third row beyond the box.
    /// </summary>
    static GridLayoutGroup Grid(SceneObject parent, float cell, float x = 0, float y = 0) => parent.Box("Grid", 2 * cell, 2 * cell, x, y)
        .Add(new GridLayoutGroup
        {
            CellSize = new(cell),
            Constraint = GridConstraint.FixedColumnCount,
            ConstraintCount = 2,
            ChildAlignment = TextAnchor.MiddleCenter,
        });

    /// <summary>
    /// Hangs beside the grid, not in it, so that the layout doesn't count it as a reward.
    /// </summary>
    static Image Sample(SceneObject parent) => parent.Icon(Art.Board.Power2Bomb, 80).Hidden();
}
