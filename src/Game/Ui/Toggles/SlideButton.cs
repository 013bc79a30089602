using System;
using System.Numerics;
using Engine;

namespace Game.Ui;

public class SlideButtonEvent : SceneEvent<bool>;

/// <summary>A switch whose handle jumps from end to end. It tells every wish for a change, also one that changes nothing.</summary>
public class SlideButton : Selectable, IClickable
{
    public bool СhangeableIcon;
    public Image Icon;
    public Sprite IconOff, IconOn;
    public bool СhangeableSlider;
    public Image SliderValue;

    /// <summary>The track, and the handle within it.</summary>
    public Rectangle SlidePlace, HandlerPlace;
    public float TweenTime;
    public SlideButtonEvent OnValueChange = new();
    public SceneEvent OnAnimCompleted = new();
    public bool isActive = true;

    public SlideButton() => IsSwitch = true;

    public void Set(bool value) => ChangeValue(value);

    public void Set(bool value, Action callback)
    {
        ChangeValue(value);
        callback?.Invoke();
    }

    /// <summary>Without a value, to the other state.</summary>
    public void ChangeValue(bool? value = null)
    {
        isActive = value ?? !isActive;
        if (СhangeableIcon)
            Icon.Sprite = isActive ? IconOn : IconOff;
        if (СhangeableSlider)
            (SliderValue.Type, SliderValue.FillAmount) = (ImageType.Filled, isActive ? 1 : 0);
        HandlerPlace.AnchorMin = HandlerPlace.AnchorMax = new(isActive ? 1 : 0, 0.5f);
        HandlerPlace.AnchoredPosition = new Vector2(isActive ? -0.5f : 0.5f, 0) * HandlerPlace.Width;
        OnValueChange.Raise(isActive);
    }

    public void OnPointerClick(PointerEvent pointer) => ChangeValue();
}
