using Engine;
using Game.App;
using Game.Delivery;
using Game.Ui;
using Interfaces;
using Interfaces.RoomSelection;
using Meta.Rooms;

namespace Content.Rooms;

/// <summary>The choice of rooms: their cards lie on Imola's drawing table.</summary>
sealed class RoomSelectionScene : ScenePlan
{
    const string WarningPath = "Windows/RoomDownload";
    const float Gap = 4;

    [Scene(BaseSceneController.ROOM_SELECTION_SCENE_INDEX, "rooms")]
    public static IEnumerable<SceneObject> Make() =>
        new RoomSelectionScene(new() { m_WarningWindowLoader = Loader(WarningPath), m_DamageWindowLoader = Loader(NoLevels.DamagePath) }).Roots;

    RoomSelectionScene(RoomSelectionManagersController choice) : base(choice)
    {
        Choice = choice;
        Table();
        var (templates, grey) = (Screen.FullBox("Templates"), RoomMaterials.Grey());
        var story = Row(new RoomSelector { m_GrayScale = grey, m_RoomPreviewPanelSample = RoomCards.Story(templates) });
        var special = Row(new RoomSelectorSpecialEvent { m_GrayScale = grey, m_RoomPreviewPanelSample = RoomCards.Special(templates) });
        var holiday = Row(new RoomSelectorHolidayEvent { m_RoomPreviewPanelSample = RoomCards.Holiday(templates, House.Hall) });
        story.m_ComingSoon = special.m_ComingSoon = holiday.m_ComingSoon = RoomCards.MoreToCome(templates);
        var emptyPlace = templates.Box("Place", RoomCards.Width, RoomCards.Height).Add<EmptyPreviewPanel>().Hidden();
        story.m_PreviewEmpty = special.m_PreviewEmpty = holiday.m_PreviewEmpty = emptyPlace;

        choice.m_ToggleGroup = Screen.Box("Kinds", 0, 0, y: -48).Hang(0.5f, 1).Add<RoomSelectionToggleGroup>();
        Kind(new StoryRoomCollectionInfo { m_RoomSelector = story }, Texts.UiRooms.Choice.Story);
        Kind(new SpecialRoomCollectionInfo { m_RoomSelector = special, m_RoomType = RoomType.Special }, Texts.UiRooms.Choice.Special);
        var holidays = Kind(new HolidayRoomCollectionInfo { m_RoomSelector = holiday, m_RoomType = RoomType.Holiday }, Texts.UiRooms.Choice.Holiday);
        var config = AddPart(new RoomEventConfigWizard()).m_OnSetParamsEvent;
        foreach (var listener in (Component[])[special, holiday, holidays])
            config.Bind(listener, nameof(holidays.SetEventConfig));

        Arrow();
        const float backSize = 84;
        var back = AddStrip("Back", (0, 1), (22, -14), BaseAlignment.Left, BaseAlignment.Left)
            .Add<CloseRoomSelectorButton>("interface.close_room_selector", backSize, backSize);
        Hud.m_DefaultInterfaceKeys = [back.m_InterfaceKey];
        var button = back.SceneObject.RoundButton(Art.Ui.ButtonBlue, Art.Ui.IconBack, backSize);
        (button.Name, button.Shortcut) = ("Back home", Key.Escape);
        AddController(new RoomSelectionSceneController { m_ManagersController = choice, m_BackButton = button });
        Story.FirstSteps.AddTo(this);
    }

    /// <summary>Tutorials go into its sets, or to one of its kinds.</summary>
    public RoomSelectionManagersController Choice { get; }

    void Table()
    {
        var table = Screen.Box("Table", 0, 0).Wide(Art.Table.DrawingTable);
        foreach (var (thing, x, y, turn) in new[]
        {
            (Art.Table.ThingCup, 560, 300, 0), (Art.Table.ThingSwatches, -570, -300, 0), (Art.Table.ThingPencil, 420, -330, 12), (Art.Table.ThingTape, -330, -350, 0),
        })
            table.Picture(thing, thing.Size.X * 0.8f, x, y).Transform.LocalAngles = new(0, 0, turn);
    }

    /// <summary>Its view is as wide as one card, so that the first and the last can rest in the middle; the others show beside it.</summary>
    T Row<T>(T selector) where T : RoomSelectorBase
    {
        var list = Screen.FullBox($"{selector.RoomType} rooms");
        list.Add(new Image { Color = Color.Clear });
        var view = list.Box("Middle", RoomCards.Width, RoomCards.Height, y: -48).FullBox("View");
        var cards = view.Line(0, RoomCards.Height, spacing: Gap);
        // The arrow to the active room counts from the left.
        cards.Get<ReadingOrder>()!.Enabled = false;
        cards.Add(new SizeFitter(FitMode.PreferredSize, FitMode.Unconstrained));
        selector.m_ScrollRect = list.Add(new ClampedScrollRect { Viewport = view.Rectangle, Content = cards.Rectangle });
        selector.m_ScrollRectGroup = list.Add(new CanvasGroup { Alpha = 0, BlocksPointer = false });
        return list.Add(selector);
    }

    T Kind<T>(T kind, LocalizedString name) where T : RoomSelectionCollectionInfo
    {
        const float width = 250, height = 64, borders = 0.66f, seconds = 0.15f;
        var x = (width + 10) * (Choice.m_RoomCollectionInfoDicitionary.Count - 1);
        var tab = Choice.m_ToggleGroup.SceneObject.Plate(Art.Ui.ButtonSky, width, height, x, borders: borders);
        tab.Name = $"{kind.RoomType} tab";
        tab.Get<Image>()!.CatchesPointer = true;
        var chosen = tab.Plate(Art.Ui.ButtonOrange, width, height, borders: borders);
        chosen.Name = "Chosen";
        chosen.Add(new CanvasGroup { Alpha = 0 });
        tab.Title(name, TypeSize.Body, width - 44, 42, y: 3, rim: Kit.Ink);
        var clip = new Clip("chosen", seconds, ClipTrack.Of((CanvasGroup group) => group.Alpha, Curve.Through((0, 0), (seconds, 1)), chosen.Name));
        kind.m_Toggle = tab.Add(new RoomSelectionToggle
        {
            m_Group = Choice.m_ToggleGroup,
            graphic = chosen.Get<Image>(),
            m_ActivateAnimation = clip,
            m_UseRewindedActivationAsDeactivation = true,
            m_Animation = tab.Add(new ClipPlayer { States = [new() { Clip = clip }] }),
            Looks = new() { Disabled = Color.White, DisabledSprite = Art.Ui.ButtonGrey },
        });
        Choice.m_RoomCollectionInfoDicitionary.Add(kind.RoomType, tab.Add(kind));
        return kind;
    }

    void Arrow()
    {
        // It rests 150 from the side and 150 above this line: over a card's photo, where it hides neither lock nor button.
        var line = Screen.Box("Cards' line", 0, 0);
        line.Rectangle.SetAnchors(new(0, 0.5f), new(1, 0.5f));
        line.Rectangle.SizeDelta = new(160, 0);
        line.Rectangle.AnchoredPosition = new(0, -106);
        const float size = 92;
        var place = line.Box("To the active room", size, size);
        var button = place.RoundButton(Art.Ui.ButtonBlue, Art.Ui.IconRight, size);
        Choice.m_MoveToActiveButton = place.Add(new MoveToActiveButton
        {
            m_RectTransform = place.Rectangle,
            m_CanvasGroup = place.Add(new CanvasGroup { Alpha = 0, BlocksPointer = false }),
            m_Button = button,
            m_Arrow = button.SceneObject.Children[0].Rectangle,
        });
    }

    [Asset(WarningPath)]
    static SceneObject Warning()
    {
        var frame = Frame.Of<WarningWindow>(Texts.UiRooms.Download.Title, 600);
        frame.Hero(Art.Ui.IconDownload, 130);
        frame.Message(Texts.UiRooms.Download.Text);
        frame.Window.m_DawnloadButton = frame.Foot(Texts.UiRooms.Download.Button);
        return frame.Root;
    }
}
