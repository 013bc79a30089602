/*
 * Shows components that pass values or events on to others: strips and bars of interface elements,
 * tags, products, timers, conditions and clip events. Wiring makes the cards, and its builder
 * methods join source and target by binding a property by name, adding a handler or filling a
 * field. Bindings come before the first value is sent, and whatever needs a laid-out room waits
 * for WhenShown. The small nested classes close generic or abstract bases with as little code as
 * will do, so that a builder can create them.
 */
using System.Numerics;
using Engine;
using Game.App;
using Game.Ui;
using Game.Ui.Clips;
using Interfaces;
using Interfaces.Meta;
using Interfaces.Test;
using Meta.Offers;
using Meta.Other;
using Meta.Story;
using Rewards;
using RorirIzido;
using Velmora.UI;

namespace Content;

static partial class WidgetDemonstration
{
    static void Wiring(Page page, Stage stage)
    {
        Kinds(page.Card("A strip that shows kinds"));
        TopBar(page.Card("A bar of values"));
        Tags(page.Card("Tags that share a place"));
        Products(page.Card("Products"));
        Loading(page.Card("Until the map is ready"), stage);
        ScreenSize(page.Card("The size of the screen"));
        MainReward(page.Card("One reward apart"));
        Relays(page.Card("Relays"));
        Conditions(page.Card("By level, and hidden"));
        Countdown(page.Card("Countdown"));
        ClipEvents(page.Card("Events of a clip"));
        CubicRope(page.Card("A rope of four points"));
    }

    static void Kinds(SceneObject room)
    {
        var row = room.Line(280, 44, y: 30, spacing: 4);
        var strip = row.Add(new LayautGroupInterfacePart { m_HideDirection = BaseAlignment.Top });
        InterfaceElement[] elements = [new InterfaceTest0(), new InterfaceTest1(), new InterfaceTest2(), new InterfaceTestInherted(), new InterfaceTest3()];
        const float size = 48;
        // Zip stops at the shorter list. With five elements and five icons all are paired; a sixth
        // element would get no icon and no place in the strip, though the collection below would
        // still list its type.
        foreach (var (element, find) in elements.Zip(finds))
        {
            // The element sits on the box, but the rectangle it is given is that of the icon
            // inside. The row lays out the boxes, so the icon can move without the layout taking
            // hold of it.
            element.m_BaseRectTransform = row.Box("Element", size, size).Add(element).SceneObject.Icon(find, size).Rectangle;
            strip.m_AllParts.Add(element);
        }
        var test = room.Add(new InterfacesTest
        {
            m_IntContr = room.Add(new Game.Ui.InterfaceController { m_Parts = [strip] }),
            m_Coll = InterfaceTypeCollection.Of(elements.Select(element => element.GetType())),
        });
        // Taken from one of the element types, so it follows them if they move to another
        // namespace. It has to be set before SetInterfaces runs, which first happens when the room
        // is shown.
        test.m_Coll.m_Namespace = typeof(InterfaceTest0).Namespace;
        room.WhenShown(test.SetInterfaces);
        room.Does("All", test.SetInterfaces, -SideX, FootY);
        room.Does("Any", test.SetRandom, SideX, FootY);
    }

    static void TopBar(SceneObject room)
    {
        var bar = room.Box("Bar", 280, 50, y: 30);
        ViewValuePanel Value(string text, float x)
        {
            var plate = bar.Band(Art.Ui.PlateCurrency, 130, 44, x);
            var plus = plate.RoundButton(Art.Ui.ButtonPlus, null, 40, 44);
            return plate.Add(new ViewValuePanel
            {
                m_ValueTextRect = plate.Label(text, 26, 70, 36).Bold().Rectangle,
                m_SlideText = true,
                m_TextStartPos = new(-16, 2),
                m_TextEndPos = new(0, 2),
                m_Button = plus,
                m_FadeGroup = plus.SceneObject.Add<CanvasGroup>(),
            });
        }

        var top = bar.Add(new TopInterfacePanel
        {
            m_BaseRectTransform = bar.Rectangle,
            m_HideDirection = BaseAlignment.Top,
            m_Panels = [Value("700", -70), Value("45", 70)],
        });
        // Fixes the bar's present place as the one to return to, before Initialize or Hide can
        // move it.
        top.SetElementTargetPosition(bar.Rectangle.AnchoredPosition);
        room.WhenShown(top.Initialize);
        // Whether a plus is shown is read from its Interactable at each press, and each panel is
        // asked on its own, so two panels in different states change places.
        room.Does("Plus", () => Array.ForEach(top.m_Panels, panel => (panel.m_Button.Interactable ? (Action)panel.HideButton : panel.ShowButton)()), -SideX, FootY);
        room.Does("Bar", () => (top.m_IsActive ? (Action)top.Hide : top.Show)(), SideX, FootY);
    }

    static void Tags(SceneObject room)
    {
        var slot = room.Add(new Meta.Hud.StartLevelWindow());
        var note = room.Icon(Art.Ui.IconCheck, 40, 70, 30).SceneObject.Add(new PartGroupInterfaceElement());
        note.HideImmediately();
        // The number is at once the priority, the index of the icon and the place of the button:
        // 3, 2 and 1 give x = -90, 0 and 90. The tags themselves all lie on one spot and start
        // hidden, so the slot decides which is seen. Variables declared in the loop are new in
        // each round, so every handler keeps its own tag.
        foreach (var priority in (int[])[3, 2, 1])
        {
            var tag = room.Icon(finds[priority], 72, y: 30).SceneObject.Add(new PriorityBehaviour { m_Priority = priority }).Hidden();
            var button = room.Does($"{priority}", () => slot.PushTag(tag), (2 - priority) * 90, FootY, 84);
            if (priority == 1)
                button.OnClick.Add(note.ShowImmediately);
            if (priority == 3)
                room.WhenShown(() => slot.PushTag(tag));
        }
    }

    /// <summary>
    /// Closes the generic shop for one product type and one currency. Initialize is left empty, so
    /// the stall has just the products that its creator assigns.
    /// </summary>
    sealed class Stall : ShopBehavior<TaskProduct, Currency.Cristal>
    {
        public override void Initialize() { }
    }

    sealed class Shelf : ProductBehavior<BusterProduct, Currency.Gold>
    {
        public Text? Receipt;
        int sold;

        /// <summary>
        /// Counts before writing, so the first purchase reads "1 ×". The count belongs to this
        /// shelf and lasts as long as it does; Receipt must be set before anything is bought, or
        /// the write fails on null.
        /// </summary>
        protected override void OnProductBuy(ProductBase product) => Receipt!.Content = $"{++sold} × {product.GetLocalizedProductName()}";
    }

    static void Products(SceneObject room)
    {
        var receipt = room.Label("", TypeSize.Body, 260, 44, y: 30).Bold(Kit.Teal);
        var shelf = room.Add(new Shelf { m_Product = new() { m_ProductName = "rocket" }, Receipt = receipt });
        var stall = room.Add(new Stall { m_Products = [new() { m_ProductName = "Dusting" }] });
        // Written after both shops have been added, so that this is the text on the card when it
        // appears.
        receipt.Content = "Nothing bought";
        room.Does("Often", () => shelf.Product.BuyProduct(), -SideX, FootY);
        room.Does("Once", () =>
        {
            // The state is read before BuyProduct, so the press that makes the first purchase
            // still shows the product's name; later ones show "Sold out".
            receipt.Content = stall.IsFirstPurchise ? stall.GetProduct(0).GetLocalizedProductName() : "Sold out";
            stall.GetProduct(0).BuyProduct();
        }, SideX, FootY);
    }

    static void Loading(SceneObject room, Stage stage)
    {
        var canvas = stage.AddCanvas("Loading", "OverlayUI", 1);
        var cover = Frame.Bare(new TweenPanel());
        canvas.AddChild(cover.SceneObject).Spinner();
        var screen = canvas.Add(new LoadingAnimController { panelGroup = cover });
        room.Add(new RarozUzod.Legacy.MainController { m_char_int = true });
        room.Does("Load", () =>
        {
            // The cover is opened before loading is announced, so that it is already up while the
            // screen works. The same cover is the controller's panelGroup, which leaves the rest
            // to the controller.
            cover.OpenPanel();
            screen.OnLoad("Map");
        });
    }

    /// <summary>
    /// The class passes itself as the type argument, which gives it an Instance and an
    /// objectNamePath of its own. A null Instance is an expected result here and is shown as "not
    /// shipped".
    /// </summary>
    sealed class HouseRules : AssetSingletone<HouseRules>;

    static void ScreenSize(SceneObject room)
    {
        var screen = room.Box("Screen", 0, 0, y: 20);
        screen.Add(new Image { Color = Kit.Teal, CatchesPointer = false });
        screen.Add(new WorldCanvasResizer { m_ScaleMuliplayer = 0.09f });
        screen.Add<SleepTimeoutManager>();
        var note = room.Label("", 18, 280, 28, y: -58);
        room.WhenShown(() => note.Content = $"{HouseRules.objectNamePath}: {(HouseRules.Instance is null ? "not shipped" : "shipped")}");
    }

    static void MainReward(SceneObject room)
    {
        var row = room.Line(130, 80, 70);
        // Gold has a prepared view under its own key, placed in the room to the left of the row.
        // The other reward is shown through the preview sample, with the row as parent. Both
        // previews start hidden, since they have nothing to show until UpdateUI.
        var view = row.Add(new RewardUIViewWithMain
        {
            m_Parent = row.Transform, m_PreviewSample = row.RewardPreview<SimpleRewardPreview>(60).Hidden(),
            m_PreparedUIs = { ["Gold"] = room.RewardPreview<SimpleRewardPreview>(110, -60).Hidden() },
        });
        row.Add<LayoutRebuilder>();
        room.WhenShown(() => view.UpdateUI(SomeRewards));
    }

    static void Relays(SceneObject room)
    {
        var view = room.Add<SimpleView>();
        view.m_SetImage.Bind(room.Icon(finds[0], 56, -100, 44), nameof(Image.Sprite));
        view.m_SetText.Bind(room.Label("", 24, 130, 36, 0, 44), nameof(Text.Content));
        var loaded = room.Icon(finds[0], 56, 100, 44);
        loaded.SceneObject.Add(new ImageResoucesLoader { m_Image = loaded, m_SpritePath = $"{Art.Table.ThingCup.Name}.png" });
        // The setter hands over its own transform, and the handler answers by writing to the view.
        // The picture changing from finds[0] to finds[2] and the x in the text show that the
        // reference arrived; the bindings above must be in place by then.
        loaded.SceneObject.Add<ObjectSelfReferenceSetter>().m_OnSetReference.Add(place =>
        {
            view.Sprite = finds[2];
            view.Text = $"x = {place.LocalPosition.X}";
        });
        room.Label("", 24, 270, 50, y: -34).SceneObject.Add(new LetterToText { m_Text = Texts.UiHome.Mail.Appeal, m_Replacer = new CharacterNameReplace() });
    }

    static void Conditions(SceneObject room)
    {
        // The two comparisons with 49 complement each other, so of the two labels, which share one
        // place, one is shown at a time: level 49 gives the first, level 50 the second.
        ShownWhen(LogicOperator.LessThenOrEquals, "Up to level 49");
        ShownWhen(LogicOperator.GreaterThen, "From level 50 on");
        var hidden = room.Icon(Art.Ui.IconKey, 56, 90, -40).SceneObject.Add<hideBtn>().SceneObject;
        room.Does("Find", () => hidden.Active = !hidden.Active, -40, FootY);

        void ShownWhen(LogicOperator comparison, string words) => room.Add(new ConditionActiveGameObject
        {
            m_Conditions = [new LevelRequirementCondition(comparison, 49)],
            m_Gameobjects = [room.Label(words, TypeSize.Body, 260, 44, y: 30).SceneObject],
        });
    }

    static void Countdown(SceneObject room)
    {
        var listener = new DefaultTimerListener { m_CompletedText = Texts.UiGeneral.Common.TimeOver };
        listener.m_OnTextChanged.Bind(room.TimerPlate(220, y: 30), nameof(Text.Content));
        // Sent after the binding, so that the plate shows the full time before anyone presses
        // Start.
        listener.Tick(5);
        // The value runs from 5 to 0 over a duration of 5, so it falls by one each second.
        // Complete is called only at the end and puts the words for time over in place of the
        // count.
        room.Does("Start", () => CTween.Do(5, 0, 5, listener.Tick).AddListenerOnComplete(listener.Complete).Play(), y: FootY);
    }

    static void ClipEvents(SceneObject room)
    {
        var (told, bird) = (room.Label("", TypeSize.Body, 260, 40, y: -50), room.Icon(Art.Ui.BirdSing, 70, y: 30).SceneObject);
        var catcher = bird.Add<AnimationEventCatcher>();
        catcher.AnimationEvent1.Add(() => told.Content = "There");
        catcher.AnimationEvent2.Add(() => told.Content = "And back");
        // The bird goes from -90 to 90 and back in one loop of 3. One event comes just after the
        // start, the other at 1.5, the turning point. Events name the method to call as text, so
        // nameof keeps them in step when a method is renamed.
        bird.Loop(3, ClipTrack.Of((Rectangle place) => place.AnchoredPosition.X, Curve.Through((0, -90), (1.5f, 90), (3, -90)))).Clip!.Events =
            [new(0.05f, nameof(catcher.Animation1)), new(1.5f, nameof(catcher.Animation2))];
    }

    sealed class Skipping : BezierRopeCubic<Vector3>
    {
        /// <summary>
        /// Two ends and two control points, on opposite sides, which bend the rope into an S. For a
        /// cubic curve the middle is (0, 0), and a quarter of the way along y = 0.675 - 0.225 =
        /// 0.45.
        /// </summary>
        readonly Vector3[] points = [new(-1.2f, 0, 0), new(-0.4f, 1.6f, 0), new(0.4f, -1.6f, 0), new(1.2f, 0, 0)];

        /// <summary>
        /// The one way to the array, used by GetPoint and SetPoint too. Indexes run from 0 to 3;
        /// any other throws.
        /// </summary>
        public override Vector3 this[int index] { get => points[index]; set => points[index] = value; }

        public override Vector3 GetPoint(int index) => this[index];
        public override void SetPoint(int index, Vector3 value) => this[index] = value;
        public override void Reset() => ResetLineQuality();
    }

    static void CubicRope(SceneObject room)
    {
        var place = room.Units();
        // The line is assigned in the initializer, before Reset, because resetting the quality
        // works on that line.
        place.Add(new Skipping { Line = place.Add(new Line { Width = 0.06f, Color = Kit.Ink }) }).Reset();
    }
}
