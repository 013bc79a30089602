using Engine;
using Engine.Desktop;
using Game.Ui;
using OvellPlugins.ContentManagement;

namespace Content;

/// <summary>
/// What every scene begins with: a camera, and canvases that cover its view whatever its shape. From back to front they hold the
/// scene's own interface, the fade, the HUD, the windows, and what covers everything.
/// </summary>
class Stage
{
    /// <summary>On the layer "UI", above all windows: for rewards on their way to the HUD.</summary>
    public const int FlightOrder = 101;
    public const int FadeOrder = 10, HudOrder = 20;

    /// <summary>The width of the widest screen, in units of its canvases, which are 720 high there.</summary>
    public const int Widest = (int)(720 * GameWindow.Widest);

    /// <param name="cameraSize">Half the height that the camera sees, in units.</param>
    /// <param name="background">What shows where nothing is drawn.</param>
    public Stage(float cameraSize = 3.6f, Color? background = null)
    {
        Camera = Add(new SceneObject("Camera")).Add(new Camera { Size = cameraSize, Background = background ?? Color.Parse("#24101C") });
        Screen = AddCanvas("Screen", "UI", 0);
        var fade = AddCanvas("Fade", "UI", FadeOrder).FullBox("Fade");
        fade.Add(new Image { Color = Kit.Dusk });
        Hud = AddCanvas("Hud", "UI", HudOrder).Add<InterfaceController>();
        var windows = AddCanvas("Windows", "UI", 30);
        Windows = windows.Add(new WindowManager
        {
            m_TestInterfaceController = Hud,
            m_Fade = fade.Fading(),
            m_PushSound = Audio.Sound(Camera.SceneObject, Sounds.WindowOpen, 0.6f),
            m_PopSound = Audio.Sound(Camera.SceneObject, Sounds.WindowClose, 0.6f),
        });
        windows.Add(new LoadingLockerPanel { m_WaitingPanel = new() { m_WindowLoader = Loader(Dialogs.LockerPath) } });
        windows.Add(new WaitForConnection { m_ContentLoader = Loader(Dialogs.ConnectingPath), m_Parent = windows.Transform });
        Overlay = AddCanvas("Overlay", "OverlayUI", 0);
    }

    /// <summary>The scene's objects: what its function gives.</summary>
    public List<SceneObject> Roots { get; } = [];

    public Camera Camera { get; }

    /// <summary>For the interface that is the scene's own; windows dim it.</summary>
    public SceneObject Screen { get; }

    public InterfaceController Hud { get; }

    /// <summary>One of the scene's managers. Its object is the canvas of the windows.</summary>
    public WindowManager Windows { get; }

    /// <summary>Above windows and flights: tutorials, warnings, changes of scene.</summary>
    public SceneObject Overlay { get; }

    /// <summary>For a window, or another template, that is only loaded when it is needed.</summary>
    public static ResourcesTemplateLoader Loader(string path) => new() { m_ResourcesPath = path };

    public SceneObject Add(SceneObject root)
    {
        Roots.Add(root);
        return root;
    }

    /// <summary>Gives the scene a window or panel, which waits there until it is opened.</summary>
    public T Add<T>(Frame<T> frame) where T : Component => AddWindow<T>(frame.Root);

    /// <inheritdoc cref="Add{T}(Frame{T})"/>
    public T AddWindow<T>(SceneObject window) where T : class =>
        Windows.SceneObject.AddChild(window).Find<T>(inactiveToo: true) ?? throw new ContentException($"{window} has no {typeof(T).Name}");

    public SceneObject AddCanvas(string name, SortingLayer layer, int order)
    {
        var canvas = Add(new SceneObject(name, new Rectangle(Canvas.ReferenceSize.X, Canvas.ReferenceSize.Y)));
        canvas.Add(new Canvas { CoversView = true, Layer = layer, Order = order });
        return canvas;
    }

    /// <summary>A strip of the HUD.</summary>
    /// <param name="name">Of its object.</param>
    /// <param name="anchor">The corner or side of the screen that it hangs by, as fractions; its elements hang by the same of theirs.</param>
    /// <param name="offset">From there.</param>
    /// <param name="from">The edge that its row grows from.</param>
    /// <param name="leaves">The edge that its elements leave by.</param>
    /// <param name="space">Between its elements.</param>
    public Strip AddStrip(string name, (float X, float Y) anchor, (float X, float Y) offset, BaseAlignment from, BaseAlignment leaves, float space = 14)
    {
        var part = Hud.SceneObject.Box(name, 0, 0, offset.X, offset.Y).Hang(anchor.X, anchor.Y).Add(new InterfacePart { m_Alignment = from, m_Space = space });
        Hud.m_Parts.Add(part);
        return new(part, leaves);
    }

    /// <summary>Lets a stage that has no scene controller work by itself, once its roots are in a world.</summary>
    public void Start()
    {
        Windows.Initialize();
        Hud.DefaultStatement();
    }
}

/// <summary>A row of elements along an edge of the screen.</summary>
sealed record Strip(InterfacePart Part, BaseAlignment Leaves)
{
    /// <summary>An empty element, last in the row unless it is given its order. What it shows goes on its object.</summary>
    public T Add<T>(string key, float width, float height, int? order = null) where T : InterfaceElement, new()
    {
        var box = Part.SceneObject.Box(key, width, height);
        box.Rectangle.Pivot = Part.Rectangle.AnchorMin;
        var element = box.Add(new T
        {
            m_InterfaceKey = key,
            m_BaseRectTransform = box.Rectangle,
            m_HideDirection = Leaves,
            m_Order = order ?? Part.m_AllParts.Count,
        });
        Part.m_AllParts.Add(element);
        return element;
    }

    /// <summary>An empty counter: its icon stands out on the left of its plate.</summary>
    public (Interfaces.Meta.CurrencyInterfacePanel Element, SceneObject Plate) AddCounterPlate(string key, float width, int? order = null)
    {
        const float iconRoom = 16;
        var element = Add<Interfaces.Meta.CurrencyInterfacePanel>(key, width + iconRoom, 62, order);
        return (element, element.SceneObject.Band(Art.Ui.PlateCurrency, width, 52, iconRoom / 2));
    }

    /// <summary>The counter of a balance: its icon, its count, and a plus unless that leads nowhere.</summary>
    public TPanel AddCounter<TPanel, TCurrency>(string key, Sprite icon, float width = 200, bool hasPlus = true, int? order = null)
        where TPanel : CurrencyViewPanel<TCurrency>, new() where TCurrency : Currency
    {
        var (element, plate) = AddCounterPlate(key, width, order);
        var count = plate.Label("0", 30, width - (hasPlus ? 96 : 66), 42, hasPlus ? 2 : 16, 2).Bold();
        count.Settings = count.Settings with { TabularDigits = true };
        var plus = hasPlus ? plate.RoundButton(Art.Ui.ButtonPlus, null, 46, width / 2 - 22, 1) : null;
        element.m_Icon = plate.Icon(icon, 62, 15 - width / 2, 1);
        var panel = plate.Add(new TPanel
        {
            m_CountText = count,
            m_ValueTextRect = count.Rectangle,
            m_Button = plus,
            m_FadeGroup = plus?.SceneObject.Add<CanvasGroup>(),
        });
        element.m_Panel = panel;
        return panel;
    }
}
