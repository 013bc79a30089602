using System.Numerics;
using Engine;
using Game.Delivery;
using Game.Ui;
using RarozUzod;
using RorirIzido;

namespace Content;

/// <summary>
/// The frame that all windows share: wood, header, cross, halo, motion and sounds. It takes any window or popup panel, and tunes
/// the effects of the kinds that it knows.
/// </summary>
static class Frame
{
    /// <summary>From the frame's outer edge to where contents may begin; at the top, below the header.</summary>
    public const float Margin = 52, TopMargin = 76;

    /// <summary>Up to this height a window leaves the counters at the top of the screen free; 600 is the most that fits.</summary>
    public const float UsualHeight = 500;

    const float Slide = 36, OpenTime = 0.3f, CloseTime = 0.16f;

    /// <inheritdoc cref="Of{T}(T, LocalizedString?, float, float, bool)"/>
    public static Frame<T> Of<T>(LocalizedString? title, float width = 560, float height = UsualHeight, bool closes = true) where T : Component, new() =>
        Of(new T(), title, width, height, closes);

    /// <param name="window">A window, a popup panel, or any component that shows and hides its own object.</param>
    /// <param name="title">Without one, the header is the game's to write.</param>
    /// <param name="width">Of the wood.</param>
    /// <param name="height">Of the wood.</param>
    /// <param name="closes">False leaves the cross out, and a click beside the window doesn't close it.</param>
    public static Frame<T> Of<T>(T window, LocalizedString? title, float width = 560, float height = UsualHeight, bool closes = true) where T : Component
    {
        var root = Bare(window).SceneObject;
        var isPanel = window is not WindowManager.Window;
        root.Halo(Math.Min(Math.Max(width, height) * 1.9f, 1500), strength: 0.26f, staysInPlace: isPanel);

        var body = root.Plate(Art.Ui.Window, width, height, y: -14, borders: 0.9f);
        body.Name = "Body";
        body.Get<Image>()!.CatchesPointer = true;
        var headerWidth = Math.Min(width - 120, 520);
        var header = body.Band(Art.Ui.WindowHeader, headerWidth, 104, y: -12).Hang(0.5f, 1);
        header.Get<Image>()!.CatchesPointer = true;
        var words = header.Title("", TypeSize.Header, headerWidth - 110, 64, y: 5);
        if (title is not null)
            words.Translate(title);

        var cross = closes ? body.Cross() : null;
        cross?.Name = "Close";
        Wire(window, cross);

        var motion = root.Add(new FrameMotion
        {
            Body = body.Transform,
            OpenSound = isPanel ? Sounds.WindowOpen : null,
            CloseSound = isPanel ? Sounds.WindowClose : null,
        });
        root.Box("Shield", width + 80, height + 120).Add(new WindowShield { Frame = motion });
        return new(window, body, words, cross);
    }

    /// <summary>
    /// Puts a window or panel on an object that fills the screen, with the usual motion but no wood. What isn't a window of the
    /// stack dims the screen itself, unless it is told not to.
    /// </summary>
    public static T Bare<T>(T window, bool dims = true) where T : Component
    {
        var root = new SceneObject(typeof(T).Name, Rectangle.Filling());
        root.Add(window);
        root.Add<CanvasGroup>();
        Tune(window);
        if (dims && window is not WindowManager.Window)
            root.Shade();
        return window;
    }

    /// <summary>Dims what lies behind and keeps the pointer from it. It reaches beyond the screen, so that it may slide.</summary>
    public static Image Shade(this SceneObject parent) => parent.AddChild("Shade", Rectangle.Filling(-200, -200, -200, -200)).Add(new Image { Color = Kit.Dusk });

    /// <summary>The red button at a window's upper right corner.</summary>
    public static Button Cross(this SceneObject body)
    {
        var cross = body.CloseButton(x: -18, y: -20);
        cross.SceneObject.Hang(1, 1);
        return cross;
    }

    /// <summary>One of <see cref="Characters"/> where it stands beside a window of that width.</summary>
    public static Skeleton Host(this SceneObject root, Func<SkeletonData> who, float width, bool isLeft = true, string mood = "breathe")
    {
        // The window stands clear of a hand that is held out. Further out, the narrowest screen would cut the face.
        const float height = 560, reach = 206, farthest = 520;
        var figure = root.Figure(who, height, (isLeft ? -1 : 1) * Math.Min(width / 2 + reach, farthest), height / 2 - 50, mood);
        figure.SceneObject.Parent!.Hang(0.5f, 0);
        return figure;
    }

    static void Tune(Component window)
    {
        var (way, come, go) = (Vector2.UnitY, CTweenEase.EaseOutCubic, CTweenEase.EaseOutSine);
        switch (window)
        {
            case SlidingWindow it:
                it.Direction = way;
                it.Distance = Slide;
                it.InEase = come;
                it.InTime = OpenTime;
                // A window also comes back with it, from below another.
                it.OutEase = come;
                it.OutTime = CloseTime;
                break;
            case DirectionPopup it:
                it.Direction = way;
                it.Distance = Slide;
                it.InEase = come;
                it.InTime = OpenTime * 0.7f;
                it.OutEase = go;
                it.OutTime = CloseTime;
                it.m_MoveBackOnClose = true;
                break;
            case TweenPanel it:
                it.m_OpenInfo = [new(TweenType.Fade, come)];
                it.m_OpenTime = OpenTime * 0.7f;
                it.m_CloseInfo = [new(TweenType.Fade, go)];
                it.m_CloseTime = CloseTime;
                break;
            case GenericTweenWindow it:
                it.m_TweenContexts = [new CanvasGroupTweenContext { m_CanvasGroup = it.Get<CanvasGroup>() }];
                it.m_OnOpenEffects = Fading(1);
                it.m_OnShowEffects = Fading(1);
                it.m_OnCloseEffects = Fading(0);
                it.m_OnHideEffects = Fading(0);
                break;
        }

        TweenInfoGroup Fading(float to)
        {
            var opens = to == 1;
            var fade = new AlphaTweenInfo { m_From = 1 - to, m_To = to, m_Ease = opens ? come : go };
            return new() { m_Duration = opens ? OpenTime : CloseTime, m_TweenList = [fade] };
        }
    }

    static void Wire(Component window, Button? cross)
    {
        (window as WindowManager.Window)?.CloseOnFadeClick = cross is not null;
        switch (window)
        {
            case SlidingWindow it:
                it.m_CloseButton = cross;
                break;
            case WindowManager.Window it:
                cross?.OnClick.Bind(it.CloseWindow);
                break;
            case PopupPanel it:
                cross?.OnClick.Bind(it.ClosePanel);
                break;
        }
    }
}

/// <param name="Window">What the frame was made for.</param>
/// <param name="Body">The wood: contents go here, counted from its middle.</param>
/// <param name="Title">The words in the header.</param>
/// <param name="Close">The cross, already wired.</param>
sealed record Frame<T>(T Window, SceneObject Body, Text Title, Button? Close) where T : Component
{
    const float ButtonGap = 16;

    float heroSize;

    /// <summary>The whole window. It fills the screen.</summary>
    public SceneObject Root => Window.SceneObject;

    /// <summary>The room for contents, and where it ends above and below.</summary>
    public float Width => Body.Rectangle.Width - 2 * Frame.Margin;
    public float Top => Body.Rectangle.Height / 2 - Frame.TopMargin;
    public float Bottom => Frame.Margin - Body.Rectangle.Height / 2;

    /// <summary>The height at which the buttons at the foot stand, and where contents above them end.</summary>
    public float FootY => Bottom + Kit.ButtonHeight / 2 - 10;
    public float AboveFoot => FootY + Kit.ButtonHeight / 2 + 12;

    /// <summary>The button at the foot.</summary>
    public Button Foot(LocalizedString? text, Role role = Role.Main) => Body.Button(text, role, Math.Min(Width, 300), y: FootY);

    /// <summary>Two buttons at the foot; the one that the player most likely wants is on the right.</summary>
    public (Button Left, Button Right) Foot(LocalizedString left, LocalizedString right, Role leftRole = Role.Quiet, Role rightRole = Role.Main)
    {
        var width = Math.Min((Width - ButtonGap) / 2, 280);
        var x = (width + ButtonGap) / 2;
        return (Body.Button(left, leftRole, width, x: -x, y: FootY), Body.Button(right, rightRole, width, x: x, y: FootY));
    }

    /// <summary>Words that take the room between that height, or what is above them, and the buttons.</summary>
    public Text Message(LocalizedString? text, float? top = null)
    {
        var from = top ?? Top - heroSize;
        var message = Body.Label("", TypeSize.Body, Width, from - AboveFoot, y: (from + AboveFoot) / 2);
        return text is null ? message : message.Translate(text);
    }

    /// <summary>A picture in warm light, right below the header. A message after it begins at its lower edge, <c>Top - size</c>.</summary>
    public Image Hero(Sprite picture, float size = 150)
    {
        heroSize = size;
        var y = Top - size / 2;
        Body.Shine(size * 1.9f, y: y).SceneObject.SiblingIndex = 0;
        return Body.Icon(picture, size, y: y);
    }

    /// <summary>One of <see cref="Characters"/> beside the window, on the lower edge of the screen.</summary>
    public Skeleton Host(Func<SkeletonData> who, bool isLeft = true, string mood = "breathe")
    {
        var figure = Root.Host(who, Body.Rectangle.Width, isLeft, mood);
        figure.SceneObject.Parent!.SiblingIndex = Body.SiblingIndex;
        return figure;
    }

    /// <summary>For one that comes by itself, and can't be seen again or leads out of the game, once it has its buttons: no click ends it that was meant for something else.</summary>
    public Frame<T> SeenOnce()
    {
        foreach (var button in Root.FindAll<Button>())
            button.IsWeighty = true;
        return this;
    }

    /// <summary>What the HUD shows while the window is on top.</summary>
    public Frame<T> Showing(params string[] hudKeys)
    {
        (Window as WindowManager.Window ?? throw new ContentException($"{Window} is no window of the stack")).m_InterfaceWindowKeys = hudKeys;
        return this;
    }
}
