using System;
using Engine;
using Game.Ui;
using Interfaces;

namespace Game.Events;

/// <summary>The button of a room's event in the HUD, with its countdown.</summary>
public abstract class RoomEventButton : Component, ITimerListener
{
    public DefaultTimerListener m_TimerListener = new();
    public Button m_TargetButton;
    public Image m_IconUIImage;

    /// <summary>They say that the event is yet to come.</summary>
    public Image[] m_Flag = [];

    /// <summary>Says that the countdown is to the last moment to begin the room. An event that has none of its own does without.</summary>
    public SceneObject m_BeginWithin;

    public virtual void ActivateButton(bool activate, Action onClick)
    {
        SceneObject.Active = activate;
        m_TargetButton.OnClick.RemoveAll();
        if (onClick is not null)
            m_TargetButton.OnClick.Add(onClick);
        ActiveComingSoonLabel(false);
    }

    public void ActiveComingSoonLabel(bool active) => Array.ForEach(m_Flag, flag => flag.SceneObject.Active = active);
    public void SetIcon(Sprite icon) => m_IconUIImage.Sprite = icon;

    public void Tick(float secondsLeft) => m_TimerListener.Tick(Math.Max(secondsLeft, 0));
    public void Complete() => m_TimerListener.Complete();
    public string Format(float seconds, string prefixText) => m_TimerListener.Format(seconds, prefixText);
}
