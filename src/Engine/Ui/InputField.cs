/*
 * Handles typing into one line of text and shows it through a label, a placeholder and a caret
 * graphic. Selecting the field starts editing, after which OnKey passes events on to Insert,
 * Remove or MoveTo; deselecting it ends editing and raises OnEndEdit. These methods share the text
 * and the two places start and end, which must lie within the text whenever Show runs. Show
 * therefore comes after each change of state: it refills the label, scrolls it and redraws the
 * caret. The composition, text still being put together by an input method, is kept apart and only
 * mixed into what the label shows.
 */
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>A line of text that the player types into, with caret, selection and clipboard.</summary>
public sealed class InputField : Selectable, ITypeable, IDraggable, ISubmittable
{
    const float CaretWidth = 2;
    static readonly Color selectionColor = new(0.24f, 0.77f, 0.74f, 0.45f);

    [Stored] string text = "";

    /// <summary>Shows what was typed. Its parent should be a mask, for texts that are too long.</summary>
    public Text? Label;

    /// <summary>Shown while nothing is typed.</summary>
    public Graphic? Placeholder;

    /// <summary>The most 16-bit characters that it takes; 0 for any number.</summary>
    public int CharacterLimit;

    /// <summary>Gets the text, the place and the character to come, and gives the character to take instead; '\0' for none.</summary>
    public Func<string, int, char, char>? Filter;

    public SceneEvent<string> OnValueChanged = new();

    /// <summary>Raised when the player is done: by Enter or by turning to something else.</summary>
    public SceneEvent<string> OnEndEdit = new();

    /// <summary>Takes what was typed: Enter clicks it too.</summary>
    public Button? ConfirmButton;

    /// <summary>
    /// Stays null until Show first runs on an active field that has a label.
    /// </summary>
    CaretGraphic? caret;
    string composition = "";
    string textBefore = "";
    /// <summary>
    /// The end of the selection that stays put; a plain move sets it together with the other.
    /// </summary>
    int start;
    /// <summary>
    /// Where the caret is. It can lie before start when selecting backwards, so slices of the text
    /// use First and Last.
    /// </summary>
    int end;
    double blinkSince;

    /// <summary>
    /// Neither CharacterLimit nor Filter is applied here; they only concern what goes through
    /// Insert.
    /// </summary>
    [Operation]
    public string Text
    {
        get => text;
        set
        {
            if (text == value)
                return;
            SetWithoutNotice(value);
            OnValueChanged.Raise(text);
        }
    }

    public bool IsEditing { get; private set; }

    int First => Math.Min(start, end);
    int Last => Math.Max(start, end);

    /// <summary>
    /// Null becomes an empty text. The caret goes to the end before Show, since an old place could
    /// lie beyond a shorter text.
    /// </summary>
    public void SetWithoutNotice(string value)
    {
        text = value ?? "";
        start = end = text.Length;
        Show();
    }

    protected internal override void OnCreated()
    {
        // With rich text, tags would vanish from the label and its character places would no
        // longer match those in the text. Overflow leaves long lines whole, for KeepInView to
        // scroll.
        if (Label != null)
            Label.Settings = Label.Settings with { RichText = false, HorizontalOverflow = HorizontalOverflow.Overflow, BestFit = false };
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Show();
    }

    protected internal override void OnFrame()
    {
        // The caret is lit for the first half of each second since the last Show: 1.2 s after it
        // is on, 1.7 s after it is off. A selection doesn't blink.
        if (caret != null)
            caret.Enabled = IsEditing && (start != end || (World.Time.RealNow - blinkSince) % 1 < 0.5);
    }

    // ---- editing begins and ends

    public override void OnSelect()
    {
        base.OnSelect();
        if (!IsUsable || Label == null)
            return;
        IsEditing = true;
        // Kept for Escape. All text is then selected, so the first typed character replaces it.
        textBefore = text;
        (start, end) = (0, text.Length);
        World.Device.BeginTextInput(AreaOnScreen());
        Show();
    }

    public override void OnDeselect()
    {
        base.OnDeselect();
        if (!IsEditing)
            return;
        // Cleared before Show, which then hides the caret and scrolls the label back. An
        // unfinished composition is dropped, not inserted.
        IsEditing = false;
        composition = "";
        World.Device.EndTextInput();
        Show();
        OnEndEdit.Raise(text);
    }

    // ---- the pointer

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        // Follows the base call, so that the place under the pointer wins should that call select
        // the field and thereby all its text.
        MoveTo(IndexUnder(pointer), selects: false);
    }

    public void OnPrepareDrag(PointerEvent pointer) => pointer.UsesDragThreshold = false;

    public void OnDrag(PointerEvent pointer) => MoveTo(IndexUnder(pointer), selects: true);

    int IndexUnder(PointerEvent pointer)
    {
        if (text == "" || Label == null || !Label.Rectangle.TryToLocal(pointer.WorldPosition, out var place))
            return 0;
        // While a composition is shown the label holds more characters than the text, so its index
        // may be too large.
        return Math.Clamp(Label.IndexAt(place), 0, text.Length);
    }

    // ---- keys

    /// <summary>Enter ends the editing; on a field that is only selected it begins anew.</summary>
    public void OnSubmit(PointerEvent keys) => OnSelect();

    /// <summary>
    /// Gives true if the event is used up. While editing that is so for all but Tab, and even for
    /// Tab during a composition, whose keys must not edit the text underneath.
    /// </summary>
    public bool OnKey(in InputEvent key)
    {
        if (!IsEditing)
            return false;
        switch (key.Kind)
        {
            case InputKind.Text:
                composition = "";
                Insert(key.Text);
                return true;
            case InputKind.Composition:
                composition = key.Text;
                Show();
                return true;
            case InputKind.KeyDown:
                return composition != "" || OnKeyDown(key.Key, key.Modifiers.HasFlag(KeyModifiers.Shift), key.Modifiers.HasFlag(KeyModifiers.Control));
            default:
                return true;
        }
    }

    bool OnKeyDown(Key key, bool shift, bool control)
    {
        switch (key)
        {
            case Key.Left:
                // Without shift, a selection collapses to its edge instead of moving on: with 2 to
                // 5 selected, Left goes to 2 and Right to 5.
                MoveTo(start != end && !shift ? First : Before(end, control), shift);
                break;
            case Key.Right:
                MoveTo(start != end && !shift ? Last : After(end, control), shift);
                break;
            case Key.Home or Key.Up:
                MoveTo(0, shift);
                break;
            case Key.End or Key.Down:
                MoveTo(text.Length, shift);
                break;
            case Key.Backspace:
                Remove(start != end ? First : Before(end, control), Last);
                break;
            case Key.Delete:
                Remove(First, start != end ? Last : After(end, control));
                break;
            case Key.A when control:
                MoveTo(0, selects: false);
                MoveTo(text.Length, selects: true);
                break;
            case Key.C or Key.X when control:
                if (start != end)
                    World.Device.Clipboard = text[First..Last];
                // With nothing selected First equals Last, so nothing is removed and the clipboard
                // keeps its content.
                if (key == Key.X)
                    Remove(First, Last);
                break;
            case Key.V when control:
                Insert(World.Device.Clipboard);
                break;
            case Key.Enter:
                // Deselects first, so that editing is over when the button is clicked.
                World.Interaction.Select(null);
                if (ConfirmButton != null)
                    World.Interaction.Click(ConfirmButton);
                break;
            case Key.Escape:
                // Goes through the property, so listeners hear of the text's return if it had
                // changed.
                Text = textBefore;
                World.Interaction.Select(null);
                break;
            case Key.Tab:
                return false;
        }
        return true;
    }

    void MoveTo(int place, bool selects)
    {
        end = place;
        if (!selects)
            start = place;
        Show();
    }

    void Remove(int from, int to)
    {
        var rest = text.Remove(from, to - from);
        start = end = from;
        Change(rest);
    }

    /// <summary>
    /// Replaces the selection with the characters that pass, one at a time, so the filter sees
    /// those already taken. Control characters, line breaks among them, are dropped. With a limit
    /// of 5 and "bcd" selected in "abcde", pasting "wxyz" gives "awxye".
    /// </summary>
    void Insert(string typed)
    {
        var (before, after) = (text[..First], text[Last..]);
        foreach (var character in typed)
        {
            var taken = char.IsControl(character) ? '\0' : Filter?.Invoke(before + after, before.Length, character) ?? character;
            if (taken != '\0' && (CharacterLimit <= 0 || before.Length + after.Length < CharacterLimit))
                before += taken;
        }
        // Half of a pair that found no room would show as a box.
        if (before is [.., var last] && char.IsHighSurrogate(last))
            before = before[..^1];
        start = end = before.Length;
        Change(before + after);
    }

    void Change(string next)
    {
        var isNew = next != text;
        text = next;
        // Label and caret are up to date before listeners run, as these may set the text again.
        Show();
        if (isNew)
            OnValueChanged.Raise(text);
    }

    /// <summary>
    /// Text elements can only be stepped through forwards, so it walks from the beginning to the
    /// last one that starts before the place. By word, in "ab cd", 5 leads to 3 and 3 leads to 0.
    /// </summary>
    int Before(int place, bool byWord)
    {
        if (byWord)
            return text[..place].TrimEnd().LastIndexOf(' ') + 1;
        var at = 0;
        while (After(at, false) is var next && next < place)
            at = next;
        return at;
    }

    /// <summary>
    /// Steps over a whole text element, so that a surrogate pair or a letter with its accents isn't
    /// split. By word it also skips the blanks: in "ab  cd", 0 leads to 4.
    /// </summary>
    int After(int place, bool byWord)
    {
        if (place >= text.Length)
            return text.Length;
        if (!byWord)
            return place + StringInfo.GetNextTextElementLength(text, place);
        var blank = text.IndexOf(' ', place);
        while (blank >= 0 && blank < text.Length && text[blank] == ' ')
            blank++;
        return blank < 0 ? text.Length : blank;
    }

    // ---- looks

    void Show()
    {
        if (Placeholder != null)
            Placeholder.Enabled = text == "" && composition == "";
        if (Label == null)
            return;
        Label.Content = composition == "" ? text : text.Insert(end, composition);
        if (!IsActive)
            return;
        caret ??= MakeCaret(Label);
        caret.Enabled = IsEditing;
        if (!IsEditing)
        {
            Label.Rectangle.AnchoredPosition = Label.Rectangle.AnchoredPosition with { X = 0 };
            return;
        }
        blinkSince = World.Time.RealNow;
        // Must follow the new label content, which it measures. The caret stands behind the
        // composition.
        var at = Label.CaretAt(end + composition.Length);
        KeepInView(at.X);
        var line = at with { X = at.X - CaretWidth / 2, Width = CaretWidth };
        var selected = start == end ? default : Between(Label.CaretAt(First), Label.CaretAt(Last));
        caret.Set(line, selected, Label.Color);
    }

    static Rect Between(Rect a, Rect b) => a with { X = Math.Min(a.X, b.X), Width = Math.Abs(b.X - a.X) };

    /// <summary>Moves the label so that the caret is within its parent.</summary>
    void KeepInView(float caretX)
    {
        var label = Label!.Rectangle;
        if (label.Parent is not Rectangle area)
            return;
        if (Label.PreferredWidth <= area.Width)
            label.AnchoredPosition = label.AnchoredPosition with { X = 0 };
        var x = label.LocalPosition.X + caretX;
        // At most one term counts if the parent is wider than two margins. With edges at -100 and
        // 100, a caret at 130 gives 98 - 130, so the label moves left by 32.
        var shift = Math.Max(area.LocalRect.X + CaretWidth - x, 0) + Math.Min(area.LocalRect.Max.X - CaretWidth - x, 0);
        label.AnchoredPosition += new Vector2(shift, 0);
    }

    static CaretGraphic MakeCaret(Text label)
    {
        // A copied label can bring its caret child along while the field is still null; a second
        // one would be drawn over it.
        if (label.SceneObject.Find<CaretGraphic>(inactiveToo: true) is { } copied)
            return copied;
        var made = label.SceneObject.AddChild("Caret", Rectangle.Filling());
        // Filling the label with the same pivot gives both the same local origin, so places from
        // CaretAt fit unchanged.
        made.Rectangle.Pivot = label.Rectangle.Pivot;
        return made.Add(new CaretGraphic { CatchesPointer = false });
    }

    Rect AreaOnScreen()
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        Rectangle.GetCorners(corners);
        return Rect.FromCorners(World.Camera.WorldToScreen(corners[0]), World.Camera.WorldToScreen(corners[2]));
    }

    /// <summary>Draws caret and selection over the label.</summary>
    sealed class CaretGraphic : Graphic
    {
        readonly QuadMesh mesh = new();

        public void Set(Rect caret, Rect selection, Color color)
        {
            mesh.Clear();
            // An empty selection has width 0, which picks the caret; the two are not drawn
            // together.
            if (selection.Width > 0)
                mesh.Add(selection, default, selectionColor.Argb);
            else
                mesh.Add(caret, default, color.Argb);
        }

        protected override void DrawPicture(DrawBatch batch, Material? material) => mesh.Draw(batch, Texture.White, material, Transform);
    }
}
