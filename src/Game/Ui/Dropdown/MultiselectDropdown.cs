/*
 * Opens a list of toggles from a template and keeps the caption in step with the options chosen.
 * Show checks the template, clones it, adds a line per option, lays the lines out, and puts a
 * click-catching blocker behind the list. A toggle writes to its option at once, then refreshes
 * the caption and raises the event. Hide removes the blocker immediately but the list only after
 * its fade, so m_Dropdown stays set, and Show does nothing, until DestroyList has run.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace OvellPlugins.UI;

/// <summary>Tells the number of the option that was switched.</summary>
public class DropdownEvent : SceneEvent<int>;

/// <summary>A caption that opens a list in which any number of options can be chosen. A click on its image chooses all, or none.</summary>
public class MultiselectDropdown : Selectable, IClickable, ISubmittable
{
    const float FadeTime = 0.15f;
    const int ListOrder = 30000;

    /// <summary>The caption has to be this many times as wide as the full names for them to stand there.</summary>
    const float RoomForNames = 2.6232f;
    const int ShortLength = 3;
    const string Invalid = "The dropdown template is not valid. ";

    public Image m_ArrowImage;

    /// <summary>The list. Somewhere below it is one line, with a toggle; that line's parent gets the others.</summary>
    public Rectangle m_Template;
    public Text m_CaptionText;
    public Sprite m_AllSelectedSprite, m_AllUnselectedSprite, m_InProgressSprite;
    public Image m_CaptionImage;

    /// <summary>Within the template's line.</summary>
    public Text m_ItemText;
    public Image m_ItemImage;
    public OptionDataList m_Options = [];
    public DropdownEvent m_OnValueChanged = new();

    /// <summary>
    /// Lines of the open list from top to bottom, without the template's own line; empty once the
    /// list is destroyed.
    /// </summary>
    readonly List<DropdownItem> m_Items = [];
    SceneObject m_Dropdown, m_Blocker;
    Tween m_AlphaTweenRunner;
    /// <summary>
    /// Remembers success alone, so a faulty template is checked and reported again at the next
    /// attempt to open.
    /// </summary>
    bool validTemplate;

    public Rectangle template { get => m_Template; set => m_Template = value; }
    public Text captionText { get => m_CaptionText; set => Set(out m_CaptionText, value); }
    public Image captionImage { get => m_CaptionImage; set => Set(out m_CaptionImage, value); }
    public Text itemText { get => m_ItemText; set => Set(out m_ItemText, value); }
    public Image itemImage { get => m_ItemImage; set => Set(out m_ItemImage, value); }
    public List<OptionData> options { get => m_Options.options; set => Set(out m_Options.m_Options, value); }
    public DropdownEvent onValueChanged { get => m_OnValueChanged; set => m_OnValueChanged = value; }

    /// <summary>The caption stays as it is.</summary>
    public void AddOptions(IEnumerable<string> texts) => options.AddRange(texts.Select(text => new OptionData(false, text)));

    /// <summary>Works on the open list alone.</summary>
    public void SetSelection(string[] texts) => m_Items.ForEach(item => item.toggle.IsOn = texts.Contains(item.text.Content));

    public bool AllSelected() => m_Options.AllSelected();
    public bool AllUnselected() => m_Options.AllUnselected();

    /// <summary>
    /// A mixed choice becomes all chosen; only a full one is cleared. The flags are written
    /// directly, so m_OnValueChanged isn't raised, and the list is closed because its toggles took
    /// their state when it was built.
    /// </summary>
    public void SelectOrDeselectAll()
    {
        var selects = !AllSelected();
        options.ForEach(option => option.selected = selects);
        Hide();
        RefreshCaption();
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (!IsUsable)
            return;
        if (m_Dropdown != null)
            Hide();
        else
            Show();
    }

    public void OnSubmit(PointerEvent keys) => Show();
    public void OnCancel(PointerEvent keys) => Hide();

    public void Show()
    {
        if (!IsUsable || m_Dropdown != null)
            return;
        // Must not run again after success, since each successful run adds another DropdownItem to
        // the template's line.
        validTemplate = validTemplate || SetUpTemplate();
        if (!validTemplate || Canvas.Above(SceneObject) is not { } canvas)
            return;
        // Set before cloning, so that the copy carries the layer; the blocker later reads it from
        // there.
        m_Template.Get<Canvas>().Layer = Canvas.OutermostAbove(SceneObject).Layer;
        m_Dropdown = CreateDropdownList(m_Template.SceneObject);
        m_Dropdown.SetParent(m_Template.SceneObject.Parent, keepWorld: false);
        m_Dropdown.Name = "Dropdown List";
        m_Dropdown.Active = true;

        // The line that SetUpTemplate marked, as copied into this list. It serves as the pattern
        // for the others and is switched off once they are measured against it.
        var sample = m_Dropdown.Find<DropdownItem>(inactiveToo: true);
        foreach (var (index, option) in options.Index())
            AddItem(option, index, sample);
        LayOut(sample.Rectangle);
        sample.SceneObject.Active = false;
        KeepWithin(canvas.Rectangle);

        // Starts from transparent, whatever alpha the template has.
        m_Dropdown.Get<CanvasGroup>().Alpha = 0;
        FadeList(1);
        m_Blocker = CreateBlocker(canvas);
    }

    /// <summary>
    /// With no list open, this merely selects the dropdown.
    /// </summary>
    public void Hide()
    {
        if (m_Dropdown != null)
            FadeList(0).WhenCompleted(DestroyList);
        if (m_Blocker != null)
            DestroyBlocker(m_Blocker);
        m_Blocker = null;
        Select();
    }

    /// <summary>Covers the canvas just behind the list, and closes that when it is clicked.</summary>
    protected virtual SceneObject CreateBlocker(Canvas rootCanvas)
    {
        // The clear image is there to receive clicks. With an order of its own, 29999 against the
        // list's 30000, the blocker lies under the list, so the lines can still be clicked.
        var blocker = rootCanvas.SceneObject.AddChild("Blocker", Rectangle.Filling());
        blocker.Add(new Canvas { HasOwnOrder = true, Layer = m_Dropdown.Get<Canvas>().Layer, Order = ListOrder - 1 });
        blocker.Add(new Image { Color = Color.Clear });
        blocker.Add<Button>().OnClick.Add(Hide);
        return blocker;
    }

    protected virtual void DestroyBlocker(SceneObject blocker) => blocker.Destroy();
    protected virtual SceneObject CreateDropdownList(SceneObject template) => template.Clone(template.Parent);
    protected virtual void DestroyDropdownList(SceneObject dropdownList) => dropdownList.Destroy();
    /// <summary>
    /// The copy becomes a sibling of the template's line, which LayOut relies on when it resizes
    /// their common parent. An override may return null to leave an option out.
    /// </summary>
    protected virtual DropdownItem CreateItem(DropdownItem itemTemplate) => itemTemplate.SceneObject.Clone(itemTemplate.SceneObject.Parent).Get<DropdownItem>();

    /// <summary>Lines go with their list.</summary>
    protected virtual void DestroyItem(DropdownItem item) { }

    protected override void OnCreated()
    {
        // The template is only a pattern: Show activates the clone, never this object.
        m_Template.IfAlive()?.SceneObject.Active = false;
        if (m_CaptionImage == null)
            return;
        m_CaptionImage.Enabled = m_CaptionImage.Sprite != null;
        m_CaptionImage.SceneObject.GetOrAdd<EventTrigger>().Add(PointerEventKind.Click, _ => SelectOrDeselectAll());
    }

    // The blocker would outlast a window that closes under the open list.
    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (m_Blocker != null)
            DestroyBlocker(m_Blocker);
        // Stops a fade in progress before the list it works on is destroyed; here the list goes at
        // once.
        m_AlphaTweenRunner.Kill();
        if (m_Dropdown != null)
            DestroyList();
    }

    void Set<T>(out T field, T value)
    {
        // Assigned first, because RefreshCaption reads the fields.
        field = value;
        RefreshCaption();
    }

    void RefreshCaption()
    {
        // Without options, caption and image keep what they show.
        if (options.Count == 0)
            return;
        // Caption is evaluated only when the text object is alive, so it can measure with it
        // freely. An option without text still counts as an empty name, so "none" appears only
        // when nothing is chosen.
        m_CaptionText.IfAlive()?.Content = Caption([.. options.Where(OptionDataList.IsSelected).Select(option => option.text ?? "")]);
        if (m_CaptionImage == null)
            return;
        m_CaptionImage.Sprite = AllSelected() ? m_AllSelectedSprite : AllUnselected() ? m_AllUnselectedSprite : m_InProgressSprite;
        m_CaptionImage.Enabled = m_CaptionImage.Sprite != null;
    }

    string Caption(string[] names)
    {
        if (names.Length == 0)
            return "none";
        var full = string.Join(", ", names);
        // Full names that measure 100 need a caption at least 262.32 wide. Otherwise "Alpha, Bob"
        // becomes "Alp.. Bob": names of up to three characters stay whole, and spaces replace the
        // commas.
        return m_CaptionText.Rectangle.Width >= RoomForNames * m_CaptionText.Measure(full).X
            ? full
            : string.Join(' ', names.Select(name => name.Length > ShortLength ? name[..ShortLength] + ".." : name));
    }

    bool SetUpTemplate()
    {
        var toggle = m_Template.IfAlive()?.SceneObject.Find<Toggle>(inactiveToo: true);
        if (FaultOfTemplate(toggle) is { } fault)
        {
            EngineLog.Error($"{fault} ({this})");
            return false;
        }
        // Marks the line, so that Show can find it in the clone and reach its parts.
        toggle.SceneObject.Add(new DropdownItem { m_Text = m_ItemText, m_Image = m_ItemImage, m_Toggle = toggle });
        var canvas = m_Template.SceneObject.GetOrAdd<Canvas>();
        (canvas.HasOwnOrder, canvas.Order) = (true, ListOrder);
        // Show and FadeList take this component from the clone without checking for it.
        m_Template.SceneObject.GetOrAdd<CanvasGroup>();
        return true;
    }

    /// <summary>
    /// Gives the first fault found, or null for a usable template. The order matters: later cases
    /// use the template and the line that earlier ones have ruled out as missing. Item text and
    /// image are optional, since a missing one yields null, which is not false.
    /// </summary>
    string FaultOfTemplate(Toggle toggle) => toggle?.SceneObject switch
    {
        _ when m_Template == null =>
            "The dropdown template is not assigned. The template needs to be assigned and must have a child GameObject with a Toggle component serving as the item.",
        var item when item is null || item == m_Template.SceneObject => Invalid + "The template must have a child GameObject with a Toggle component serving as the item.",
        { Parent.Transform: not Engine.Rectangle } => Invalid + "The child GameObject with a Toggle component (the item) must have a RectTransform on its parent.",
        var item when m_ItemText.IfAlive()?.SceneObject.IsWithin(item) == false => Invalid + "The Item Text must be on the item GameObject or children of it.",
        var item when m_ItemImage.IfAlive()?.SceneObject.IsWithin(item) == false => Invalid + "The Item Image must be on the item GameObject or children of it.",
        _ => null,
    };

    void AddItem(OptionData option, int index, DropdownItem sample)
    {
        if (CreateItem(sample) is not { } item)
            return;
        item.Name = $"Item {m_Items.Count}{(option.text is null ? "" : ": " + option.text)}";
        item.SceneObject.Active = true;
        item.text.IfAlive()?.Content = option.text ?? "";
        // An option without a living image of its own shows the sprite for "all selected".
        item.image.IfAlive()?.Sprite = option.image.IfAlive() ?? m_AllSelectedSprite;
        item.image.IfAlive()?.Enabled = item.image.Sprite != null;
        // Set before the listener is added, so that building the list neither raises the event nor
        // refreshes the caption.
        item.toggle.IsOn = option.selected;
        // The index is the option's place in the list of options at the time of opening.
        item.toggle.OnValueChanged.Add(isOn =>
        {
            option.selected = isOn;
            RefreshCaption();
            m_OnValueChanged.Raise(index);
        });
        if (option.selected)
            item.toggle.Select();
        // Links the line with the one added before it: down or right leads on, up or left leads
        // back. The first line gets no way up and the last none down, so the chain doesn't wrap.
        if (m_Items is [.., var before])
        {
            var (upper, lower) = (before.toggle.Neighbours, item.toggle.Neighbours);
            upper.AreExplicit = true;
            upper.Down = item.toggle;
            upper.Right = item.toggle;
            lower.AreExplicit = true;
            lower.Up = before.toggle;
            lower.Left = before.toggle;
        }
        // Comes after the linking, which takes the last entry for the previous line.
        m_Items.Add(item);
    }

    /// <summary>The lines keep the margins that the sample has in its parent; the list is no higher than they need.</summary>
    void LayOut(Rectangle sample)
    {
        var content = sample.SceneObject.Parent.Rectangle;
        var list = m_Dropdown.Rectangle;
        var line = sample.Height;
        // Gap between the sample's lower edge and that of its parent, measured before the parent's
        // height changes.
        var below = sample.LocalPosition.Y + sample.LocalRect.Min.Y - content.LocalRect.Min.Y;
        // The parent already has room for one line. With height 28, lines of 20, a gap of 4 and
        // three options, it grows to 68, and the lines' lower edges lie at 44, 24 and 4.
        content.Height += line * (m_Items.Count - 1);
        // The list may shrink to its content but never grows beyond the template's height.
        list.Height = MathF.Min(list.Height, content.Height);
        foreach (var (i, item) in m_Items.Select(item => item.Rectangle).Index())
        {
            // Anchored to the parent's lower edge first, because the position set below counts
            // from there.
            item.SetAnchors(item.AnchorMin with { Y = 0 }, item.AnchorMax with { Y = 0 });
            item.Height = line;
            // Counts lines from the bottom, so the first option ends on top; the pivot's share of
            // a line turns a lower edge into a pivot position.
            item.AnchoredPosition = item.AnchoredPosition with { Y = below + line * (m_Items.Count - 1 - i + item.Pivot.Y) };
        }
    }

    void KeepWithin(Rectangle canvas)
    {
        var corners = new Vector3[4];
        m_Dropdown.Rectangle.GetCorners(corners);
        // A single corner outside the canvas is enough to flip the list on both axes; the result
        // isn't checked again.
        if (corners.All(corner => canvas.Contains(corner.AsVector2())))
            return;
        m_Dropdown.Rectangle.Mirror(Axis.Horizontal);
        m_Dropdown.Rectangle.Mirror(Axis.Vertical);
    }

    Tween FadeList(float alpha)
    {
        // Ends the previous fade, so that opening and closing don't pull at the same alpha.
        m_AlphaTweenRunner.Kill();
        return m_AlphaTweenRunner = m_Dropdown.Get<CanvasGroup>().FadeTo(alpha, FadeTime).InRealTime();
    }

    void DestroyList()
    {
        // Each line passes through its hook while the list still exists. Clearing the lines and
        // m_Dropdown is what lets Show build a new list.
        m_Items.ForEach(DestroyItem);
        m_Items.Clear();
        DestroyDropdownList(m_Dropdown);
        m_Dropdown = null;
    }
}
