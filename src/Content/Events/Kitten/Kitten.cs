using System.Numerics;
using Content.Hud;
using Content.Level;
using Content.Rewards;
using Engine;
using Game.Events;
using Game.Ui;
using Rewards;

namespace Content.Events;

/// <summary>Feeding the kitten: its button and two windows at home, and its corner of the reward window.</summary>
static class Kitten
{
    const float BannerWidth = 560;

    static Sprite[] GiftPictures => [Art.Ui.GiftSmall, Art.Ui.GiftMedium, Art.Ui.GiftLarge];

    static List<RewardCollection> Gifts =>
    [
        Gift(("Booster0", 1)),
        Gift(("Cristal", 10), ("Booster2", 1)),
        Gift(("Cristal", 20), ("UnlimitedLife", 1800)),
    ];

    public static void AddTo(HomeScene home)
    {
        var button = HomeHud.AddEventButton(home.Layout.RightEvents, Art.Ui.KittenBowl);
        (button.Root.Name, button.Root.Active) = ("Kitten", false);

        var info = Frame.Of<DirectionWindow>(Texts.UiEvents.Kitten.Title, 680, 590);
        info.Root.Name = "Kitten window";
        const float catSize = 88, catX = -50, catY = 2;
        var banner = Banner(info, Art.Kitten.Banner);
        var cat = Figure(banner.SceneObject, catSize, catX, catY);
        var food = Bowl(banner.SceneObject);
        var bar = Bar(info.Body, 470, -36, -48);
        var rules = info.Message(Texts.UiEvents.Kitten.Rules, top: -78);
        var (ok, time) = (info.Foot(Texts.UiGeneral.Common.Ok), banner.SceneObject.TimerPlate(240, 66, 150, 64, hasClock: false));
        // Two lines, with room about them.
        time.Settings = time.Settings with { MaxSize = 19 };
        ok.OnClick.Bind(info.Window.CloseWindow);

        var thanks = Frame.Of<DirectionWindow>(Texts.UiEvents.Kitten.Full, 680, 540);
        thanks.Root.Name = "Kitten's thanks";
        var feast = Banner(thanks, Art.Kitten.BannerFinish);
        var fed = Figure(feast.SceneObject, catSize, catX, catY);
        (fed.Data, fed.StartAnimation) = (Made.By(KittenFigures.Kitten), "purr");
        Bowl(feast.SceneObject);
        feast.SceneObject.Sparkles().PlaysWhenEnabled = true;
        thanks.Message(Texts.UiEvents.Kitten.Thanks, top: -20);
        thanks.Foot(Texts.UiGeneral.Common.Continue).OnClick.Bind(thanks.Window.CloseWindow);
        thanks.SeenOnce();

        home.AddModule(new FeedKittenSceneModuleBehaviour
        {
            m_FeedKittenEventManager = home.AddPart(new FeedKittenMetaEventManager
            {
                m_EventIcon = button.Root,
                m_InfoButton = button.Button,
                m_EventTimerText = button.Time,
                m_InfoWindowText = time,
                m_EventInfoWindow = home.Add(info),
                m_EventCompleteWindow = home.Add(thanks),
                m_ProgressBackground = bar.Back,
                m_ProgressForeground = bar.Fill,
                m_ProgressText = info.Body.Label("", TypeSize.Number, 80, 44, 258, -46).Bold(Kit.Teal),
                m_BannerImage = banner,
                m_BannerPath = Art.Kitten.Banner.Name,
                m_BannerFinishImage = feast,
                m_BannerFinishPath = Art.Kitten.BannerFinish.Name,
                m_FoodImages = food,
                m_GiftSprites = GiftPictures,
                m_RewardsList = Gifts,
                m_GiftTemplate = GiftPreview(info.Body, 74, opensUp: true),
                m_GiftOffset = new(20, 6),
                m_CatSpine = cat,
                m_DataAssetPath = KittenFigures.KittenPath,
                m_IdleKeys = ["wait", "beg"],
                m_AsleepKey = "purr",
                m_RulesText = rules,
                m_MeowEventString = KittenFigures.Meow,
                m_MeowSoundController = Audio.Sound(info.Root, Sounds.KittenMeow, 0.5f),
            }),
        });
    }

    public static void AddTo(LevelScene level)
    {
        var root = level.AddCanvas("Kitten", "UI", 35);
        var panel = root.Plate(Art.Ui.Panel, 296, 176, -160, -166, 0.5f).Hang(1, 1);
        var floor = panel.Picture(Art.Kitten.Banner, 264, y: 24);
        var (cat, bowl) = (Figure(panel, 48, -24, 30), Figure(panel, 40, 34, 2));
        var bar = Bar(panel, 256, 0, -50);
        level.AddEvent(new FeedKittenGameEventController
        {
            m_RootTransform = root.Transform,
            m_EventWindow = panel.Add(new TweenPanel { m_OpenTime = 0.3f }).Hidden(),
            m_Floor = floor,
            m_ProgressBackground = bar.Back,
            m_ProgressForeground = bar.Fill,
            m_ProgressText = panel.Title("", 26, 80, 34, -88, 52, Kit.Teal),
            m_RewardsList = Gifts,
            m_GiftSprites = GiftPictures,
            m_GiftTemplate = GiftPreview(panel, 54, opensUp: false),
            m_GiftOffset = new(32, 4),
            m_CatSpine = cat,
            m_FoodSpine = bowl,
            m_SpinePaths = [KittenFigures.KittenPath, KittenFigures.BowlPath],
            m_CatIdleKeys = ["ask", "sit"],
            m_CatHappyKeys = ["eat", "purr"],
            m_FoodActiveKeys = KittenFigures.Filling,
            m_FoodStaticKeys = KittenFigures.Holding,
            m_MeowEventString = KittenFigures.Meow,
            m_MeowSoundController = Audio.Sound(root, Sounds.KittenMeow, 0.5f),
            m_AnalyticsEvent = Services.Reports.ToAll(),
        });
    }

    static RewardCollection Gift(params (string Key, int Count)[] rewards) => new()
    {
        m_Rewards = [.. rewards.Select(reward => Reward.GetRewardType(reward.Key, out var kind)
            ? Reward.Create(kind, Made.By(Rewards.RewardIcons.Icons).m_Dictionary[reward.Key], reward.Count)
            : throw new ContentException($"there is no reward {reward.Key}"))],
    };

    static Image Banner(Frame<DirectionWindow> frame, Sprite picture) => frame.Body.Picture(picture, BannerWidth, y: frame.Top - 108);

    /// <summary>The place of a figure that the game loads; the size is what one of its units takes.</summary>
    static Skeleton Figure(SceneObject parent, float size, float x, float y)
    {
        var place = parent.Box("Figure", 0, 0, x, y);
        place.Transform.LocalScale = new(size);
        return place.Add<Skeleton>();
    }

    /// <summary>Gives its helpings.</summary>
    static Image[] Bowl(SceneObject banner)
    {
        const float size = 108;
        var bowl = banner.Box("Bowl", size, size, 66, -44);
        Image[] food = [.. KittenFigures.Food.Select(helping => bowl.Picture(helping, size))];
        foreach (var helping in food)
            helping.SceneObject.SiblingIndex = 0;
        bowl.Picture(Art.Kitten.Bowl, size);
        return food;
    }

    static (Image Back, Image Fill) Bar(SceneObject parent, float width, float x, float y)
    {
        var bar = parent.Box("Bar", width, Kit.ProgressHeight, x, y);
        var fill = bar.Progress(0, width);
        return (bar.Children[0].Get<Image>()!, fill);
    }

    /// <summary>It hangs by the left end of a bar.</summary>
    static FeedCatGiftPreview GiftPreview(SceneObject parent, float size, bool opensUp)
    {
        var gift = parent.Box("Gift", size, size).Hang(0, 0.5f);
        var icon = gift.Icon(Art.Ui.GiftSmall, size);
        var way = opensUp ? 1 : -1;
        var bubble = gift.Box("Bubble", 0, 0, y: way * size * 0.45f);
        // The last gift stands by the edge of its window, or of the screen: so bubbles reach further to the other side.
        var (width, height, aside) = opensUp ? (2.5f * size, 1.45f * size, -10) : (2.8f * size, 1.6f * size, -28);
        var paper = bubble.Tooltip(width, height, aside, way * (height / 2 + 20), pointsUp: !opensUp);
        paper.Children[0].Rectangle.AnchoredPosition -= new Vector2(aside, 0);
        var line = paper.Line(size * 2, size, y: 4, spacing: 14);
        var preview = gift.Add(new FeedCatGiftPreview
        {
            m_GiftIcon = icon,
            m_Bubble = bubble.Transform,
            m_GiftsAnchor = line.Transform,
            m_RewardTemplate = line.RewardPreview<SimpleRewardPreview>(size * 0.8f).Hidden(),
        });
        icon.SceneObject.Pressable().OnClick.Bind(preview.Click);
        return preview.Hidden();
    }
}
