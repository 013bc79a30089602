using System.Numerics;

namespace Engine;

public enum SliderDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom }

/// <summary>A control for a number between two others: a filled part and a handle that can be dragged.</summary>
public class Slider : Selectable, IDraggable
{
    [Stored] float min;
    [Stored] float max = 1;
    [Stored] float value;
    [Stored] bool wholeNumbers;
    [Stored] SliderDirection direction;
    [Stored] Rectangle? fill;
    [Stored] Rectangle? handle;

    Vector2 grip;

    public SceneEvent<float> OnValueChanged = new();

    public float Min
    {
        get => min;
        set
        {
            min = value;
            Set(this.value);
            Show();
        }
    }

    public float Max
    {
        get => max;
        set
        {
            max = value;
            Set(this.value);
            Show();
        }
    }

    public bool WholeNumbers
    {
        get => wholeNumbers;
        set
        {
            wholeNumbers = value;
            Set(this.value);
        }
    }

    public SliderDirection Direction
    {
        get => direction;
        set
        {
            direction = value;
            Show();
        }
    }

    [Operation]
    public float Value
    {
        get => value;
        set => Set(value);
    }

    /// <summary>The value as a part of the way from the lower to the upper end.</summary>
    [Operation]
    public float NormalizedValue
    {
        get => max == min ? 0 : Math.Clamp((value - min) / (max - min), 0, 1);
        set => Set(min + (max - min) * Math.Clamp(value, 0, 1));
    }

    /// <summary>Reaches from the lower end to the value, within its parent.</summary>
    public Rectangle? Fill
    {
        get => fill;
        set
        {
            fill = value;
            Show();
        }
    }

    /// <summary>Stands at the value, within its parent.</summary>
    public Rectangle? Handle
    {
        get => handle;
        set
        {
            handle = value;
            Show();
        }
    }

    Axis Axis => direction < SliderDirection.BottomToTop ? Axis.Horizontal : Axis.Vertical;
    bool IsReversed => direction is SliderDirection.RightToLeft or SliderDirection.TopToBottom;

    public void SetWithoutNotice(float value) => Set(value, sendCallback: false);

    protected virtual void Set(float input, bool sendCallback = true)
    {
        input = Math.Clamp(input, Math.Min(min, max), Math.Max(min, max));
        if (wholeNumbers)
            input = MathF.Round(input);
        if (value == input || float.IsNaN(input))
            return;
        value = input;
        Show();
        if (sendCallback)
            OnValueChanged.Raise(value);
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Show();
    }

    void Show()
    {
        var part = IsReversed ? 1 - NormalizedValue : NormalizedValue;
        var along = Axis == Axis.Horizontal ? Vector2.UnitX : Vector2.UnitY;
        if (fill != null)
            fill.SetAnchors(Moved(fill.AnchorMin, IsReversed ? part : 0), Moved(fill.AnchorMax, IsReversed ? 1 : part));
        if (handle != null)
            handle.SetAnchors(Moved(handle.AnchorMin, part), Moved(handle.AnchorMax, part));

        // Across the slider an anchor stays where it is.
        Vector2 Moved(Vector2 anchor, float to) => anchor * (Vector2.One - along) + along * to;
    }

    // ---- the pointer

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        grip = Vector2.Zero;
        if (!IsUsable)
            return;
        // Gripped anywhere, the handle stays where it is under the finger; elsewhere the value jumps there.
        if (handle != null && handle.TryToLocal(pointer.WorldPosition, out var place) && handle.LocalRect.Contains(place))
            grip = place;
        else
            Follow(pointer);
    }

    public virtual void OnPrepareDrag(PointerEvent pointer) => pointer.UsesDragThreshold = false;

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (IsUsable)
            Follow(pointer);
    }

    void Follow(PointerEvent pointer)
    {
        if ((handle ?? fill)?.Parent is not Rectangle track || !track.TryToLocal(pointer.WorldPosition, out var place))
            return;
        var rect = track.LocalRect;
        var part = (place - grip - rect.Min) / rect.Size;
        var along = Axis == Axis.Horizontal ? part.X : part.Y;
        if (float.IsFinite(along))
            NormalizedValue = IsReversed ? 1 - along : along;
    }
}
