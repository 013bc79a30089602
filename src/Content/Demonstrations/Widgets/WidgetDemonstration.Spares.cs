/*
 * Sets out widgets on cards, each with just enough around it to be tried by hand. Spares makes the
 * cards and passes them to builder methods; those that need a window also get the stage and put a
 * composed Frame on it. In most builders the component is filled through its initializer, its
 * events are joined next, and a button or WhenShown sets it going. Some keep a little state
 * between presses, such as a counter caught by a handler or a template that is cloned each time.
 */
using System.Numerics;
using Content.Board;
using Content.Story;
using Engine;
using Game.App;
using Game.Ui;
using Interfaces;
using Interfaces.Meta;
using Meta.Hud;
using Meta.Rooms;
using RorirIzido;
using Velmora.RateUs;
using Velmora.UI;

namespace Content;

/// <summary>What stands ready for the home and the level, but is in neither.</summary>
static partial class WidgetDemonstration
{
    static void Spares(Page page, Stage stage)
    {
        DailyBonus(page.Card("Daily bonus"));
        page.Card("Between two people").Does("Open", BetweenTwo(stage).OpenWindow);
        Rating(page.Card("A plain request to rate"), stage);
        Score(page.Card("Points on a button"));
        Alert(page.Card("Alert"));
        NameAndTag(page.Card("Name and tag"));
        Dissolve(page.Card("Another picture"));
        WaitingCard(page.Card("A room on its way"));
        Splinters(page.Card("Splinters and a spark", isDark: true));
        FadingRow(page.Card("Fading to the edge"));
        ProfileElement(page.Card("Profile element"), stage);
        Painting(page.Card("Painting, with a manager"), isManaged: true);
    }

    static void DailyBonus(SceneObject room)
    {
        var button = room.HudButton(Art.Ui.IconCalendar, x: -70);
        var bonus = room.Add(new DailyBonusButton { m_DailyBonusButton = button, m_BaseRectTransform = button.Rectangle });
        // Pressing the bonus switches the button off again, and "Next day" switches it on, so the
        // two handlers form a cycle. The subscription is made before Initialize runs, which waits
        // until the room is shown.
        bonus.Subscribe(() => bonus.ActivateButton(false));
        room.WhenShown(bonus.Initialize);
        room.Does("Next day", () => bonus.ActivateButton(true), 60, width: 150);
    }

    static VersionComparierWindow BetweenTwo(Stage stage)
    {
        var frame = Frame.Of<VersionComparierWindow>(Texts.UiHome.News.Title, 500, 340).With(Art.Ui.IconDownload);
        (frame.Window.m_Left, frame.Window.m_Right) = (Guest(Cast.Tamsin, -1, Mood.Happy), Guest(Cast.Imola, 1, Mood.Surprised));
        return stage.Add(frame);

        // The side, -1 or 1, mirrors the place about x = -20: the guests stand at -440 and 400.
        // The figure begins calm, and the mood wanted goes to the window as a number in m_Emotion.
        VersionComparierWindow.GirlPanelInfo Guest(Func<Meta.Story.CharacterInfoAsset> who, int side, Mood mood)
        {
            var place = frame.Root.Box("Guest", 0, 0, side * 420 - 20, -40).Hang(0.5f, 0);
            return new() { m_Panel = place.Add(new TweenPanel()), m_Girl = place.Box("Figure", 0, 0).Character(who, Mood.Calm, 500), m_Emotion = (int)mood };
        }
    }

    static void Rating(SceneObject room, Stage stage)
    {
        var dialog = Frame.Bare(new RateUsDialogPanel());
        var root = dialog.SceneObject;
        // Gives back the rectangle of the figure's parent, not of the figure, so what the dialog
        // moves is the holder and the figure keeps its own place inside it.
        Rectangle Guest(Func<SkeletonData> who, float x) => root.Figure(who, 540, x, 230).SceneObject.Parent!.Hang(0.5f, 0).Rectangle;
        (dialog.m_LeftGirl, dialog.m_RightGirl) = (Guest(Characters.Tamsin, -450), Guest(Characters.Imola, 400));
        dialog.m_InfoBlock = root.Plate(Art.Ui.Panel, 520, 190, y: 120, borders: 0.7f).Rectangle;
        dialog.m_InfoBlock.SceneObject.Label(Texts.UiHome.Rate.Liked, TypeSize.Body, 440, 130);
        var buttons = root.Box("Buttons", 0, 0, y: -100);
        dialog.m_Bottoms = buttons.Rectangle;
        dialog.m_ApplyButton = buttons.Button(Texts.UiHome.Rate.RateIt, width: 320, y: 40);
        dialog.m_CancelButton = buttons.Button(Texts.UiHome.Rate.Later, Role.Quiet, height: 76, y: -60);

        // Shows which of the dialog's two events came last; until one of them does, the first
        // words stay.
        var answer = room.Label("Not asked yet", TypeSize.Body, 260, 44, y: 30);
        dialog.OnApply += () => answer.Content = "Yes";
        dialog.OnDecline += () => answer.Content = "Later";
        room.Does("Ask", room.Add(new RateUsView { m_DialogPanel = stage.AddWindow<RateUsDialogPanel>(root) }).Open, y: FootY);
    }

    static void Score(SceneObject room)
    {
        var button = room.HudButton(Art.Ui.IconCup, 90, -70, 14);
        var points = room.Title("", 44, 100, 56, 50, 14, Kit.Teal);
        // One component gathers three parts: the button, the timer and the score. The score's text
        // rests at scale zero and grows when its block is shown, so it stays out of sight until
        // ShowScore.
        var menu = room.Add(new DefaultButtonTimerAndScore
        {
            m_Button = button.SceneObject.Add(new DefaultMenuButton { m_Button = button, m_EnabledOnAwake = true }),
            m_Timer = room.TimerPlate(120, 32, -70, -44, hasClock: false).Timer<HoursTimerUI>(),
            m_ScoreShowButton = room.Add(new ScoreShowButton
            {
                m_ScoreText = points,
                m_ShowHiddenUI = points.SceneObject.Add(new ShowHiddenUI
                {
                    m_RectTransformUI = points.Rectangle,
                    m_DefaultParams = [new ScaleDeafultSH { m_Scale = Vector3.Zero }],
                    m_ShowAnimation = [new ScaleSH { m_Duration = 0.4f, m_Ease = CTweenEase.EaseOutBack }],
                }),
            }),
        });
        // Called once, to give the timer a value to show; nothing here makes it run down.
        menu.Tick(7200);
        // The callback is empty because nothing has to follow the showing of the score.
        menu.OnClick += () => menu.ShowScore(60, () => { });
    }

    static void Alert(SceneObject room)
    {
        var words = room.Label("Two moves left", TypeSize.Body, 220, 44, y: 30).Bold();
        // The alert sits on the very label that it animates, and the button runs its PlayTween
        // directly.
        room.Does("Warn", words.SceneObject.Add(new AlertTextComponent { m_Target = words }).PlayTween, y: FootY);
    }

    static void NameAndTag(SceneObject room)
    {
        room.Add(new UserNameView { m_UserNameText = room.Label("", TypeSize.Body, 260, 44, y: 40).Bold() });
        room.Icon(Art.Ui.IconCrystal, 60, -30, -30);
        var tag = room.Add<DifficultyTagBehaviour>();
        // The tag passes its value on as a string through this event, so the binding has to come
        // before SetBonusValue; a value set earlier would find no text to write to.
        tag.m_OnSetStringValue.Bind(room.Label("", TypeSize.Number, 60, 44, 36, -30).Bold(Kit.Teal), nameof(Text.Content));
        tag.SetBonusValue(10);
    }

    static void Dissolve(SceneObject room)
    {
        var (changer, shown) = (room.Add(new ImageSmoothSpriteChanger { m_Image = room.Icon(finds[0], 96, -76) }), 0);
        // The captured counter lives on between presses. It is raised before use, so the first
        // press shows finds[1], and the fifth gives 5 % 5 = 0 and returns to the picture at the
        // start.
        room.Does("Next", () => changer.SetSprite(finds[++shown % finds.Length], 0.5f), 60);
    }

    static void WaitingCard(SceneObject room)
    {
        var card = room.Add(new RoomPreviewLoadingPanel { m_Rotator = room.Spinner(52, -100, 30), m_Slider = room.Bar(180, 36, 30) });
        // Four steps that report 0.25, 0.5, 0.75 and 1, of which each press of the button asks for
        // the next. The divisor is a float on purpose: with whole numbers the first three steps
        // would all come to 0.
        card.InitilizePreviewLoadingPanel(new(Enumerable.Range(1, 4).Select(part => (Action)(() => card.ViewLoadingProgress(part / 4f, 0, "")))));
        room.Does("Next", card.LoadNext, y: FootY);
    }

    static void Splinters(SceneObject room)
    {
        // A template that is not put into the room. Each burst works on a fresh clone of it, so
        // pieces hidden by one burst are whole again in the next.
        var gem = new SceneObject("Gem");
        SpriteRenderer Piece(float x, float y, float scale)
        {
            var piece = gem.AddChild("Piece");
            (piece.Transform.LocalPosition, piece.Transform.LocalScale) = (new(x, y, 0), new(scale));
            return piece.Add(new SpriteRenderer { Sprite = Art.Effects.Star });
        }
        gem.Add(new Animations.GemDestroyPeaces
        {
            hide_time = 0.9f,
            big_peaces = [Piece(-0.5f, 0.2f, 0.5f), Piece(0.5f, -0.1f, 0.5f)],
            small_peaces = [Piece(0.3f, 0.4f, 0.3f)],
        });
        gem.Add(new Animations.GemSprk
        {
            circle = gem.AddChild("Glow").Add(new SpriteRenderer { Sprite = Art.Effects.Glow, Color = Color.White.WithAlpha(0) }),
            big_particle = gem.AddChild("Sparks").Add(Bursts.Sparks(14, 1.5f, 0.6f, Kit.Sunshine, Color.White)),
        });

        var place = room.Units(-60, scale: 60);
        room.Does("Burst", () =>
        {
            // The colour is set before the pieces start to hide, so that it holds for the whole
            // burst. The spark is a second component on the same object and is reached through the
            // first.
            var pieces = gem.Clone(place).Get<Animations.GemDestroyPeaces>()!;
            pieces.SetColor(Kit.Sunshine);
            pieces.HideBig();
            pieces.HideSmall();
            pieces.Get<Animations.GemSprk>()!.DoSpark(0.6f, Kit.Sunshine);
        }, 66);
    }

    static void FadingRow(SceneObject room)
    {
        var row = room.Box("Row", 260, 56, y: 30);
        // Index 2 falls on x = 0, so five icons run from -104 to 104 and fill the row's width of 5
        // * 52 = 260.
        foreach (var (i, find) in finds.Index())
            row.Icon(find, 52, (i - 2) * 52);
        var group = row.Add<UiEffect.GradientAlphaGroup>();
        // The same 0.1 as the slider's starting value below, so that the row and the handle agree
        // before anyone moves it.
        room.WhenShown(() => group.alphaRight = 0.1f);
        room.Slider(0.1f, 240, y: -42).OnValueChanged.Add(alpha => group.alphaRight = alpha);
    }

    static void ProfileElement(SceneObject room, Stage stage)
    {
        // Made without a closing cross, because the button at its foot is the way out and has to
        // go through the element.
        var frame = Frame.Of<DirectionWindow>(Texts.UiHome.Profile.Title, 500, 440, closes: false).With(Art.Avatars.Default);
        var element = room.Add(new ProfileInterfacePart
        {
            m_ProfileWindow = stage.Add(frame),
            m_OpenButton = room.HudButton(Art.Avatars.Default),
            m_CloseButton = frame.Foot(Texts.UiHome.Profile.Done),
        });
        element.m_OpenButton.OnClick.Add(frame.Window.OpenWindow);
        element.m_CloseButton.OnClick.Add(element.CloseProfileWindow);
    }
}
