/*
 * Fills a page with cards that show layout groups, panels that open and close, reward bubbles and
 * tweened flights. Panels makes the cards and hands them to builder methods, which set their
 * widgets up at once and leave to WhenShown or a button what has to wait. Cards with an open and a
 * closed state share Switcher, and the icons in finds serve several builders. Coins also changes
 * the stage, where it puts the counter that its flight makes for.
 */
using System.Numerics;
using Content.Rewards;
using Engine;
using Game.Ui;
using GameCore;
using Meta.Hud;
using Rewards;
using RorirIzido;

namespace Content;

static partial class WidgetDemonstration
{
    /// <summary>
    /// Shared by other builders of this class, some of which rely on there being five: a row
    /// centres itself on index 2, and a strip pairs one icon with each of its five elements.
    /// </summary>
    static readonly Sprite[] finds = [Art.Ui.ItemFlower, Art.Ui.ItemLeaf, Art.Ui.ItemBerry, Art.Ui.ItemNut, Art.Ui.ItemTwig];

    /// <summary>
    /// Each read builds a new collection, so two cards that use it do not share one.
    /// </summary>
    static RewardCollection SomeRewards => RewardCollection.Create([GoldReward.Create(250, Art.Ui.IconCoin), CristalReward.Create(10, Art.Ui.IconCrystal)]);

    static void Panels(Page page, Stage stage)
    {
        var grid = page.Card("Grid with a centred rest");
        // Five icons in three columns fill one row and leave two over, which is the rest that the
        // card is about.
        grid.Add(new GridLayoutGroupCenter
        {
            CellSize = new(64),
            Spacing = new(6),
            Constraint = GridConstraint.FixedColumnCount,
            ConstraintCount = 3,
            ChildAlignment = TextAnchor.MiddleCenter,
        });
        var circle = page.Card("Circle").Box("Circle", 0, 0);
        circle.Add(new CircleLayoutGroup { m_Radius = 50, m_MaxAngle = 432, m_StartAngle = 18 });
        foreach (var find in finds)
        {
            grid.Icon(find, 64);
            circle.Icon(find, 48);
        }
        FittedText(page.Card("A box that fits its text"));
        Board(page.Card("Price board"));
        page.Card("Hold for rewards").Icon(Art.Ui.GiftMedium, 110).SceneObject.RewardBubble(SomeRewards);
        ClickBubble(page.Card("Click for rewards"));
        Gift(page.Card("Gift"));
        Group(page.Card("Group of panels"));
        Flights(page.Card("Three flights"));
        Tooltip(page.Card("Shown and hidden"));
        FlyAway(page.Card("Flying away"));
        Coins(page.Card("Coins to a counter"), stage);
    }

    static void FittedText(SceneObject room)
    {
        var label = room.Label("", TypeSize.Body, 0, 0, y: 34);
        // Settings is replaced as a whole through a with copy, which changes BestFit and keeps the
        // other values. Best fit has to be off here, because the box is to follow the text and not
        // the text the box.
        label.Settings = label.Settings with { BestFit = false };
        label.Content = "Tea";
        label.SceneObject.Add(new TextContentSizeFilter { m_HorizontalFit = FitMode.PreferredSize, m_VerticalFit = FitMode.PreferredSize });
        label.SceneObject.AddChild("Frame", Rectangle.Filling(-12, -4, -12, -4)).Add(new Image(Art.Ui.RowOwn) { Color = Color.White.WithAlpha(0.35f), BorderScale = 0.4f });
        // The label's own text is the state: the handler compares it with "Tea", so the starting
        // text above and both literals here have to agree.
        room.Does("Other", () => label.Content = label.Content == "Tea" ? "Tea with lemon" : "Tea", y: -40);
    }

    static void Board(SceneObject room)
    {
        var plate = room.Plate(Art.Ui.PricePlate, 220, 64, y: 34, borders: 0.9f);
        // Starts as active to match what is on screen; Switcher asks the panel for its state and
        // would otherwise begin by opening a board that is already there.
        var board = plate.Add(new PriceBoard
        {
            m_IsActive = true,
            NameText = plate.Title("", 26, 120, 40, -2, 2, Kit.Teal),
            InfoHolder = plate.Icon(Art.Ui.IconCheck, 40, 78, 2).Rectangle,
        });
        board.SetNewInfo("Armchair", bought: true);
        room.Switcher(board);
    }

    static void ClickBubble(SceneObject room)
    {
        var chest = room.Icon(Art.Ui.Chest, 110);
        chest.CatchesPointer = true;
        var bubble = chest.SceneObject.Tooltip(220, 120, y: 130);
        // The bubble lies at scale zero until OpenRewardUI, which holds its transform, brings it
        // up. The chest has to catch the pointer for that.
        bubble.Transform.LocalScale = Vector3.Zero;
        var rewards = bubble.RewardRow(200, 68, y: 2);
        chest.SceneObject.Add(new OpenRewardUI { m_RewardPanel = bubble.Transform });
        room.WhenShown(() => rewards.UpdateUI(SomeRewards));
    }

    static void Gift(SceneObject room)
    {
        var place = room.Box("Place", 0, 0, -70);
        place.Transform.LocalScale = new(0.7f);
        var gift = Made.By(RewardViews.Gift).Clone(place).Get<GiftGroup>()!;
        room.WhenShown(gift.Show);
        // Three steps in a queue: the gift hides, its rectangle goes back to the middle of its
        // place, and only then is it shown again. Without the reset the next showing would begin
        // wherever hiding had left it.
        room.Does("Again", () => CTween.Queue(gift.HideGift(), CTween.Action(() =>
        {
            gift.Rect.AnchoredPosition = Vector2.Zero;
            gift.Show();
        })).Play(), 70);
    }

    static void Group(SceneObject room)
    {
        var all = room.FullBox("Group");
        var cat = all.Box("Cat", 0, 0, 90, 34);
        // All three panels start active, as does the group that takes them, so that the first
        // press of the switch closes them together.
        PopupPanel[] panels =
        [
            all.Icon(finds[0], 64, -90, 34).SceneObject.Add(new BlurTweenPanel { m_IsActive = true }),
            all.Icon(finds[1], 64, 0, 34).SceneObject.Add(new DirectionPopup { m_IsActive = true, Distance = 40 }),
            cat.Add(new FeedCatPopup
            {
                m_IsActive = true,
                m_Groups = [cat.Icon(Art.Ui.KittenBowl, 56, -10).SceneObject.Add<CanvasGroup>()],
                m_CatSkeleton = cat.Units(26, 14, 26).Add(new Skeleton { Data = Made.By(Canary.Make) }),
            }),
        ];
        // The delay grows with the position in the array: 0, 0.15 and 0.3 for the three panels.
        var delayed = panels.Select((panel, i) => new TweenPanelGroup.DelayedPanelPair { Panel = panel, Delay = 0.15f * i });
        room.Switcher(all.Add(new TweenPanelGroup { m_IsActive = true, Panels = [.. delayed] }));
    }

    static void Flights(SceneObject room)
    {
        var (nest, goal) = (room.Box("Start", 0, 0, -100, 30), room.Icon(Art.Ui.IconBasket, 70, 96, 30).Rectangle);
        IShowHiddenAnimation[] ways =
        [
            new FlightSH { m_FlightTarget = goal, m_Duration = 0.8f, m_Ease = CTweenEase.EaseInOutQuad },
            new FlightSinSH { m_FlightTarget = goal, m_Duration = 1.1f, m_Amplitude = 0.4f, m_Frequency = 12 },
            new FlightBezierSH { m_FlightTarget = goal, m_Duration = 1.4f, control_pointCorrect0 = 2 },
        ];
        // Select makes one icon for each way of flying, and Zip gives that icon the block which
        // flies it. Both are lazy, so ToList runs them here, once; the button then replays the
        // same three blocks and adds no new icons. Each block starts from nest, so a repeated
        // flight sets out from there again.
        var blocks = ways.Select((way, i) => room.Icon(finds[i], 52, -100, 30)).Zip(ways, (icon, way) => icon.SceneObject.Add(new ShowHiddenUI
        {
            m_RectTransformUI = icon.Rectangle,
            m_DefaultParams = [new PositionDeafultSH { m_StartTransformPosition = nest.Transform }],
            m_ShowAnimation = [way],
        })).ToList();
        room.Does("Fly", () => blocks.ForEach(block => block.Show()), y: FootY);
    }

    static void Tooltip(SceneObject room)
    {
        var bubble = room.Tooltip(220, 76, y: 36);
        bubble.Label("For two seconds", 24, 190, 40, y: 3);
        // The default parameters set the look before showing, at half scale; the show animation
        // then brings alpha to 1 and the scale up. With m_AutoHidden on, the block hides itself
        // after m_DelayTime, and the 2 there has to agree with the words on the bubble.
        var block = bubble.Add(new ShowHiddenUI
        {
            m_RectTransformUI = bubble.Rectangle,
            m_CanvasGroupUI = bubble.Add<CanvasGroup>(),
            m_AutoHidden = true,
            m_DelayTime = 2,
            m_DefaultParams = [new AlphaDeafultSH(), new ScaleDeafultSH { m_Scale = new(0.5f) }],
            m_ShowAnimation = [new AlphaSH { m_To = 1, m_Duration = 0.2f }, new ScaleSH { m_Duration = 0.3f, m_Ease = CTweenEase.EaseOutBack }],
            m_HiddenAnimation = [new AlphaSH { m_Duration = 0.3f }],
        });
        room.Does("Show", block.Show, y: -46);
    }

    static void FlyAway(SceneObject room)
    {
        var label = room.Title("+25", 40, 120, 50, rim: Kit.Teal).Hidden().SceneObject.Add(new FlyAwayGroup { Direction = Vector2.UnitY, Distance = 0.6f });
        // The room's position is read at each press, so the label rises from where the card is at
        // that moment.
        room.Does("Earn", () => label.ShowFlyAway(room.Transform.Position.AsVector2(), 1.2f).Play(), y: -46);
    }

    static void Coins(SceneObject room, Stage stage)
    {
        var corner = stage.AddStrip("Counters", (1, 1), (-14, -8), BaseAlignment.Right, BaseAlignment.Top);
        // HudKeys.Gold ties three things together: this counter, the stage's default keys and the
        // flight's target. Change one alone and the coins lose the counter they fly to.
        corner.AddCounter<RewardDemonstration.Counter<Currency.Gold>, Currency.Gold>(HudKeys.Gold, Art.Ui.IconCoin, 150, hasPlus: false);
        stage.Hud.m_DefaultInterfaceKeys = [HudKeys.Gold];

        var flight = new FlightCounterSH
        {
            m_TargetKeyInterface = HudKeys.Gold,
            m_StartObject = room.Icon(Art.Ui.IconCoin, 64, -36, 32),
            m_Count = room.Label("8", TypeSize.Number, 60, 44, 36, 32).Bold(),
            m_FlyObject = Made.By(RewardViews.FlyingItem).Get<FlyObject>(), m_MaxFlyCountDefault = 10,
            m_SpeedFlyTime = 0.7f, m_Duration = 1.3f,
            m_FlayControlPoint0 = 1, m_FlayControlPoint1 = 0.4f,
        };
        var block = room.Add(new ShowHiddenUI { m_RectTransformUI = room.Rectangle, m_ShowAnimation = [flight] });
        // Showing the block also earns the reward. The amount 8 stands here and again in the
        // flight's label, so the two have to be changed together.
        block.onShow.Add(room.Add(new RewardAdder { m_RewardCollection = RewardCollection.Create([GoldReward.Create(8)]) }).EarnReward);
        room.Does("Collect", block.Show, y: -46);
    }

    /// <summary>
    /// Asks the panel for its state at each press, so it stays right when something else has opened
    /// or closed the panel. The cast gives both branches of the conditional one delegate type. The
    /// button is returned so that a caller can add further handlers to its OnClick.
    /// </summary>
    static Button Switcher(this SceneObject room, PopupPanel panel, string word = "Switch", float x = 0, float y = FootY) =>
        room.Does(word, () => (panel.IsActive ? (Action)panel.ClosePanel : panel.OpenPanel)(), x, y);
}
