using System.Numerics;
using Content.Board;
using Content.Rewards;
using Content.Services;
using Engine;
using Game.Delivery;
using Game.Ui;
using global::Rewards;
using Meta.Hud;
using Meta.Rooms;
using Meta.Story;
using RorirIzido;
using MoveDirection = RarozUzod.MoveDirection;
using TweenType = RarozUzod.TweenType;

namespace Content.Rooms;

/// <summary>How far a room is: its bar, the gifts on it, and what is shown when it is finished.</summary>
static class RoomProgress
{
    const string SparkPath = "Rooms/Spark", PieceBurstPath = "Rooms/PieceBurst", GiftBurstPath = "Rooms/GiftBurst";
    const string RewardPath = "Windows/RoomReward", InfoPath = "Windows/RoomInfo";

    public static void AddTo(HomeScene home, FurnitureShopsManager shops)
    {
        var bar = HudBar(home, shops);
        var wizard = shops.m_ProgressBarWizard = home.AddPart(new ProgressBarWizard
        {
            m_FurnitureShopsManager = shops,
            _interfaceController = home.Hud,
            m_Loader = Stage.Loader(SparkPath),
            m_ParticleShowExplosion = Stage.Loader(PieceBurstPath),
            m_ParticleFinalLoader = Stage.Loader(GiftBurstPath),
        });
        var gifts = shops.m_InterimRewardManager = home.AddPart(new InterimRewardManager { topProgressBar = bar });

        var popup = home.Windows.SceneObject.FullBox("Room reward");
        var flash = popup.Picture(Art.Effects.Glow, 1500).SceneObject.Add(new TweenPanel
        {
            m_OpenTime = 0.35f,
            m_CloseTime = 0.6f,
            m_CloseInfo = [new(TweenType.Fade, CTweenEase.Linear)],
        });
        gifts._furnitureManagementSceneModule = home.AddModule(new FurnitureManagementSceneModule
        {
            m_FurnitureShopsManager = shops,
            m_DialogManager = home.Dialogs,
            m_InterfaceController = home.Hud,
            m_InterimRewardManager = gifts,
            m_ProgressBarWizard = wizard,
            m_RewardController = popup.Add(new RoomRewardControllerPopup { m_RoomRewardControllerPrefab = Stage.Loader(RewardPath), m_EffectPanel = flash }),
            m_AnalyticsEvent = Reports.ToAll(),
            m_RewardLabel = Texts.UiRooms.Gift.Room,
            m_InterimRewardLabel = Texts.UiRooms.Gift.Stage,

            // The first room ends with a scene of its own, which leads on to the second.
            m_ConclusionConditions = new RoomIndexRequirementCondition { m_LogicOperator = LogicOperator.Equals, m_Index = 0 },
        });
        home.AddModule(new ProgressBarSceneModuleBehaviour { m_Wizard = wizard, m_InterimManager = gifts });
        MissingContent(home, shops);
    }

    // ---- bars

    const float TrackHeight = 28;

    static ProgressBarInterfacePanel HudBar(HomeScene home, FurnitureShopsManager shops)
    {
        const float width = 500, height = 92, wordsY = -19;
        const float barWidth = 424, barX = -8, barY = 14;
        var bar = home.Layout.Bar.Add<ProgressBarInterfacePanel>(HudKeys.ProgressBar, width, height);
        home.ShowInHud(HudKeys.ProgressBar);

        bar.timerText = bar.SceneObject.TimerPlate(170, 38, y: 66);
        bar.timerView = bar.timerText.SceneObject.Parent;
        var plate = bar.SceneObject.Plate(Art.Ui.Panel, width, height, borders: 0.5f);
        plate.Name = "Room info";
        plate.Pressable().HoverScale = 1;
        shops.m_ButtonRoomInfo.Add(plate.Add(new ButtonRoomInfo { m_PopupContaner = home.Windows.Transform, m_PreviewLoader = Stage.Loader(InfoPath) }));

        bar.m_RoomName = plate.Label("", 23, 300, 30, -66, wordsY, TextAnchor.MiddleLeft).Bold();
        bar.progressText = plate.Label("", 23, 100, 30, 166, wordsY, TextAnchor.MiddleRight).Bold(Kit.Teal);
        bar.progressBar = Track(plate, barWidth, barX, barY);
        bar.glare = plate.Picture(Art.Effects.Glow, barWidth * 1.3f, barX, barY, 110).Hidden();
        bar.m_FillSound = Audio.Sound(bar.SceneObject, Sounds.MeterFill, 0.6f);
        bar.m_BurstSound = Audio.Sound(bar.SceneObject, Sounds.Reward);
        (bar.parent, bar.m_MarkerTemplate) = Markers(bar.SceneObject, barWidth, barX, barY, 60);
        return bar;
    }

    /// <summary>The bar of a card or a window, with its count on it and its gifts above.</summary>
    public static RoomInfoProgressBar CardBar(SceneObject parent, float width, float x, float y)
    {
        var bar = parent.Box("Progress", width, TrackHeight, x, y);
        var track = Track(bar, width, 0, 0);
        var count = bar.Title("", 21, 90, TrackHeight, 50 - width / 2, 1, Kit.Ink);
        var (markers, marker) = Markers(bar, width, 0, 0, 48);
        return bar.Add(new RoomInfoProgressBar { progressBar = track, progressText = count, parent = markers, m_MarkerTemplate = marker });
    }

    /// <summary>A slider that only shows.</summary>
    public static Slider Track(SceneObject parent, float width, float x, float y)
    {
        const float rim = 3.5f;
        var track = parent.Band(Art.Ui.ProgressBack, width, TrackHeight, x, y);
        var area = track.AddChild("Fill area", Rectangle.Filling(rim, rim, rim, rim));
        var fill = area.FullBox("Fill").Add(new Image(Art.Ui.ProgressFill) { CatchesPointer = false });
        fill.BorderScale = (TrackHeight - 2 * rim) / Art.Ui.ProgressFill.Size.Y;
        return track.Add(new Slider { Fill = fill.Rectangle, Interactable = false, Looks = StateLooks.None });
    }

    /// <summary>The line along the foot of a track that markers stand on, and their template.</summary>
    static (Rectangle Line, SceneObject Marker) Markers(SceneObject parent, float width, float x, float y, float size)
    {
        var line = parent.Box("Gifts", width, 0, x, y - 18);
        var marker = line.Box("Gift", size, size).Hang(0, 0);
        marker.Add(new Image(Art.Ui.GiftMedium));
        marker.Pressable();
        var (shower, rewards) = Bubble(marker, size / 2 + 72);
        (shower.m_AutoHidden, shower.m_DelayTime) = (true, 2.5f);
        marker.Add(new SliderRewardButton { toolTip = rewards, interimRewardIcon = Art.Ui.GiftMedium, rewardIcon = Art.Ui.GiftLarge });
        marker.Active = false;
        return (line.Rectangle, marker);
    }

    /// <summary>A tooltip above an object, as wide as the rewards in it.</summary>
    static (ShowHiddenUI Shower, RewardUIView Rewards) Bubble(SceneObject host, float y)
    {
        var bubble = host.Tooltip(200, 116, y: y);
        bubble.Children[0].Add(new LayoutElement { IgnoresLayout = true });
        bubble.Add(new HorizontalLayoutGroup
        {
            Padding = new(26, 26, 8, 12),
            Spacing = 14,
            ChildAlignment = TextAnchor.MiddleCenter,
            ChildWidth = ChildSizing.Keep,
            ChildHeight = ChildSizing.Keep,
        });
        bubble.Add(new SizeFitter(FitMode.PreferredSize, FitMode.Unconstrained));
        var rewards = bubble.Add(new RewardUIView { m_Parent = bubble.Transform, m_PreviewSample = bubble.RewardPreview<SimpleRewardPreview>(64).Hidden() });
        return (host.Add(new ShowHiddenUI
        {
            m_RectTransformUI = bubble.Rectangle,
            m_CanvasGroupUI = bubble.Add(new CanvasGroup { Alpha = 0, BlocksPointer = false }),
            m_DefaultParams = [new AlphaDeafultSH(), new ScaleDeafultSH { m_Scale = new(0.6f) }],
            m_ShowAnimation = [new AlphaSH { m_To = 1, m_Duration = 0.1f }, new ScaleSH { m_Duration = 0.2f, m_Ease = CTweenEase.EaseOutBack }],
            m_HiddenAnimation = [new AlphaSH { m_Duration = 0.15f }],
        }), rewards);
    }

    // ---- effects

    [Asset(SparkPath)]
    static SceneObject Spark()
    {
        var tail = new Particles
        {
            Rate = 30, RatePerUnit = 9, Life = (0.35f, 0.6f), Speed = (0.1f, 0.7f), Size = (0.14f, 0.36f), Angle = (0, 360), Spin = (-200, 200),
            Sprites = [Art.Effects.Star], StartColors = new(Kit.Sunshine, Color.White), SizeOverLife = Bursts.Shrinking,
        };
        var head = new Particles
        {
            Duration = 2, Rate = 30, Life = 0.08f, Speed = 0, Size = 0.8f,
            Sprites = [Art.Effects.Glow], StartColor = Kit.Sunshine, StaysInWorld = false, IsAdditive = true,
        };
        var star = new Particles
        {
            Duration = 2, Rate = 60, Life = 0.04f, Speed = 0, Size = 0.9f,
            Sprites = [Art.Effects.Star], StartColor = Kit.Sunshine, StaysInWorld = false,
        };
        return OverHud(Bursts.Effect("Spark", 2, tail).With("Head", head).With("Star", star));
    }

    [Asset(PieceBurstPath)]
    static SceneObject PieceBurst() => OverHud(Bursts.Effect("Piece burst", 0.1f, Bursts.Wave(2.4f, 0.5f, Kit.Sunshine))
        .With("Sparks", Bursts.Sparks(14, 4, 0.7f, Kit.Sunshine, Color.White)));

    [Asset(GiftBurstPath)]
    static SceneObject GiftBurst() => OverHud(Bursts.Effect("Gift burst", 0.1f, Bursts.Flash(Art.Effects.Glow, 7, 0.6f, Kit.Sunshine))
        .With("Wave", Bursts.Wave(6, 0.6f, Kit.Cream))
        .With("Sparks", Bursts.Sparks(44, 10, 1.1f, Kit.Sunshine, Color.White, 0.5f)));

    static SceneObject OverHud(SceneObject effect)
    {
        foreach (var (index, part) in effect.FindAll<Particles>().Index())
            (part.Layer, part.Order) = ("UI", Stage.FlightOrder + index);
        return effect;
    }

    // ---- windows

    [Asset(RewardPath)]
    static SceneObject Reward()
    {
        var window = Frame.Bare(new RoomRewardController { CloseOnFadeClick = false });
        var root = window.SceneObject;

        var label = root.FullBox("Label");
        label.Halo(1000);
        label.Box("Confetti", 0, 0, y: 40).Hang(0.5f, 1).Add(new Particles
        {
            Loops = true, PlaysWhenEnabled = true, Rate = 42, Bursts = [new(0, 14)],
            Area = new(Stage.Widest, 10), IsAreaRound = false, StaysInWorld = false,
            Life = (3.5f, 4.5f), Speed = (20, 110), Gravity = 130,
            Size = (10, 18), Angle = (0, 360), Spin = (-300, 300),
            StartColors = new(Color.Parse("#FF6F61"), Kit.Sunshine, Color.Parse("#62C0B4"), Color.Parse("#B388FF")),
            ColorOverLife = Bursts.FadingFrom(0.8f),
        });
        window.m_LabelText = label.Arch(null, 720, y: 206).Get<Text>();
        window.m_LabelPanel = label.Fading();
        (window.m_PersLeftPanel, window.m_PersRightPanel) = (Guest(root, Characters.Tamsin, -1), Guest(root, Characters.Imola, 1));

        const float width = 480;
        var rows = root.Box("Gifts", width, 340, y: -16);
        rows.Add(new VerticalLayoutGroup { ChildAlignment = TextAnchor.MiddleCenter, ChildWidth = ChildSizing.Keep, ChildHeight = ChildSizing.Keep });
        window.m_GiftPlace = rows.Rectangle;
        window.m_HorizontalPrefab = root.Line(width, 190, spacing: 6);

        var place = root.Box("Place", 156, 180);
        window.m_GiftSample = place.AddChild(Made.By(RewardViews.Gift).CopyTemplate()).Get<GiftGroup>();
        place.Active = window.m_HorizontalPrefab.Active = false;

        window.m_FlyCurrency = RewardViews.Flight();
        window.m_ContinueText = root.TapHint(-280);
        window.m_CloseButton = root.Anywhere("Continue");
        return root;
    }

    static TweenPanel Guest(SceneObject window, Func<SkeletonData> who, int side)
    {
        var place = window.FullBox(side < 0 ? "Left" : "Right");
        var figure = place.Figure(who, 540, side * 450, 240, "happy");
        figure.SceneObject.Parent!.Hang(0.5f, 0);
        // Both raise the hand that is nearer to the gifts, where the screen's edge can't cut it.
        figure.Transform.LocalScale *= new Vector3(-side, 1, 1);
        var from = side < 0 ? MoveDirection.Left : MoveDirection.Right;
        return place.Add(new TweenPanel
        {
            m_OpenTime = 0.45f, m_CloseTime = 0.35f,
            m_OpenInfo = [new(TweenType.Move, CTweenEase.EaseOutCubic) { m_Direction = from }],
            m_CloseInfo = [new(TweenType.Move, CTweenEase.EaseInCubic) { m_Direction = from }],
        });
    }

    [Asset(InfoPath)]
    static SceneObject Info()
    {
        var frame = Frame.Of<DialogDirectionWindow>(null, 860, 480);
        const float wordsX = 212;
        var picture = Photo(frame.Body, 400, -178, 42);
        // Behind the gift, which a finished room has given.
        frame.Body.Icon(Art.Ui.IconCheck, 56, 332, -142);
        var gift = frame.Body.HudButton(Art.Ui.GiftLarge, 92, 332, -142);
        var hide = frame.Root.FullBox("Hide tooltip");
        hide.Add(new Image { Color = Color.Clear });
        var (tooltip, rewards) = Bubble(gift.SceneObject, 118);
        frame.Window.m_CloseButton = null;
        frame.Root.Add(new RoomInfoPreview
        {
            m_Window = frame.Window,
            m_ButtonClose = frame.Close,
            m_Label = frame.Title,
            m_BG = picture,
            m_Hero = frame.Body.Icon(Art.Characters.PortraitTamsin, 130, wordsX, 106),
            m_Description = frame.Body.Label("", 26, 320, 124, wordsX, -26),
            m_ProgressBar = CardBar(frame.Body, 630, -62, -146),
            m_ButtonReward = gift,
            m_ButtonCloseTooltipe = hide.Add(new Button { Looks = StateLooks.None, Shortcut = Key.Escape }).Hidden(),
            m_Tooltip = tooltip,
            m_Rewards = rewards,
        });
        gift.SceneObject.SiblingIndex = frame.Body.Children.Count - 1;
        return frame.Root;
    }

    /// <summary>The place for a room's picture, in a wooden frame.</summary>
    public static Image Photo(SceneObject parent, float width, float x, float y)
    {
        var height = width * 9 / 16;
        var mount = parent.Plate(Art.Ui.Panel, width + 22, height + 26, x, y, 0.4f);
        return mount.Box("Picture", width, height, y: 2).Add(new Image { CatchesPointer = false });
    }

    static void MissingContent(HomeScene home, FurnitureShopsManager shops)
    {
        (DirectionWindow Window, Text Words, Button Button) Notice(LocalizedString words)
        {
            var frame = Frame.Of<DirectionWindow>(Texts.UiRooms.Missing.Title, 660, 420, closes: false);
            var (message, button) = (frame.Message(words), frame.Foot(Texts.UiGeneral.Common.Continue));
            return (home.Add(frame.SeenOnce()), message, button);
        }
        var (online, offline) = (Notice(Texts.UiRooms.Missing.Online), Notice(Texts.UiRooms.Missing.Offline));
        home.AddModule(new FurnitureBundleRequestSceneModule
        {
            m_FurnitureShopsManager = shops,
            m_InterfaceController = home.Hud,
            m_InternetConnectionRestoredWindow = online.Window,
            m_InternetConnectionText = online.Words,
            m_CancelReloadApplicationButton = online.Button,
            m_BundleWindow = offline.Window,
            m_BundleWindowText = offline.Words,
            m_ContinueButton = offline.Button,
            m_InternetConnectionString = Texts.UiRooms.Missing.Online,
            m_ContinueString = Texts.UiGeneral.Common.Continue,
            m_ReloadString = Texts.UiGeneral.Common.Continue,
            m_DamageString = Texts.UiStart.Damage.Words,
        });
    }
}
