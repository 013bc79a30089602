using System.Numerics;
using Content.Level;
using Engine;
using Game.Services;
using Game.Ui;
using GameCore;
using Meta.Hud;
using Meta.Story;
using RorirIzido;
using Words = Texts.Tutorial.Booster;

namespace Content.Story;

/// <summary>The toolbox that brings the boosters before a level, how to take one along, and how to buy more moves.</summary>
static class BoosterLessons
{
    const string ToolboxPath = "Windows/Toolbox";

    public static void AddTo(HomeScene home, Guide guide)
    {
        var start = home.Find<StartLevelController>();
        var teacher = Teacher(home, guide, start);
        Screenplay IntoWindow(Screenplay movie) => movie
            .Call(start.ClickPlayButton)
            .Wait(0.5f)
            .Then(guide.Shield(false))
            .Call(teacher.TeachUse);

        var toolbox = home.AddPart(new StandardBoostersTutorialVariant
        {
            m_WindowReference = new(ToolboxPath),
            m_WindowParent = home.Windows.Transform,
            m_StartWindowButton = start.OpenButton,
            m_BoosterTutorFrame = new(),
        });
        var anywhere = Guide.PathOf(home.Overlay.Transform);
        toolbox.m_ToolBoxTutorialMovie = new Screenplay(home, "Toolbox")
            .Then(guide.Shield(true))
            .Call(toolbox.OpenTutorialWindow)
            .Wait(0.5f)
            .Then(guide.AwaitTap(anywhere))
            .Then(toolbox.m_BoosterTutorFrame)
            .Then(guide.AwaitTap(anywhere))
            .Behaviour;
        toolbox.m_StartLevelTutorialMovie = IntoWindow(new Screenplay(home, "After the toolbox").Call(toolbox.EndTutorial)).Behaviour;

        var more = new Screenplay(home, "More boosters")
            .Then(guide.Shield(true), guide.Say(Words.More, Vector2.Zero, waits: true))
            .Then(guide.Clear());
        var plain = home.AddPart(new SimpleBoostersTutorialVariant { m_TutorialMovie = IntoWindow(more).Behaviour });
        var manager = home.AddPart(new BoosterMetaTutorialManager
        {
            m_StartWindowButton = start.OpenButton,
            m_StartLevelController = start,
            m_TutorialVariants = [toolbox, plain],
        });
        home.AddModule(new BoosterTutorialSceneModule { m_BoosterTutorialController = teacher, m_TutorialManager = manager });
    }

    public static void AddTo(LevelScene level)
    {
        // Nobody has to buy: the darkness lets the pointer through to all else that the window offers.
        var guide = Guide.AddTo(level.Overlay);
        var tap = guide.AwaitTap("");
        var movie = new Screenplay(level, "Extra moves")
            .Then(guide.Darken("", 1.05f, blocks: false))
            .Then(guide.Point("", Vector2.UnitY), guide.Say(Words.Moves, new(0, 0.55f)), tap);
        level.Host.m_ExtraMovesTutorialController = level.AddPart(new ExtraMovesTutorialController
        {
            m_UseTutorial = movie.Behaviour,
            m_Clearing = new Screenplay(level, "After extra moves").Then(guide.Clear()).Behaviour,
            m_Tap = tap,
        });
    }

    static BoosterTutorialController Teacher(HomeScene home, Guide guide, StartLevelController start)
    {
        var use = new Screenplay(home, "Take a booster").Lead(guide, null, Vector2.UnitX, Words.Take, place: new(0, 0.8f)).Behaviour;
        var simple = home.AddPart(new SimpleBoosterTutorial
        {
            m_StartLevelController = start,
            m_BoosterTutorial = use,
            m_BoosterData = Made.By(BoosterShop.Data),
            m_NewBooster = Words.New,
            m_BoosterPreviewWindow = home.Add(Preview()),
        });
        var paid = home.AddPart(new ProgressiveBoosterTutorial
        {
            m_StartLevelController = start,
            m_UseBoosterTutorial = use,
            m_BoosterShopController = start.BoosterShop,
            m_InterfaceController = home.Hud,
            m_TopInterface = [HudKeys.Cristal],
        });
        var crystals = new AddCrystalsFrame
        {
            m_TargetPath = Guide.PathOf(home.Find<ViewCristalPanel>()),
            m_SpawnSample = Made.By(Crystal),
            m_ScaleCurve = Curve.Through((0, 0), (0.3f, 1), (1, 0.6f)),
        };
        crystals.m_OnFirstCristalGet.Bind(paid.UpdateViewedCount);
        paid.m_AddCristalsTutorial0 = new Screenplay(home, "Crystals for a booster")
            .Then(guide.Shield(true))
            .Call(paid.ShowTopInterface)
            .Wait(0.4f)
            .Then(crystals)
            .Behaviour;
        paid.m_AddCristalsTutorial1 = new Screenplay(home, "Buy a booster")
            .Then(guide.Say(Words.Buy, new(0, 0.9f), waits: true))
            .Then(guide.End())
            .Behaviour;
        return home.AddPart(new BoosterTutorialController
        {
            m_TutorialVariantsDictionary = { [ABCohort.A1] = simple, [ABCohort.A2] = simple, [ABCohort.B] = paid },
        });
    }

    [Asset("Story/Crystal")]
    static SceneObject Crystal()
    {
        var crystal = new SceneObject("Crystal");
        var picture = crystal.AddChild("Picture").Add(new SpriteRenderer { Sprite = Art.Ui.IconCrystal, Layer = "UI", Order = Stage.FlightOrder });
        picture.Transform.LocalScale = new(0.6f);
        return crystal;
    }

    static Frame<BoosterPreviewWindow> Preview()
    {
        var frame = Frame.Of<BoosterPreviewWindow>(null);
        frame.Window.m_Title = frame.Title;
        frame.Window.m_Icon = frame.Hero(Art.Ui.PreBombs);
        frame.Window.m_Body = frame.Message(null);
        frame.Foot(Texts.UiGeneral.Common.Claim).OnClick.Bind(frame.Window.CloseWindow);
        return frame;
    }

    [Asset(ToolboxPath)]
    static SceneObject Toolbox()
    {
        const float size = 380;
        var window = Frame.Bare(new BoosterTutorialWindow
        {
            m_TapToCollect = Words.Collect,
            m_CloseOnFadeClick = false,
            m_InterfaceWindowKeys = [HudKeys.PlayButton],
        });
        var root = window.SceneObject;
        var data = Made.By(BoosterShop.Data);
        window.m_TopText = Unseen(root.Title(Words.Toolbox, 54, 900, 70, y: 280));
        window.m_TopText2 = Unseen(root.Title(Words.ToolboxText, TypeSize.Heading, 900, 50, y: 218, rim: Kit.Ink));
        window.m_BottomText = Unseen(root.Title(Words.Open, TypeSize.Heading, 700, 50, y: -290, rim: Kit.Ink));

        var stand = root.Box("Stand", 0, 0, y: -20);
        window.m_Shine = stand.Picture(Art.Effects.Rays, 680);
        window.m_Shine.Color = Kit.Sunshine.WithAlpha(0.7f);
        window.m_Shine.SceneObject.Add(new Turning { Speed = -14 });
        var floating = stand.Box("Floating", 0, 0);
        window.m_MoveLocalView = Bob(floating);
        window.m_ClosedToolBox = floating.Picture(Art.Ui.Toolbox, size);
        window.m_OpenToolbox = window.m_ClosedToolBox.SceneObject.Picture(Art.Ui.ToolboxOpen, size).Hidden();
        var open = window.m_OpenToolbox.SceneObject;
        window.m_Boosters = [.. Enumerable.Range(0, 3).Select(i =>
        {
            var place = open.Box($"Booster {i}", 0, 0, (i - 1) * 78, -16);
            return Booster(place, data.m_BoosterIcons[i], data.m_BoosterName[i]);
        })];
        window.m_OpenToolboxFront = open.Picture(Art.Ui.ToolboxFront, size);
        window.boosterPlaces = [.. Enumerable.Range(0, 3).Select(i => root.Box($"Place {i}", 0, 0, (i - 1) * 290, 40).Transform)];
        window.controlPoints = [.. Enumerable.Range(0, 3).Select(i => root.Box($"Bend {i}", 0, 0, (i - 1) * 120, 320).Transform)];
        return root;
    }

    static BoosterTutorialObject Booster(SceneObject place, Sprite icon, Game.Delivery.LocalizedString name)
    {
        var floating = place.Box("Floating", 0, 0);
        var shine = floating.Picture(Art.Effects.Glow, 330);
        shine.Color = Kit.Sunshine.WithAlpha(0);
        return place.Add(new BoosterTutorialObject
        {
            m_Shine = shine,
            m_Booster = floating.Icon(icon, 160),
            m_BoosterName = Unseen(place.Title(name, TypeSize.Body, 284, 44, y: -120, rim: Kit.Ink)),
            m_MoveLocalView = Bob(floating),
        });
    }

    static CTweenMoveFromTo Bob(SceneObject part) => part.Add(new CTweenMoveFromTo
    {
        End = new(0, 12),
        Time = 1.8f,
        Ease = CTweenEase.EaseInOutSine,
        Loop = CTweenLoop.PingPong,
    });

    static Text Unseen(Text text)
    {
        text.Color = text.Color.WithAlpha(0);
        return text;
    }
}
