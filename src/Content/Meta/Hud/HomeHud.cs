using Engine;
using Game.Delivery;
using Game.Ui;
using Interfaces.Meta;
using Meta.Hud;
using Meta.Rooms;

namespace Content.Hud;

/// <param name="Root">Switched off, it leaves its room to those below.</param>
/// <param name="Button">The medallion.</param>
/// <param name="Time">On the plate at its foot.</param>
/// <param name="Badge">The number in the red dot; the dot, its parent, is switched off.</param>
sealed record EventButton(SceneObject Root, Button Button, Text Time, Text Badge);

/// <summary>Where things stand along the edges of the home. Features put their elements into these strips and columns.</summary>
sealed class HomeHud
{
    /// <summary>What an event's button takes in its column.</summary>
    public const float EventWidth = 104, EventHeight = 112;

    /// <summary>From the lower right corner to the Play button.</summary>
    public const float PlayMargin = 8;

    /// <summary>Of the buttons in the upper right corner.</summary>
    public const float CornerSize = 76;

    const float EventSpace = 4;

    /// <summary>From the lower left corner to the buttons that lead to other rooms, and their size.</summary>
    const float RoomsMargin = 18, RoomsSize = 98;

    /// <summary>Of an event's button and of the plates at it, which look out on both sides.</summary>
    const float MedallionSize = 96, PlateWidth = 112;

    public HomeHud(HomeScene home)
    {
        // Behind it lies a room, which takes clicks everywhere.
        home.Hud.Get<Canvas>()!.IsSolid = true;
        Shade(home, 1, 130);
        Shade(home, 0, 160);
        Portrait = home.AddStrip("Portrait", (0, 1), (14, -12), BaseAlignment.Left, BaseAlignment.Top);
        Counters = home.AddStrip("Counters", (0, 1), (150, -20), BaseAlignment.Left, BaseAlignment.Top);
        Corner = home.AddStrip("Corner", (1, 1), (-18, -14), BaseAlignment.Right, BaseAlignment.Top);
        Bar = home.AddStrip("Bar", (0.5f, 0), (0, 14), BaseAlignment.Bottom, BaseAlignment.Bottom);
        Play = home.AddStrip("Play", (1, 0), (-PlayMargin, PlayMargin), BaseAlignment.Right, BaseAlignment.Right);
        LeftEvents = Column(home, "Left events", 0, 124, RoomsMargin + RoomsSize);
        RightEvents = Column(home, "Right events", 1, 102, PlayMargin + StartLevel.PlayTop);
        home.ShowInHud(HudKeys.Event);

        var rooms = home.AddStrip("Rooms", (0, 0), (RoomsMargin, RoomsMargin), BaseAlignment.Left, BaseAlignment.Bottom, space: 10);
        home.Controller.m_RoomSelectionButton = RoomButton(rooms, HudKeys.RoomSelection, Art.Ui.ButtonRoom, null);
        home.Controller.m_RoomBackButton = RoomButton(rooms, HudKeys.RoomBack, Art.Ui.ButtonBlue, Art.Ui.IconBack);
        home.ShowInHud(HudKeys.RoomSelection);
        home.ShowInHud(HudKeys.RoomBack, room => room is not { RoomType: RoomType.Story, IsCompleted: false });
    }

    /// <summary>The upper left corner.</summary>
    public Strip Portrait { get; }

    /// <summary>Along the upper edge: lives, coins and crystals leave room for one event's coin, 176 wide.</summary>
    public Strip Counters { get; }

    /// <summary>The upper right corner, from the right.</summary>
    public Strip Corner { get; }

    /// <summary>The middle of the lower edge, for a room's progress: 560 × 100 at most.</summary>
    public Strip Bar { get; }

    /// <summary>The lower right corner.</summary>
    public Strip Play { get; }

    /// <summary>
    /// Stands what is switched on in it one below the other: there is room for four events on the left, and three on the right.
    /// With words over one of them all are drawn a little smaller.
    /// </summary>
    public SceneObject LeftEvents { get; }

    /// <inheritdoc cref="LeftEvents"/>
    public SceneObject RightEvents { get; }

    /// <summary>An event's button, last in a column; without one, a template for the game to put there.</summary>
    public static EventButton AddEventButton(SceneObject? column, Sprite icon)
    {
        var root = new SceneObject(icon.Name[(icon.Name.LastIndexOf('/') + 1)..], new Rectangle(EventWidth, EventHeight));
        column?.AddChild(root);
        var button = root.HudButton(icon, MedallionSize, y: (EventHeight - MedallionSize) / 2);
        var badge = button.SceneObject.Badge();
        badge.SceneObject.Parent!.Active = false;
        return new(root, button, button.SceneObject.TimerPlate(PlateWidth, 36, y: -48, hasClock: false), badge);
    }

    /// <summary>Words over the button, for when it isn't the event's end that is counted down to. They are switched off, and then take no room.</summary>
    public static SceneObject AddPurpose(Button eventButton, LocalizedString words)
    {
        const float height = 36, hidden = 13, gap = 14;
        var root = eventButton.SceneObject.Parent!;
        root.Add(new VerticalLayoutGroup { Padding = new() { Bottom = EventHeight - MedallionSize }, ChildAlignment = TextAnchor.UpperCenter });
        root.Add(new SizeFitter(FitMode.Unconstrained, FitMode.PreferredSize));
        var purpose = root.Box("Purpose", EventWidth, height + gap - hidden);
        purpose.SiblingIndex = 0;
        purpose.Band(Art.Ui.PlateCurrency, PlateWidth, height, y: -(gap + hidden) / 2).Label(words, 20, PlateWidth - 18, 26, y: 5).Bold();
        purpose.Active = false;
        return purpose;
    }

    /// <summary>The template of an event's button with a countdown, for a presenter to put into a column.</summary>
    public static SceneObject EventMenuButton(Sprite icon, string name)
    {
        var (root, button, time, _) = AddEventButton(null, icon);
        button.Name = $"{name} button";
        var menu = root.Add(new Game.App.DefaultMenuTimerButton { m_Timer = time.Timer<Interfaces.HoursTimerUI>() });
        menu.m_Button = button.SceneObject.Add(new Velmora.UI.DefaultMenuButton { m_Button = button, m_RootRect = root.Rectangle, m_EnabledOnAwake = true });
        return root;
    }

    /// <param name="above">What the corner above it takes.</param>
    /// <param name="below">The same of the one below.</param>
    static SceneObject Column(HomeScene home, string name, float side, float above, float below)
    {
        var strip = home.AddStrip(name, (side, 1), (side == 0 ? 14 : -14, -above), BaseAlignment.Top, side == 0 ? BaseAlignment.Left : BaseAlignment.Right);
        var column = strip.Add<EventInterfacePart>(HudKeys.Event, EventWidth, 0).SceneObject;
        column.Add(new VerticalLayoutGroup
        {
            Spacing = EventSpace,
            ChildAlignment = TextAnchor.UpperCenter,
            ChildWidth = ChildSizing.Keep,
            ChildHeight = ChildSizing.Keep,
        });
        column.Add(new SizeFitter(FitMode.Unconstrained, FitMode.PreferredSize));
        column.Add(new FittingColumn { m_Taken = above + below + EventSpace });
        return column;
    }

    static RoomSelectionButton RoomButton(Strip strip, string key, Sprite face, Sprite? glyph)
    {
        var element = strip.Add<RoomSelectionButton>(key, RoomsSize, RoomsSize);
        element.m_GoToRoomSelectionButton = element.SceneObject.RoundButton(face, glyph, RoomsSize);
        element.m_GoToRoomSelectionButton.Name = "Go";
        return element;
    }

    /// <summary>Keeps what stands at an edge readable before any room.</summary>
    static void Shade(HomeScene home, float edge, float height)
    {
        var shade = home.Screen.Across("Shade", height, edge);
        var (dark, clear) = (Kit.Dusk.WithAlpha(0.45f), Kit.Dusk.WithAlpha(0));
        shade.Add(new Image { CatchesPointer = false });
        shade.Add(new ColorGradient { Top = edge == 1 ? dark : clear, Bottom = edge == 1 ? clear : dark });
    }
}
