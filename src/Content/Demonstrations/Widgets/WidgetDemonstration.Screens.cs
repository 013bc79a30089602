/*
 * Fills a page with cards whose buttons open windows, overlays, scene changes and camera effects.
 * Screens makes the cards; its two local functions turn a template into a stage window or into a
 * clone on the overlay, while the builder methods compose windows by hand from a Frame. Windows
 * and overlays are made once, when the page is built, and the buttons act on those same instances.
 * Much of what is shown therefore lives on the stage or its camera, outside the card that holds
 * the button.
 */
using Content.Popups;
using Engine;
using Game.Ui;
using Interfaces;
using RorirIzido;

namespace Content;

static partial class WidgetDemonstration
{
    /// <summary>
    /// Compares a texel with two neighbours, one _OutlineWidth along x and one along y, and adds up
    /// the lengths of the colour differences, alpha included. Over an even area the sum is 0 and
    /// the colour passes through; where it exceeds _CutOff, _Color takes its place.
    /// </summary>
    const string OutlineShader = """
        uniform shader _MainTex;
        uniform half4 _Color;
        uniform float _OutlineWidth;
        uniform float _CutOff;
        half4 main(float2 texel) {
            half4 color = _MainTex.eval(texel);
            half change = length(color - _MainTex.eval(texel + float2(_OutlineWidth, 0))) + length(color - _MainTex.eval(texel + float2(0, _OutlineWidth)));
            return change > _CutOff ? _Color : color;
        }
        """;

    static void Screens(Page page, Stage stage)
    {
        T Window<T>(Func<SceneObject> template) where T : class => stage.AddWindow<T>(Made.By(template).CopyTemplate());
        // The null-forgiving mark only quiets the compiler: a template without a T gives null
        // here, and the failure comes later, where the overlay is used.
        T Over<T>(Func<SceneObject> template) where T : class => Made.By(template).Clone(stage.Overlay).Get<T>()!;

        // The variable is used again for the next two cards. That works because the handlers
        // capture notice and timed, not room.
        var room = page.Card("Dialogs");
        var notice = Window<DialogTextWindow>(Dialogs.Notice);
        room.Does("Notice", () => notice.OpenWithText("The kettle is on, and the cat has taken your chair.", "Good to know"), -SideX);
        room.Does("Question", Window<IWindow>(FigurePopups.Reminders).OpenWindow, SideX);

        room = page.Card("Waiting");
        var timed = Window<WaitForRequestWindow>(Dialogs.TimedWait);
        room.Does("Lock", () => LoadingLockerPanel.Open(2), -SideX);
        room.Does("Count", () => timed.OpenForTime(10, enableClose: true), SideX);

        room = page.Card("Kinds of windows");
        room.Does("Shop", Shop(stage).OpenWindow, -SideX, 30);
        room.Does("Clip", ClipWindow(stage).OpenWindow, SideX, 30);
        room.Does("Described", Described(stage).OpenWindow, y: -30, width: 180);

        var explained = HowToPlay.Make(Texts.UiGeneral.Reward.WellDone,
            (Art.Board.GemRed, Texts.UiGeneral.Common.Continue), (Art.Ui.IconCoin, Texts.UiGeneral.Meta.Gold), (Art.Ui.GiftLarge, Texts.UiGeneral.Common.Claim));
        page.Card("How to play").Does("Explain", stage.AddWindow<IWindow>(explained.SceneObject).OpenWindow);

        page.Card("A lost level").Switcher(Over<PopupPanel>(FigurePopups.SadGirl), "Lose", 70, 0);
        Figures(page.Card("Figures"), Over<FinishGirlSkeletonAnimation>(FigurePopups.Champion), Over<RoomRewardSkeletonAnimation>(FigurePopups.RoomHost));
        page.Card("Cupid").Switcher(Over<PopupPanel>(FigurePopups.Cupid), "Cupid", y: 0);
        Transitions(page.Card("Changes of scene"), Over<SwitchScenePopup>(LoadingScreens.RoomLoading), Over<RarozUzod.ScreenCircleFade>(LoadingScreens.CircleFade));
        Unlock(page.Card("A new booster"), stage);
        Bars(page.Card("Bars and a notch", isDark: true));
        CameraEffects(page.Card("Camera effects"), stage.Camera.SceneObject);
        Offline(page.Card("Without a connection"));
    }

    /// <summary>
    /// Returns the frame it was given, so that a picture can be added in the middle of an
    /// expression and the frame passed on.
    /// </summary>
    static Frame<T> With<T>(this Frame<T> frame, Sprite picture) where T : Component
    {
        frame.Hero(picture, 190);
        return frame;
    }

    static GenericTweenWindow Described(Stage stage)
    {
        var frame = Frame.Of<GenericTweenWindow>(Texts.UiGeneral.Meta.Gold, 500, 340);
        var coin = frame.Hero(Art.Ui.IconCoin, 190).Rectangle;
        // Both contexts point at the same coin, so the scale tween and the position tween below
        // act on one icon.
        frame.Window.m_TweenContexts.AddRange(new TransformTweenContext { m_Transform = coin }, new RectTransformTweenContext { m_RectTransform = coin });
        // The target is read from the coin now, after Hero has placed it, so the coin comes from
        // (0, 200) and comes to rest where the layout put it.
        frame.Window.m_OnOpenEffects.m_TweenList.AddRange(
            new ScaleTweenInfo { m_To = 1, m_Ease = CTweenEase.EaseOutBack }, new AnchoredPositionTweenInfo { m_From = new(0, 200), m_To = coin.AnchoredPosition });
        return stage.Add(frame);
    }

    static ShopWindow Shop(Stage stage)
    {
        var shop = Frame.Bare(new ShopWindow { m_OpenEase = CTweenEase.EaseOutBack });
        // The index gives place, price and group: cards stand at x = -290, 0 and 290, which leaves
        // 20 between widths of 270, and cost 90, 180 and 270.
        foreach (var (i, gift) in ((Sprite[])[Art.Ui.GiftSmall, Art.Ui.GiftMedium, Art.Ui.GiftLarge]).Index())
        {
            var card = shop.SceneObject.Plate(Art.Ui.Panel, 270, 360, (i - 1) * 290, borders: 0.7f);
            card.Shine(260, y: 50);
            card.Icon(gift, 160, y: 50);
            card.PriceButton(Art.Ui.IconCrystal, $"{(i + 1) * 90}", width: 200, height: 76, y: -104);
            shop.AddToViewGroup(i, card.Add<CanvasGroupController>());
        }
        var cross = shop.SceneObject.CloseButton(x: 430, y: 180);
        cross.OnClick.Add(shop.CloseWindow);
        // The cross has two roles: its click closes the window, and as m_FakeCross it is also a
        // popup with a movement of its own.
        shop.m_FakeCross = cross.SceneObject.Add(new DirectionPopup { Distance = 40, m_MoveBackOnClose = true });
        return stage.AddWindow<ShopWindow>(shop.SceneObject);
    }

    static AnimationWindow ClipWindow(Stage stage)
    {
        var frame = Frame.Of<AnimationWindow>(Texts.UiGeneral.Meta.Crystal, 500, 340).With(Art.Ui.IconCrystal);
        (frame.Window.m_Animation, frame.Window.m_DoInvertOnClose) = (frame.Root.Add<ClipPlayer>(), true);
        // The group is opaque after 0.2, while the turn goes from 25 degrees past upright to -5 at
        // 0.3 and settles at 0 at 0.5, the length of the clip. With m_DoInvertOnClose set, closing
        // uses the same clip the other way round, so no second one is given.
        frame.Window.m_OpenClip = new("Open", 0.5f,
            ClipTrack.Of((CanvasGroup group) => group.Alpha, Curve.Through((0, 0), (0.2f, 1))),
            ClipTrack.Of((Transform t) => t.LocalAngles.Z, Curve.Through((0, 25), (0.3f, -5), (0.5f, 0))));
        return stage.Add(frame);
    }

    static void Figures(SceneObject room, FinishGirlSkeletonAnimation champion, RoomRewardSkeletonAnimation host)
    {
        champion.SceneObject.Hang(0, 0).Rectangle.AnchoredPosition = new(170, 250);
        host.SceneObject.Hang(1, 0).Rectangle.AnchoredPosition = new(-230, 250);
        // This handler comes on top of the one from Switcher. The Starter is looked up at the
        // press and must be on the room by then.
        room.Switcher(champion, "Helmet", -SideX, 0).OnClick.Add(() => room.Get<Starter>()!.StartRoutine(Cheer()));
        room.Switcher(host, "Room", SideX, 0).OnClick.Add(host.PlayFinishAnimations);
        room.WhenShown(champion.m_Helmet.LoadSkeletons);

        System.Collections.IEnumerator Cheer()
        {
            // The routine waits here until loading is over, since the finish animations need the
            // loaded skeleton.
            yield return champion.LoadAnimation();
            champion.PlayFinishAnimations();
        }
    }

    static void Transitions(SceneObject room, SwitchScenePopup table, RarozUzod.ScreenCircleFade circle)
    {
        var waiting = PopupAction.ActionType.WaitWhileChanging;
        // The queue is built anew at each press. Init comes first to prepare the table, then the
        // table is shown, stays for an interval of 1 and is closed; both popup actions wait for
        // the change to end, so the steps do not overlap.
        room.Does("Table", () => CTween.Queue(
            CTween.Action(table.Init),
            new PopupAction(table, waiting),
            CTween.Interval(1),
            new PopupAction(table, false, waiting)).Play(), -SideX);
        room.Does("Circle", () => CTween.Queue(
            circle.FadeTween("The next morning", true),
            CTween.Interval(1),
            circle.FadeTween("The next morning", false)).Play(), SideX);
    }

    static void Unlock(SceneObject room, Stage stage)
    {
        var frame = Frame.Of<DirectionWindow>(null, 520, 440);
        frame.Title.Content = "New booster";
        // BoosterView and DescriptionsName run side by side: index 0 in one belongs to index 0 in
        // the other, so a new booster needs an entry in both.
        var unlock = room.Add(new RarozUzod.Legacy.BoosterUnlockPopupController
        {
            boosterPopup = stage.Add(frame),
            BoosterIcon = frame.Hero(Art.Ui.PreBombs, 130),
            DescriptionText = frame.Message(null),
            BoosterView = [Art.Ui.PreBombs],
            DescriptionsName = ["Two bombs to begin with"],
        });
        frame.Foot(Texts.UiGeneral.Common.Ok).OnClick.Add(frame.Window.CloseWindow);
        // Has to follow the initializer above, which supplies the icon, the text and the arrays,
        // and comes before any press can open the window.
        unlock.InitPopup(0);
        room.Does("Present", frame.Window.OpenWindow);
    }

    static void Bars(SceneObject room)
    {
        var safe = room.FullBox("Safe area");
        // An edge of 0 is the bottom and 1 the top. The offset 22 - 44 * edge gives 22 and -22, so
        // either bar sits 22 inside its own edge; the width of -20 makes it 20 narrower than the
        // safe area.
        CanvasGroup Bar(float edge)
        {
            var bar = safe.AddChild("Bar", new Rectangle(-20, 24)
            {
                AnchorMin = new(0, edge),
                AnchorMax = new(1, edge),
                AnchoredPosition = new(0, 22 - 44 * edge),
            });
            bar.Add(new Image(Art.Ui.PlateCurrency) { BorderScale = 0.375f });
            return bar.Add<CanvasGroup>();
        }
        var bars = room.Add(new RarozUzod.InterfaceBase { MainPlace = safe.Rectangle, m_TopCanvasGroups = Bar(1), m_BottomCanvasGroups = Bar(0) });
        var notch = room.Add(new IPhoneXField { m_RectField = safe.Rectangle, m_MaxValue = 40 });
        room.Does("Bars", () => bars.GuiVisible(RarozUzod.InterfaceView.Top, bars.m_TopCanvasGroups.BlocksPointer), -66, width: 120);
        // The side is read off the rectangle instead of being stored: a left offset above 0 means
        // the notch is on the left, so the next turn is to the right.
        room.Does("Turn", () => notch.SetOrientation(safe.Rectangle.OffsetMin.X > 0 ? DeviceOrientation.LandscapeRight : DeviceOrientation.LandscapeLeft), 66, width: 120);
    }

    static void CameraEffects(SceneObject room, SceneObject camera)
    {
        var outline = camera.Add(new SpriteOutlineFx { m_Shader = new("Outline", OutlineShader), m_OutlineColor = Kit.Berry });
        // Starts disabled, so that the camera's picture keeps its colours until the button is
        // pressed. The shader weighs red, green and blue by 0.33 each and tints the sum: white
        // gives 0.99 and so about (1.09, 0.94, 0.74), with alpha set to 1.
        var sepia = camera.Add(new PostProcess
        {
            Enabled = false,
            material = new(new Shader("Sepia", "uniform shader _MainTex; half4 main(float2 texel) { return half4(dot(_MainTex.eval(texel).rgb, half3(0.33)) * half3(1.1, 0.95, 0.75), 1); }")),
        });
        room.Does("Outline", () => outline.Enabled = !outline.Enabled, -SideX);
        room.Does("Sepia", () => sepia.Enabled = !sepia.Enabled, SideX);
    }

    static void Offline(SceneObject room)
    {
        var manager = new NoInternetWindowManager();
        room.Does("Connect", () => manager.ShowNoInternet(null));
        var note = room.Paper(280, 150);
        // Makes the paper take the pointer, so that presses on it do not reach the Connect button,
        // which was added earlier and lies below.
        note.Get<Image>()!.CatchesPointer = true;
        note.Label("No connection", TypeSize.Body, 250, 40, y: 34);
        // The window goes to the manager before Init, and hidden, so that it first appears when
        // Connect asks for it.
        manager._connectionWindow = note.Add(new NoInternetWindow { _continueButton = note.WordButton("Continue", 170, 52, y: -30) }).Hidden();
        manager.Init();
    }
}
