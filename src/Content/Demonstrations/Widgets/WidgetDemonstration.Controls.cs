/*
 * Fills a page with cards, one or two working controls on each, for trying out the interface
 * widgets. Controls hands every method its own card, and the method builds the visual pieces,
 * passes them to the widget component and sets a starting state. The cards share no fields, so one
 * can be moved or dropped without touching the others. Where a widget needs a partner, such as a
 * slider, a label or a second button, the method wires it through events within the same card.
 */
using Engine;
using Game.Ui;
using GameCore;
using Interfaces;
using OvellPlugins.UI;
using OvellPlugins.UI.EventSystem;
using Velmora.UI;

namespace Content;

static partial class WidgetDemonstration
{
    static void Controls(Page page, Stage stage)
    {
        Dropdown(page.Card("Dropdown"));
        Equalizer(page.Card("Equalizer"));
        Segments(page.Card("Segmented slider"));
        Switches(page.Card("Switches"));
        ClipToggles(page.Card("Toggles with clips"));
        Arrow(page.Card("To the active one"));
        Copying(page.Card("Click to copy"));
        Booster(page.Card("Booster"));
        SpecialAction(page.Card("Special action"));
        Validator(page.Card("Type OK"));
        Trigger(page.Card("Pointer events"));
        MenuButton(page.Card("Menu button"));
    }

    /// <summary>
    /// The list is built as a template nested list, lines, line, and the dropdown is given the
    /// parts of that single line, its mark and label, as the pattern for its options.
    /// </summary>
    static void Dropdown(SceneObject room)
    {
        var field = room.Plate(Art.Ui.Input, 260, 56, y: 30, borders: 0.8f);
        field.Get<Image>()!.CatchesPointer = true;
        var all = field.Icon(Art.Ui.IconStarEmpty, 38, -98);
        all.CatchesPointer = true;
        var list = field.Plate(Art.Ui.Input, 260, 300, borders: 0.8f).Hang(0.5f, 0);
        // The list is anchored to the field's bottom edge, and a pivot on its own top edge makes
        // it hang below the field instead of straddling that edge.
        list.Rectangle.Pivot = new(0.5f, 1);
        var lines = list.Box("Lines", 240, 64).Hang(0.5f, 1);
        lines.Rectangle.Pivot = new(0.5f, 1);
        var line = lines.Box("Line", 240, 44);
        line.Add(new Image { Color = Color.Clear });
        var mark = line.Icon(Art.Ui.IconStar, 32, -94);
        line.Add(new Toggle { Mark = mark });
        // Kitchen and Attic start on, Study and Veranda off, so the caption opens in the mixed
        // case, neither all nor none selected.
        field.Add(new MultiselectDropdown
        {
            m_Template = list.Rectangle,
            m_CaptionImage = all,
            m_CaptionText = field.Label("", 24, 180, 40, 22, alignment: TextAnchor.MiddleLeft),
            m_ItemImage = mark,
            m_ItemText = line.Label("", 24, 170, 36, 20, alignment: TextAnchor.MiddleLeft),
            m_AllSelectedSprite = Art.Ui.IconStar,
            m_AllUnselectedSprite = Art.Ui.IconStarEmpty,
            m_InProgressSprite = Art.Ui.IconCheck,
            options = [new(true, "Kitchen"), new(false, "Study"), new(true, "Attic"), new(false, "Veranda")],
        });
    }

    static void Equalizer(SceneObject room)
    {
        var bars = room.Box("Bars", 260, 110);
        bars.Add(new Image { Color = Color.Clear });
        // Bars are created with zero size because EqualizerSlider lays out the children of
        // m_Content. The faces ignore the pointer so that a drag reaches the clear image on the
        // parent.
        for (var i = 0; i < 17; i++)
            bars.Box("Bar", 0, 0).AddChild("Face", Rectangle.Filling(2, 0, 2)).Add(new Image(Art.Ui.ScrollThumb) { BorderScale = 0.5f, CatchesPointer = false });
        var soft = OvellPlugins.Tweens.CTweenEase.EaseInOutSine;
        bars.Add(new EqualizerSlider
        {
            m_Content = bars.Rectangle,
            m_Value = 0.4f,
            m_VerticalAmplitude = 0.25f,
            m_MaxElementAdditionlPropotion = 0.45f,
            m_AffectRange = 0.3f,
            m_Ease = soft,
            m_HorizontalEase = soft,
        });
    }

    static void Segments(SceneObject room)
    {
        var track = room.Box("Stars", 260, 60);
        track.Add(new Image { Color = Color.Clear });
        // Places five stars at x = -104, -52, 0, 52, 104. The step equals the star's size, so the
        // row exactly fills the 260-wide track.
        Image[] Row(Sprite star) => [.. Enumerable.Range(-2, 5).Select(i => track.Picture(star, 52, i * 52))];
        // The empty row must come first: the filled stars are created afterwards at the same
        // places and cover it.
        Row(Art.Ui.IconStarEmpty);
        // Value is assigned after the initializer, when Max is already 5, so 3 falls inside the
        // range.
        track.Add(new SegmentedSlider { Segments = Row(Art.Ui.IconStar), Max = 5, WholeNumbers = true, Handle = track.Box("Handle", 0, 0).Rectangle }).Value = 3;
    }

    static void Switches(SceneObject room)
    {
        // Centres at -66 and 66 with a width of 112 leave a gap of 20 between the two switches.
        const float width = 112, height = 56, x = 66;
        var sliding = room.Box("Slide toggle", width, height, -x);
        sliding.Add(new Image(Art.Ui.ToggleOff));
        // The "on" picture lies over the "off" image of the base and serves as the toggle's
        // graphic, so the base shows through when it is hidden.
        sliding.Add(new SlideToggle
        {
            graphic = sliding.Picture(Art.Ui.ToggleOn, width),
            m_SlideArea = sliding.Rectangle,
            m_Handler = sliding.Picture(Art.Ui.ToggleHandle, height).Rectangle,
            m_IsOn = true,
            m_Sound = Sounds.Toggle,
        });
        var jumping = room.Box("Slide button", width, height, x);
        jumping.Add(new Image(Art.Ui.ToggleOff));
        var handle = jumping.Picture(Art.Ui.ButtonBlue, 60).SceneObject;
        // The icon is a child of the handle and so travels with it. Set(true) comes last because
        // it needs the icons and both places assigned. The first letter of СhangeableIcon is
        // Cyrillic, so the name cannot be typed with a Latin C.
        jumping.Add(new SlideButton
        {
            СhangeableIcon = true, Icon = handle.Picture(Art.Ui.IconSoundOn, 36),
            IconOn = Art.Ui.IconSoundOn, IconOff = Art.Ui.IconSoundOff,
            SlidePlace = jumping.Rectangle, HandlerPlace = handle.Rectangle,
        }).Set(true);
    }

    /// <summary>
    /// Shows two ways to animate a toggle: the upper row has separate clips for on and off, the
    /// lower row uses the "on" clip alone and rewinds it for off.
    /// </summary>
    static void ClipToggles(SceneObject room)
    {
        // The clip scales a child found by the name "Mark", so Slot has to give its icon exactly
        // that name.
        static Clip Growing(string name, float from, float to) => new(name, 0.15f, Kit.Scaling(Curve.Through((0, from), (0.15f, to)), "Mark"));
        var (on, off) = (Growing("On", 0, 1), Growing("Off", 1, 0));
        var (upper, lower) = (room.Add<AnimatedToggleGroup>(), room.Add<RoomSelectionToggleGroup>());
        for (var i = 0; i < 3; i++)
        {
            var (first, second) = (Slot(i, 36, Art.Ui.IconCheck), Slot(i, -36, Art.Ui.IconKey));
            // State names are taken from the clips, keeping the two in step; "Rest" has no clip
            // and leaves the mark as it is.
            first.Add(new Animator { States = [new() { Name = "Rest" }, new() { Name = on.Name, Clip = on }, new() { Name = off.Name, Clip = off }] });
            first.Add(new AnimatedToggle
            {
                m_Group = upper,
                m_IsOn = i == 0,
                m_ActivateAnimation = on,
                m_DeactivateAnimation = off,
                graphic = first.Get<Graphic>(),
            });
            // Only the activation clip is loaded into the player, since switching off runs it
            // backwards. The second toggle starts on here, the first one in the upper row.
            second.Add(new RoomSelectionToggle
            {
                m_Group = lower,
                m_IsOn = i == 1,
                m_ActivateAnimation = on,
                m_UseRewindedActivationAsDeactivation = true,
                graphic = second.Get<Graphic>(),
                m_Animation = second.Add(new ClipPlayer { States = [new() { Clip = on }] }),
            });
        }

        SceneObject Slot(int i, float y, Sprite mark)
        {
            var slot = room.Box("Toggle", 66, 66, (i - 1) * 80, y);
            slot.Add(new Image(Art.Ui.SlotBooster));
            slot.Icon(mark, 46).Name = "Mark";
            return slot;
        }
    }

    static void Arrow(SceneObject room)
    {
        var button = room.RoundButton(Art.Ui.ButtonBlue, Art.Ui.IconRight, 72);
        // The arrow is taken as the button's first child, so this relies on RoundButton adding its
        // icon before anything else.
        var arrow = button.SceneObject.Add(new MoveToActiveButton
        {
            m_Button = button, m_RectTransform = button.Rectangle,
            m_CanvasGroup = button.SceneObject.Add<CanvasGroup>(),
            m_Arrow = button.SceneObject.Children[0].Rectangle, m_OffsetDistance = 160,
        });
        arrow.SetupPostion(new(0.5f), new(0.5f), new(80, 30));
        arrow.SetupDirection(1);
        // The same 0.8 is given to the slider below, so the handle and the arrow agree before
        // anyone drags.
        arrow.SetActivationValue(0.8f);
        room.Slider(0.8f, 240, y: -42).OnValueChanged.Add(arrow.SetActivationValue);
    }

    static void Copying(SceneObject room)
    {
        var label = room.Label("", TypeSize.Body, 260, 50, y: -20).Bold(Kit.Teal);
        // A click on the text is what triggers the copy, so the label has to accept the pointer.
        label.CatchesPointer = true;
        var hint = room.Title("Copied", 26, 160, 40, rim: Kit.Ink).SceneObject.Add(new CanvasGroup { Alpha = 0 });
        // The label is created empty; its text arrives through SetCopyText. The hint starts at
        // alpha 0 and stays unseen until the widget reveals it.
        label.SceneObject.Add(new TapToCopy { m_Text = label, m_CanvasGroupHelpBlock = hint, m_Rise = 0.35f }).SetCopyText("OVELL-1908");
    }

    static void Booster(SceneObject room)
    {
        const float cornerX = 46, cornerY = 46;
        var slot = room.Box("Booster", 120, 120, y: 8);
        var face = slot.Add(new Image(Art.Ui.SlotBooster));
        var icon = slot.Icon(Art.Ui.PreRocket, 90);
        var count = slot.Badge("", 44);
        var time = slot.TimerPlate(130, 34, y: -56, hasClock: false);
        // Each of the four states has its own marker: tick, count badge, plus and timer plate. For
        // the badge and the timer the parent object is registered, so that the plate goes with its
        // text. Only Empty and Unlimited have a background tint of their own.
        var booster = slot.Add(new BButtonController
        {
            BG = face,
            CountText = count,
            m_UnlimitedTimerText = time,
            button = slot.Pressable(),
            active = icon.SceneObject,
            locked = slot.Icon(Art.Ui.IconPadlock, 60).SceneObject,
            boostersInfoIcon = new()
            {
                [BButtonState.Active] = slot.Icon(Art.Ui.IconCheck, 48, cornerX, cornerY).SceneObject,
                [BButtonState.Inactive] = count.SceneObject.Parent,
                [BButtonState.Empty] = slot.Icon(Art.Ui.ButtonPlus, 46, cornerX, cornerY).SceneObject,
                [BButtonState.Unlimited] = time.SceneObject.Parent,
            },
            boosterBG = new() { [BButtonState.Empty] = new(0.7f, 0.7f, 0.7f), [BButtonState.Unlimited] = Color.White },
        });
        (booster.Count, booster.State) = (3, BButtonState.Inactive);
        booster.SetBoosterActive(true);
        // Each press moves to the next state and wraps after the fourth, 3 + 1 giving 0. This
        // relies on the states being numbered 0 to 3.
        booster.AddListener(() => booster.State = (BButtonState)(((int)booster.State + 1) % 4));
        slot.WhenShown(() => booster.StartTimerTicks(3600, null));
    }

    static void SpecialAction(SceneObject room)
    {
        var button = room.WordButton("", 220, 64, y: 34);
        // The button is made without a caption because the controller writes into the label it is
        // given.
        var action = button.SceneObject.Add(new SpecialActionController
        {
            button_image = button.Get<Image>(),
            label = button.Caption(),
            action_name = "Swap",
            ActionsCount = 2,
        });
        button.OnClick.Add(action.SwapState);
        var locked = room.Does("Locked", () => { }, y: -38, width: 220);
        // The button is disabled on purpose: TapSoundController is given a sound for clicks on a
        // locked button.
        locked.Interactable = false;
        locked.SceneObject.Add(new TapSoundController { LockClickSound = Audio.Sound(room, Sounds.NotPossible) });
    }

    static void Validator(SceneObject room)
    {
        var validator = room.Add(new WindowValidator { m_ValidationInputField = room.Input("", "OK", 220, y: 34) });
        var button = room.Does("Remove", () => { }, y: -38, width: 220);
        // The button follows the validator's event alone; nothing here sets its state before the
        // first one arrives.
        validator.OnValidate.Add(isValid => button.Interactable = isValid);
    }

    static void Trigger(SceneObject room)
    {
        var label = room.Label("Point at the cup", 24, 260, 36, y: -54);
        var listener = room.Add(new StringDataListenerBehaviour { m_Format = "« {0} »" });
        // The text is bound by property name, and nameof keeps that name correct if the property
        // is renamed.
        listener.onDataReceived.Bind(label, nameof(Text.Content));
        var cup = room.Icon(Art.Ui.IconCup, 96, y: 20);
        cup.CatchesPointer = true;
        // One entry is made for every value of the enum, so a newly added event kind is reported
        // without a change here.
        var entries = Enum.GetValues<PointerEventTriggerType>().Select(kind => new PointerEventTrigger.Entry { eventID = kind });
        var trigger = cup.SceneObject.Add(new PointerEventTrigger { delegates = [.. entries] });
        // The event's own data is dropped and the entry's kind is sent instead, which the format
        // wraps in « ».
        trigger.delegates.ForEach(entry => entry.callback.Add(_ => listener.ReceiveData(entry.eventID)));
    }

    static void MenuButton(SceneObject room)
    {
        var holder = room.Box("Menu", 110, 130, -70);
        var button = holder.HudButton(Art.Ui.IconCalendar, y: 12);
        holder.TimerPlate(120, 32, y: -46, hasClock: false).Timer<HoursTimerUI>().Tick(100_000);
        var menu = room.Add(new DefaultMenuButton { m_Button = button, m_RootRect = holder.Rectangle, m_EnabledOnAwake = true });
        // A click hides the menu button. The "Show" button is a child of the card rather than of
        // the holder, so it remains available to bring it back.
        menu.OnClick += () => menu.SetEnable(false);
        room.Does("Show", () => menu.SetEnable(true), 70);
    }
}
