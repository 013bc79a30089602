using Content.Hud;
using Content.Level;
using Content.Story;
using Engine;
using Meta.Hud;
using Meta.Story;
using OvellPlugins.Tweens.Views;
using Rewards;
using Service;
using Velmora.BirdCollect;

namespace Content.Events;

/// <summary>The bird that brings things for collections: its tag and its introduction at home, its feed in levels, and the pictures of its things.</summary>
static class Bird
{
    public static readonly RepoTrigger Met = new("tutorials/bird"), Explained = new("tutorials/bird_window");

    /// <summary>Those that ship with the service are also the game's own.</summary>
    static Setting Settings => new ServiceSettings()["live_ops"]["bird_collect"];

    public static int FirstLevel => Settings["general"]["collections_start_level"].Number(1);

    public static void MarkMoviesAsSeen()
    {
        Met.SetTrigger();
        Explained.SetTrigger();
    }

    public static void AddTo(HomeScene home)
    {
        var wizard = home.AddPart(new BirdCollectWizard
        {
            m_InitilizeOnAwake = true,
            m_Loader = Stage.Loader(BirdWindow.Path),
            m_Parent = home.Windows.Rectangle,
            m_ButtonBirdCollect = Tag(home.Layout.RightEvents),
            m_DefaultInfoAsset = new("Bird's settings", Settings.Node!.ToJsonString()),
        });
        home.AddModule(new BirdCollectSceneModule
        {
            m_BirdCollectWizard = wizard,
            m_MovieManager = home.AddPart(new MovieManager { m_Sets = [new() { m_Trigger = Met, m_Tutorial = Introduction(home, wizard).Collection }] }),
        });
    }

    public static void AddTo(LevelScene level) => level.AddEvent(new BirdCollectionGameEventController { m_Reward = BirdFeedReward.Create(1, Art.Ui.IconFeed) });

    /// <summary>"daisy" of "coll_flowers" is the picture "collections/flowers-daisy".</summary>
    [Bundled]
    static IEnumerable<BundledObject> Bundles() =>
        from item in Settings["items"].Items
        let collection = item["collection_id"].Text
        let name = item["item_id"].Text
        select new BundledObject(BirdCollectionBundleManager.BundleOf(collection), name, () => Assets.Picture($"collections/{collection["coll_".Length..]}-{name}"), "collections");

    static Screenplay Introduction(HomeScene home, BirdCollectWizard wizard)
    {
        var guide = Guide.AddTo(home.Overlay);
        var links = home.AddPart(new BirdTutorialLinks
        {
            m_BirdCollectionWizard = wizard,
            m_StartLevelController = home.Find<StartLevelController>(),
            m_InterfaceController = home.Hud,
            m_PopupsCanvas = home.Windows.Get<Canvas>(),
        });
        return new Screenplay(home, "The bird comes")
            .Then(guide.Shield(true), new OpenInterfaceFrame { m_InterfaceController = home.Hud, m_DefaultInterfaceKeys = [HudKeys.Event] })
            .Call(links.WizardStartAnimation)
            .Wait(0.8f)
            .Lead(guide, wizard.m_ButtonBirdCollect.m_Button, new(1, 0), Texts.UiEvents.Bird.Meet)
            .Call(links.OpenBirdCollectionWindow, true);
    }

    static BirdCollectTag Tag(SceneObject column)
    {
        const float window = 66, windowY = 3, bird = 50, wayX = 420, wayY = 113;
        var root = column.Box("Bird", HomeHud.EventWidth, HomeHud.EventHeight);
        var button = root.RoundButton(Art.Ui.ButtonEvent, null, 96, y: 4);
        button.Name = "Bird's window";
        var empty = button.SceneObject.Picture(Art.Bird.Window, window, y: windowY);
        var visited = button.SceneObject.Picture(Art.Bird.Window, window, y: windowY);
        visited.SceneObject.Picture(Art.Ui.BirdSit, bird, y: -4);

        var flying = root.Box("Flying", bird, bird, -wayX, windowY - wayY);
        var flapping = ClipTrack.Of((Transform t) => t.LocalScale.Y, Curve.Through((0, 1), (0.15f, 0.85f), (0.3f, 1)));
        flying.Picture(Art.Ui.BirdSing, bird * 1.25f).SceneObject.Loop(0.3f, flapping);
        // It may pass what the player is clicking.
        flying.Add(new CanvasGroup { BlocksPointer = false });
        flying.Active = false;
        var tag = root.Add(new BirdCollectTag
        {
            m_BaseRectTransform = root.Rectangle,
            m_Button = button,
            m_Mark = button.SceneObject.Badge().SceneObject.Parent,
            m_WindowWithBird = visited.SceneObject,
            m_WindowWithoutBird = empty.SceneObject,
            m_Animation = flying.Add(new CTweenMoveLocalView
            {
                Offset = new(wayX, wayY),
                m_RandomYValue = 0,
                Time = 1.2f,
                Ease = OvellPlugins.Tweens.CTweenEase.EaseOutSine,
            }),
        });
        button.OnClick.Bind(tag.Click);
        return tag.Hidden();
    }
}
