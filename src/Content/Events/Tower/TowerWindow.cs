/*
 * Builds the scrolling tower with its climber, the two panels that slide in beside it, and the
 * shows for the chest and for the choice of a frame, and ties them to one TowerOfChampionsView.
 * Make sets the order: the back layer, then AddTower, which fills it and returns the chest's
 * place, then the two sides, then the shows, of which Chest needs that place. Layer gives a part
 * its own canvas, and the order constants decide what covers what. Floor, Balcony, Prize, Choice
 * and AddedTime are assets of their own, handed on as samples through Made.By.
 */
using System.Numerics;
using Content.Hud;
using Content.Rewards;
using Engine;
using Game.Delivery;
using Game.Shop;
using Game.Ui;
using Interfaces;
using Meta.Hud;
using Meta.Story;
using Rewards;
using RorirIzido;
using Velmora.TowerOfChampions.AnimationReward;
using Velmora.TowerOfChampions.View;
using Words = Texts.UiEvents.Toc;

namespace Content.Events;

/// <summary>The tower before the sky, between its rules and its prizes; and the chest and the frames that come over it at the top.</summary>
static class TowerWindow
{
    /// <summary>
    /// The model in Tower also takes this path, as its key evaluator, so it is more than a place to
    /// load from.
    /// </summary>
    public const string Path = "Windows/Tower";

    /// <summary>
    /// The panels stand clear of the tower: their inner edge is 440 - 372 / 2 = 254 from the
    /// middle, and a floor ends at 232. Side works out its way from the same numbers.
    /// </summary>
    const float FloorWidth = 464, FloorHeight = 212, PanelWidth = 372, SideX = 440;

    // From back to front, between the fade and the windows. The HUD lies among them.
    const int SkyOrder = 12, ClimberOrder = 13, TipOrder = 14, ShadeOrder = 15, BlockerOrder = Stage.HudOrder + 1;

    [Asset(Path)]
    public static SceneObject Make()
    {
        var root = new SceneObject("Tower", Rectangle.Filling());
        var view = root.Add(new TowerOfChampionsView { m_Loader = Tower.Cover, m_ClimbSound = Sounds.GoalCollected, m_FallSound = Sounds.WoodHit });
        var tutorial = root.Add(new AnimationTutorial { m_TowerView = view, m_Trigger = new RepoTrigger("tutorials/tower") });
        // Has to come first, as AddTower and Shade build into it. AddTower also sets m_PlayerIcon,
        // which m_HidenObjects reads further down, and m_Blocker must be set before Frames is
        // given it.
        view.m_Back = Layer(root, "Back", SkyOrder);
        var chest = AddTower(view, tutorial);
        view.m_Shade = Shade(view.m_Back);
        // One above the HUD, so that it covers the HUD as well.
        view.m_Blocker = Layer(root, "Shows", BlockerOrder).ShowBlocker();

        // Carries just the two sides. The tower hangs in the back layer of the root, so it does
        // not belong to the window's own object.
        view.m_Window = Frame.Bare(new DirectionWindow { CloseOnFadeClick = false, DontPlaySound = true, m_InterfaceWindowKeys = [HudKeys.Live] });
        var window = root.AddChild(view.m_Window.SceneObject);
        var (left, right) = (Side(window, -1), Side(window, 1));
        tutorial.m_HideElemets = [left, right];
        view.m_HidenObjects = [left.SceneObject, right.SceneObject, view.m_PlayerIcon.SceneObject];

        var rules = Panel(left.SceneObject, Words.Title, 486, -SideX, -40);
        rules.Rules(PanelWidth - 52, y: -14);
        AddPrizes(view, right.SceneObject);
        view.m_AnimationReward = Chest(root, chest);
        view.m_AnimationFrames = Frames(root, view.m_Blocker);
        return root;
    }

    /// <summary>Covers the screen, and slides in from one side of it: at first its panel is just outside, on the widest screen too.</summary>
    static CTweenMoveFromToAnchors Side(SceneObject window, int side)
    {
        var made = window.FullBox(side < 0 ? "Left" : "Right");
        // A share of the screen's width. Were the widest screen 2000, it would be 0.5 - 254 / 2000
        // = 0.373, or 746, and the inner edge would go from 254 to 1000, the very edge of the
        // screen. On a narrower one it ends further outside. Both anchors move by the same share,
        // so the box keeps its width on the way.
        var away = new Vector2(side * (0.5f - (SideX - PanelWidth / 2) / Stage.Widest), 0);
        return made.Add(new CTweenMoveFromToAnchors
        {
            m_RectTransform = made.Rectangle,
            m_StartMin = away,
            m_StartMax = away + Vector2.One,
            m_EndMin = Vector2.Zero,
            m_EndMax = Vector2.One,
        });
    }

    static SceneObject Panel(SceneObject side, LocalizedString title, float height, float x, float y)
    {
        var panel = side.Plate(Art.Ui.Panel, PanelWidth, height, x, y, 0.7f);
        // The ribbon's middle is 17 below the panel's upper edge, so with its height of 80 it
        // stands out 23 above it. Its width of 350 stays within the panel's 372.
        panel.Ribbon(title, 350, 80, y: height / 2 - 17);
        return panel;
    }

    /// <summary>
    /// Without HasOwnOrder the canvas would be drawn with its parent, and the order given here
    /// would count for nothing.
    /// </summary>
    static SceneObject Layer(SceneObject parent, string name, int order) => parent.FullBox(name).Add(new Canvas
    {
        HasOwnOrder = true,
        Layer = "UI",
        Order = order,
    }).SceneObject;

    static CanvasGroup Shade(SceneObject parent)
    {
        var layer = Layer(parent, "Shade", ShadeOrder);
        // Lets the pointer through, so the shade does not keep the tower from being dragged. The
        // group below starts it unseen, at alpha 0.
        layer.Shade().CatchesPointer = false;
        return layer.Add(new CanvasGroup { Alpha = 0 });
    }

    // ---- the tower

    /// <summary>Gives the chest at its top.</summary>
    static Transform AddTower(TowerOfChampionsView view, AnimationTutorial tutorial)
    {
        view.m_Back.Box("Sky", 0, 0).Wide(Art.Tower.Sky);
        var scroll = view.m_Back.FullBox("Floors");
        // A clear surface for the pointer: the tower can be dragged by the sky beside it as well.
        scroll.Add(new Image { Color = Color.Clear });
        var content = Column(scroll.Across("Column", 0, edge: 1));
        // The column grows with its floors, and the scroll view with it: ten of them make 540 + 10
        // × 212 + 318 = 2978. The width is left alone.
        content.Add(new SizeFitter(FitMode.Unconstrained, FitMode.PreferredSize));
        tutorial.m_TowerScrollRect = view.m_TowerScrollView = scroll.Add(new ScrollView { Content = content.Rectangle });

        // The deck carries the chest, and the climber in the end. Its edge hides the joint with the last floor.
        const float topHeight = 540, deck = -228;
        // The column lays its children from the top down in the order they are made, so Top, Stack
        // and Foot must be created in this order.
        var top = Storey("Top", topHeight);
        // Taking 470 as the picture's height, (470 - 540) / 2 = -35 brings it down to the bottom
        // of the storey, and 8 more let it reach into the one below.
        top.Picture(Art.Tower.Building.Top, 520, y: (470 - topHeight) / 2 - 8);
        const float chestX = -52, chestY = deck + 42;
        var chest = top.Box("Chest", 0, 0, chestX, chestY);
        chest.Shine(250);
        chest.Icon(Art.Ui.Chest, 112);
        // The climber's place at the top, to the right of the chest, which stands at x = -52. Both
        // heights are counted from the deck, so they move with it.
        view.m_TopTowerPoint = top.Box("Summit", 0, 0, 57, deck - 4).Transform;
        // Begins empty and with no height; the floors go in here.
        view.m_TowerFloorRoot = Column(content.Box("Stack", FloorWidth, 0)).Transform;
        // Column lets children keep their heights, which suits the floors in the stack. The outer
        // column has to ask for them instead, or the stack would stay at its height of 0 however
        // many floors it held.
        content.Get<VerticalLayoutGroup>()!.ChildHeight = ChildSizing.Preferred;

        var foot = Storey("Foot", 318);
        // Far wider than the storey's 464, so the ground runs on to both sides of the tower.
        foot.Picture(Art.Tower.Ground, 2000, y: -24);
        foot.Picture(Art.Tower.Building.Entrance, 640, y: -7);
        view.m_FloorSample = Made.By(Floor).Get<FloorView>();

        // They stand in the tower and move with it, but have no part in its layout.
        var loose = content.Box("Loose", 0, 0);
        // Otherwise the column would place this box below the foot, as one more storey.
        loose.Add(new LayoutElement { IgnoresLayout = true });
        var climber = loose.Box("Climber", 100, 100);
        // Its position is then that of its feet, so it can be put straight on a point such as the
        // summit.
        climber.Rectangle.Pivot = new(0.5f, 0);
        climber.Add(new Canvas { HasOwnOrder = true, Layer = "UI", Order = ClimberOrder });
        climber.Add(new PlayerAvatarView { m_AvatarUI = climber.Avatar(100) });
        view.m_PlayerIcon = climber.Rectangle;
        tutorial.m_PlayerAvatar = climber;
        tutorial.m_Particle = loose.Sparkles();

        var tip = loose.Box("Tip", 0, 0);
        // One above the climber, so the tip is not hidden by it.
        tip.Add(new Canvas { HasOwnOrder = true, Layer = "UI", Order = TipOrder });
        tip.Tooltip(250, 104, y: 178).Label(Words.SafeHere, 24, 214, 72, y: 3).Bold(Kit.Teal);
        view.m_ToolTipView = view.SceneObject.Add(new ToolTipAnimationCTween { m_ToolTip = tip });
        return chest.Transform;

        SceneObject Storey(string name, float height)
        {
            var storey = content.Box(name, FloorWidth, height);
            // The outer column asks for preferred heights, and a plain box has none to give; this
            // element tells it.
            storey.Add(new LayoutElement { Height = new(height, height) });
            return storey;
        }

        static SceneObject Column(SceneObject box) =>
            box.Add(new VerticalLayoutGroup
            {
                ChildAlignment = TextAnchor.UpperCenter,
                ChildWidth = ChildSizing.Keep,
                ChildHeight = ChildSizing.Keep,
            }).SceneObject;
    }

    /// <summary>Three walls and eight windows: no two floors are the same.</summary>
    [Asset("Tower/Floor")]
    public static SceneObject Floor()
    {
        // The places of the two balconies. Each balcony is 168 wide, so at 91 from the middle they
        // leave 14 between them and 57 to each side of the floor.
        const float side = 91, middle = -24;
        var floor = new SceneObject("Floor", new Rectangle(FloorWidth, FloorHeight));
        var wall = floor.Picture(Art.Tower.Building.FloorButter, FloorWidth);
        var (left, right) = (floor.Box("Left", 0, 0, -side, middle), floor.Box("Right", 0, 0, side, middle));
        // Wall and window begin with the first picture of their lists. The balcony sprites are
        // added to a collection that the view must already hold, one for each state named here.
        return floor.Add(new FloorView
        {
            m_Wall = wall,
            m_Walls = [Art.Tower.Building.FloorButter, Art.Tower.Building.FloorMint, Art.Tower.Building.FloorBlush],
            m_Window = floor.Picture(Art.Tower.Building.Window1, 176),
            m_Windows =
            [
                Art.Tower.Building.Window1, Art.Tower.Building.Window2, Art.Tower.Building.Window3, Art.Tower.Building.Window4,
                Art.Tower.Building.Window5, Art.Tower.Building.Window6, Art.Tower.Building.Window7, Art.Tower.Building.Window8,
            ],
            m_LeftView = left.Transform,
            m_RightView = right.Transform,
            m_BalconySample = Made.By(Balcony).Get<BalconyView>(),
            m_BalconySprites =
            {
                [BalconyViewState.Ready] = Art.Tower.BalconyUnsafe,
                [BalconyViewState.Safe] = Art.Tower.Building.BalconySafe,
                [BalconyViewState.Completed] = Art.Tower.Building.BalconyDone,
            },
        }).SceneObject;
    }

    [Asset("Tower/Balcony")]
    public static SceneObject Balcony()
    {
        // FloorNumber counts from this width: 0.38 × 168 = 63.8, close to the plaque's middle at
        // 62. Change one and the other has to follow, or the number leaves its plaque.
        const float width = 168, y = 62;
        var balcony = new SceneObject("Balcony", new Rectangle(width, 160));
        return balcony.Add(new BalconyView
        {
            ImageView = balcony.Picture(Art.Tower.Building.BalconySafe, width),
            AvatarView = balcony.Box("Stand", 0, 0, y: -54).Transform,
            ImageFloorIndex = balcony.Picture(Art.Tower.Building.PlaqueSafe, 72, y: y),
            ImageComplete = balcony.Icon(Art.Ui.IconCheck, 44, y: y + 2),
            FloorIndexText = balcony.FloorNumber(width),
        }).SceneObject;
    }

    /// <summary>On the plaque above the door of a balcony that is so wide.</summary>
    public static Text FloorNumber(this SceneObject balcony, float width) =>
        balcony.Title("1", 0.15f * width, 0.3f * width, 0.18f * width, y: 0.38f * width, rim: Kit.Ink);

    // ---- the prizes

    static void AddPrizes(TowerOfChampionsView view, SceneObject side)
    {
        var panel = Panel(side, Words.AtTheTop, 380, SideX, 60);
        const float chestX = -96, chestY = 74;
        panel.Shine(190, chestX, chestY);
        panel.Icon(Art.Ui.Chest, 120, chestX, chestY);
        var frames = panel.Line(190, 96, 66, 72, spacing: 0);
        // Two frames of 92 take 184 of the line's 190; a third would not fit.
        view.m_RewardFrames = [Worn(frames, 92), Worn(frames, 92)];
        // The line leaves 8 free at each end of the paper. Four previews of 68 with gaps of 6 take
        // 290 of its 296, and a fifth would run over.
        var row = panel.Paper(PanelWidth - 60, 104, y: -42).Line(PanelWidth - 76, 96, spacing: 6);
        (view.m_RewardRoot, view.m_RewardSample) = (row.Transform, panel.RewardPreview<SimpleRewardPreview>(68).Hidden());
        view.m_TimeView = panel.TimerPlate(y: -130).Timer<HoursTimerUI>();

        // Both buttons hang on the side, not on the panel, so they slide and hide together with
        // it.
        view.m_PlayButton = side.Button(Texts.UiHome.Start.Play, Role.Main, 330, 112, SideX, -216);
        view.m_CloseButton = side.CloseButton(x: -52, y: -50);
        // Ties the button to the upper right corner, from which its -52 and -50 are then measured.
        view.m_CloseButton.SceneObject.Hang(1, 1).Name = "Close";
    }

    static CustomFrameView Worn(SceneObject parent, float size, float x = 0, float y = 0)
    {
        var avatar = parent.Avatar(size, x, y);
        return avatar.SceneObject.Add(new CustomFrameView { m_Avatar = avatar });
    }

    /// <summary>Dims the tower, and puts a light and a title before it.</summary>
    static (SceneObject Panel, CanvasGroup Shade, CanvasGroup Words) Ceremony(SceneObject parent, LocalizedString title, float titleY)
    {
        var panel = parent.FullBox("Panel");
        // Just the panel is switched off. The component of the show is added to its parent, which
        // stays active and so can run and switch the panel on.
        panel.Active = false;
        // Two groups, so that the shade and the words can fade apart from each other.
        var (shade, words) = (Shade(panel), panel.FullBox("Words").Add<CanvasGroup>());
        words.SceneObject.Halo(900, staysInPlace: true);
        words.SceneObject.Arch(title, 640, y: titleY);
        return (panel, shade, words);
    }

    static AnimationRewardFromBox Chest(SceneObject root, Transform origin)
    {
        var made = root.FullBox("Chest");
        var (panel, shade, words) = Ceremony(made, Words.Reached, titleY: 200);
        // Lies within the words, so it fades with them, and is also given on its own as the item
        // to wait for.
        var collect = words.SceneObject.Button(Texts.UiGeneral.Common.Claim, y: -220);

        const float size = 280;
        var box = panel.Box("Box", size, size);
        box.Add<CanvasGroup>();
        // The origin is the chest on the tower's top, which tells the show where its own box
        // belongs. The rewards have two roots: a line that lays them out, and a full box to spawn
        // in. The corner is a point 130 in from the lower right of the screen.
        return made.Add(new AnimationRewardFromBox
        {
            m_AnimationPanel = panel,
            m_BlackoutImage = shade,
            m_AppearWaitItems = [words],
            m_HideItems = [words, shade],
            m_ShowWaitItems = [collect.SceneObject],
            m_ButtonCollect = collect,
            m_BoxView = box.Add(new BoxViewController
            {
                m_ClosedBoxImage = Standing(Art.Ui.Chest),
                m_OpenedBoxImage = Standing(Art.Ui.ChestOpen),
                m_Particle = box.Sparkles(),
                m_OpenSound = Sounds.ChestOpen,
            }),
            m_BoxOriginalView = origin,
            m_RewardViewRoot = panel.Line(1000, 160, spacing: 90).Rectangle,
            m_RewardSpawnRoot = panel.FullBox("Rewards").Transform,
            m_RewardSample = Made.By(Prize).Get<BonusRewardView>(),
            m_BoxShowEasy = CTweenEase.EaseInOutCubic,
            m_RewardShowEasy = CTweenEase.EaseOutBack,
            m_RightBottom = panel.Box("Corner", 0, 0, -130, 130).Hang(1, 0).Transform,
            m_ArrivalSound = Sounds.Reward,
            m_CounterKeys = [HudKeys.Live, HudKeys.Cristal],
        });

        Image Standing(Sprite picture)
        {
            var image = box.Picture(picture, size, y: -size / 2);
            // The closed and the open chest both stand on y = -140, so the change from one to the
            // other does not shift the base, even if their heights differ.
            image.Rectangle.Pivot = new(0.5f, 0);
            return image;
        }
    }

    [Asset("Tower/Prize")]
    public static SceneObject Prize()
    {
        var prize = new SceneObject("Prize", new Rectangle(170, 190));
        prize.Shine(260);
        var icon = prize.Icon(Art.Ui.IconCrystal, 140);
        var count = prize.Title("", 46, 170, 58, y: -88, rim: Kit.Ink);
        // The badge is the text's own object, so hiding it hides the number.
        return prize.Add(new BonusRewardView { m_Icon = icon, m_CountText = count, m_CountBadge = count.SceneObject }).SceneObject;
    }

    static AnimationRewardFrames Frames(SceneObject root, ShowBlocker blocker)
    {
        var made = root.FullBox("Frames");
        var (panel, shade, words) = Ceremony(made, Words.ChooseFrame, titleY: 210);
        // Two choices of 210 with a gap of 150 take 570 of the line's 1200. Confirmation adds its
        // popup to the same parent after the panel, so that it comes in front.
        return made.Add(new AnimationRewardFrames
        {
            m_FrameAnimationPanel = panel,
            m_BlackoutImage = shade,
            m_AppearWaitItems = [words],
            m_FrameSample = Made.By(Choice).Get<PlayerFrameUIToggle>(),
            m_AddedTimeSample = Made.By(AddedTime),
            m_RootFrames = panel.Line(1200, 240, y: -10, spacing: 150).Rectangle,
            m_RootSpawnedFrames = panel.FullBox("Choices").Transform,
            m_ButtonApplyFrame = panel.Button(Words.Wear, y: -230),
            m_ApplyFrameParticle = panel.Sparkles(),
            m_ApplySound = Sounds.GiftOpen,
            m_AcceptFrameWindow = Confirmation(made),
            m_Blocker = blocker,
        });
    }

    [Asset("Tower/FrameChoice")]
    public static SceneObject Choice()
    {
        const float size = 210;
        // Begins both inactive and at alpha 0, so a copy has to be switched on and faded in before
        // it is seen.
        var made = new SceneObject("Choice", new Rectangle(size, size)) { Active = false };
        made.Add(new Image { Color = Color.Clear });
        made.Add(new CanvasGroup { Alpha = 0 });
        // The light is made before the avatar and so shines from behind it; the check mark comes
        // later and lies in front. Both stay hidden until the choice is selected.
        var (light, avatar) = (made.Shine(400).Hidden(), made.Avatar(size));
        return made.Add(new PlayerFrameUIToggle
        {
            m_Icon = avatar,
            bgSelect = [light.SceneObject, made.Icon(Art.Ui.IconCheck, 76, 74, -70).Hidden().SceneObject],
            m_Toggle = made.Add(new Toggle { TargetGraphic = avatar.m_FrameImage }),
        }).SceneObject;
    }

    [Asset("Tower/AddedTime")]
    public static SceneObject AddedTime()
    {
        // Has no size of its own: the plate hangs 128 below its middle. On the middle of a choice,
        // which ends at 105, the plate begins at 106, just beneath it.
        var badge = new SceneObject("Added time", new Rectangle());
        badge.TimerPlate(190, 44, y: -128).Translate(Words.MoreTime);
        return badge;
    }

    static AcceptChangeFrame Confirmation(SceneObject parent)
    {
        var frame = Frame.Of<DirectionPopup>(Words.Change.Title, 620, closes: false);
        // The popup starts inactive, while its AcceptChangeFrame sits on the parent and so is not
        // switched off with it.
        parent.AddChild(frame.Root).Active = false;
        const float size = 140, x = 120;
        // The avatars of 140 stand 120 to each side, so 100 stay free between them for the arrow
        // of 56.
        var change = frame.Body.Box("Change", 0, 0, y: frame.Top - 76).InReadingOrder();
        change.Picture(Art.Ui.IconRight, 56).LeadingOn().Color = Kit.Teal;
        frame.Message(Words.Change.Words, frame.Top - 150);
        // The buttons come back in the order of their texts: cancel declines and wear accepts.
        // Swapping the texts would swap what they do.
        var (decline, accept) = frame.Foot(Texts.UiGeneral.Common.Cancel, Words.Wear);
        accept.IsWeighty = true;
        return parent.Add(new AcceptChangeFrame
        {
            m_Window = frame.Window,
            m_AcceptButton = accept,
            m_DeclineButton = decline,
            m_CurrentFrame = Worn(change, size, -x),
            m_NewFrame = Worn(change, size, x),
        });
    }
}
