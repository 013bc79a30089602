using System.Numerics;

namespace Engine;

public enum ControlState { Normal, Hovered, Pressed, Selected, Disabled }

/// <summary>The base of all controls: knows its state and shows it, can be selected, and leads keys to its neighbours.</summary>
public class Selectable : Component, IHoverable, IPressable, ISelectable
{
    /// <summary>Seconds in which a weighty control is taken in: by who looks, and by who may still be clicking where something else was.</summary>
    const double GlancePause = 0.6, ClickingPause = 1;

    [Stored] bool interactable = true;
    [Stored] bool isWeighty;

    /// <summary>What shows the state; null for the graphic on the same object.</summary>
    public Graphic? TargetGraphic;

    public StateLooks Looks = new();

    public Neighbours Neighbours = new();

    /// <summary>A second click takes back what the first one did: so a double click counts as one.</summary>
    public bool IsSwitch;

    bool isHovered;
    bool isPressed;
    bool isSelected;

    /// <summary>When the player first saw what it does now, and where clicks may still have been going on then.</summary>
    double seenSince;
    Vector2? clickedThen;

    [Operation]
    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable == value)
                return;
            interactable = value;
            UpdateState();
        }
    }

    /// <summary>What it does costs something, can't be taken back, or ends what can't be seen again. A click right after it has come was meant for what lay there before: it does nothing.</summary>
    [Operation]
    public bool IsWeighty
    {
        get => isWeighty;
        set
        {
            if (value && !isWeighty && IsActive)
                BeginAnew();
            isWeighty = value;
        }
    }

    /// <summary>Whether the player can use it: it is in play, and neither it nor a group above is switched off.</summary>
    public bool IsUsable => IsActive && interactable && CanvasGroup.At(SceneObject).Interactable;

    public ControlState State { get; private set; }

    public void Select() => World.Interaction.Select(SceneObject);

    /// <summary>From now on a click on it does something else. A press that has begun didn't mean that; and if it is weighty, the player has to take it in first.</summary>
    public void BeginAnew()
    {
        var world = World;
        world.Interaction.Forget(SceneObject);
        seenSince = double.PositiveInfinity;
        clickedThen = world.Interaction.MayBeClickingOn ? world.Input.PointerPosition : null;
        // This frame may be a long one, and shows it only at its end; but what a click posts still runs within it.
        world.Post(() => world.Post(() => seenSince = world.Time.RealNow));
    }

    /// <summary>A click right now would come before the player can have taken in what it does.</summary>
    public bool IsTooNew => IsTooNewAt(World.Input.PointerPosition);

    internal bool IsTooNewAt(Vector2 pixel)
    {
        var isClickingOn = clickedThen is { } place && Vector2.Distance(pixel, place) < World.Interaction.DragThreshold;
        return isWeighty && World.Time.RealNow - seenSince < (isClickingOn ? ClickingPause : GlancePause);
    }

    protected internal override void OnEnabled()
    {
        isHovered = false;
        isPressed = false;
        isSelected = World.Interaction.Selected == SceneObject;
        if (isWeighty)
            BeginAnew();
        UpdateState(instantly: true);
    }

    protected internal override void OnDisabled()
    {
        if (World.Interaction.Selected == SceneObject)
            World.Interaction.Select(null);
    }

    public virtual void OnPointerEnter(PointerEvent pointer) => SetState(ref isHovered, true);
    public virtual void OnPointerExit(PointerEvent pointer) => SetState(ref isHovered, false);
    public virtual void OnPointerDown(PointerEvent pointer) => SetState(ref isPressed, true);
    public virtual void OnPointerUp(PointerEvent pointer) => SetState(ref isPressed, false);
    public virtual void OnSelect() => SetState(ref isSelected, true);
    public virtual void OnDeselect() => SetState(ref isSelected, false);

    /// <summary>Shows a state. A control with looks of its own overrides this.</summary>
    protected virtual void ShowState(ControlState state, bool instantly)
    {
        if ((TargetGraphic ?? Get<Graphic>()) is not { } graphic)
            return;
        graphic.FadeTint(Looks.TintOf(state), instantly ? 0 : Looks.FadeSeconds);
        if (graphic is Image image)
            image.StateSprite = Looks.SpriteOf(state);
    }

    internal void UpdateState(bool instantly = false)
    {
        if (!IsActive)
            return;
        var state = !IsUsable ? ControlState.Disabled
            : isPressed ? ControlState.Pressed
            : isHovered ? ControlState.Hovered
            : isSelected && World.Interaction.ShowsSelection ? ControlState.Selected
            : ControlState.Normal;
        if (state == State && !instantly)
            return;
        State = state;
        ShowState(state, instantly);
    }

    void SetState(ref bool part, bool value)
    {
        part = value;
        UpdateState();
    }

    /// <summary>The control that an arrow or the tabulator leads to.</summary>
    internal Selectable? NeighbourAt(Key key, KeyModifiers modifiers) => key switch
    {
        Key.Up => Neighbours.Up ?? Nearest(Vector2.UnitY),
        Key.Down => Neighbours.Down ?? Nearest(-Vector2.UnitY),
        Key.Left => Neighbours.Left ?? Nearest(-Vector2.UnitX),
        Key.Right => Neighbours.Right ?? Nearest(Vector2.UnitX),
        Key.Tab when modifiers.HasFlag(KeyModifiers.Shift) => Neighbours.Left ?? Neighbours.Up ?? NextInReading(-1),
        Key.Tab => Neighbours.Right ?? Neighbours.Down ?? NextInReading(1),
        _ => null,
    };

    Bounds Area => Transform is Rectangle rectangle ? Bounds.Around(rectangle.LocalRect, rectangle) : new(Transform.Position, Vector3.Zero);

    ToggleGroup? Choice => (this as Toggle)?.Group;

    /// <summary>Row by row, as one reads. Toggles of which one is chosen count as one: the tabulator comes to the chosen one, and then leaves them.</summary>
    /// <param name="step">1 onwards, -1 back.</param>
    Selectable? NextInReading(int step)
    {
        if (Neighbours.AreExplicit)
            return null;
        var others = Stops(World).Where(other => other != this && (other.Choice is null || other.Choice != Choice)).ToArray();
        if (others.Where(other => IsBeside(other, this) && Ahead(other).X > 0).MinBy(other => Ahead(other).X) is { } beside)
            return beside;
        return First(others.Where(other => !IsBeside(other, this) && Ahead(other).Y < 0), step);

        Vector3 Ahead(Selectable other) => step * (other.Area.Center - Area.Center);
    }

    /// <summary>Where keys begin while nothing is selected. What has a key of its own, such as a window's cross, needs no other.</summary>
    internal static Selectable? FirstToRead(World world)
    {
        var stops = Stops(world).ToArray();
        return First(stops.Where(stop => stop is not Button { Shortcut: not Key.None })) ?? First(stops);
    }

    /// <summary>All that the tabulator may come to.</summary>
    static IEnumerable<Selectable> Stops(World world) =>
        world.FindAll<Selectable>().Where(control =>
            control.IsUsable && !control.Neighbours.AreExplicit && StandsForItsChoice(control) && world.Interaction.IsInReach(control.SceneObject));

    static bool StandsForItsChoice(Selectable control) => control.Choice?.Chosen is not { IsUsable: true } chosen || chosen == control;

    /// <param name="controls">Any number.</param>
    /// <param name="step">-1 for the last.</param>
    static Selectable? First(IEnumerable<Selectable> controls, int step = 1)
    {
        var all = controls.ToArray();
        var outermost = all.MaxBy(control => step * control.Area.Center.Y);
        return all.Where(control => IsBeside(control, outermost!)).MinBy(control => step * control.Area.Center.X);
    }

    static bool IsBeside(Selectable one, Selectable other) =>
        Math.Abs(one.Area.Center.Y - other.Area.Center.Y) < Math.Max(one.Area.Extents.Y, other.Area.Extents.Y);

    Selectable? Nearest(Vector2 way)
    {
        if (Neighbours.AreExplicit)
            return null;
        var (found, best) = ((Selectable?)null, 0f);
        foreach (var other in World.FindAll<Selectable>())
        {
            if (other == this || !other.IsUsable || other.Neighbours.AreExplicit)
                continue;
            var between = other.Transform.Position - Transform.Position;
            var offset = new Vector2(between.X, between.Y);
            // Near ones and those straight ahead win.
            var score = Vector2.Dot(offset, way) / Math.Max(offset.LengthSquared(), 1e-6f);
            if (score > best && World.Interaction.IsInReach(other.SceneObject))
                (found, best) = (other, score);
        }
        return found;
    }
}

/// <summary>How a control shows its states: by tints of its graphic, and by sprites where they are given.</summary>
[Stored]
public sealed class StateLooks
{
    public Color Normal = Color.White;
    public Color Hovered = new(1.1f, 1.1f, 1.1f);
    public Color Pressed = new(0.78f, 0.78f, 0.78f);
    public Color Selected = new(1.15f, 1.15f, 1.15f);
    public Color Disabled = new(0.7f, 0.7f, 0.7f, 0.6f);
    public float FadeSeconds = 0.08f;

    public Sprite? HoveredSprite;
    public Sprite? PressedSprite;
    public Sprite? SelectedSprite;
    public Sprite? DisabledSprite;

    /// <summary>No change in any state.</summary>
    public static StateLooks None => new() { Hovered = Color.White, Pressed = Color.White, Selected = Color.White, Disabled = Color.White };

    public Color TintOf(ControlState state) => state switch
    {
        ControlState.Hovered => Hovered,
        ControlState.Pressed => Pressed,
        ControlState.Selected => Selected,
        ControlState.Disabled => Disabled,
        _ => Normal,
    };

    public Sprite? SpriteOf(ControlState state) => state switch
    {
        ControlState.Hovered => HoveredSprite,
        ControlState.Pressed => PressedSprite,
        ControlState.Selected => SelectedSprite,
        ControlState.Disabled => DisabledSprite,
        _ => null,
    };
}

/// <summary>Where arrow keys lead from a control. What is missing is found by place, unless they are explicit.</summary>
[Stored]
public sealed class Neighbours
{
    public bool AreExplicit;
    public Selectable? Up;
    public Selectable? Down;
    public Selectable? Left;
    public Selectable? Right;
}
