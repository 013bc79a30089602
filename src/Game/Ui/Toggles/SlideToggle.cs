/*
 * Keeps an on/off state and shows it by the handle's place and the graphic's alpha. Clicks come in
 * through OnSubmit, which flips the state by way of Set, the same method that isOn uses. Enabling
 * and starting only bring the look in line with the state, at once and without an event.
 */
using System;
using System.Numerics;
using Engine;
using Game.Ui;
using RorirIzido;

namespace Interfaces;

/// <summary>A switch whose handle slides from stop to stop while a graphic fades in or out.</summary>
public class SlideToggle : Selectable, IClickable, ISubmittable
{
    const float SlideTime = 0.1f;

    /// <summary>How far the stops lie inside the track's ends, and how high the handle stands.</summary>
    public float Left, Right, Height;
    public ToggleTransition toggleTransition = ToggleTransition.Fade;
    public Graphic graphic;
    public Rectangle m_SlideArea, m_Handler;
    public ToggleEvent onValueChanged = new();
    public bool m_IsOn;
    public SoundClip m_Sound;

    Guid slideId;

    public SlideToggle() => IsSwitch = true;

    public bool isOn { get => m_IsOn; set => Set(value); }

    public void Set(bool value, bool sendCallback = true)
    {
        // An equal value ends here, with neither slide nor event, so a listener that sets the same
        // value again starts no loop.
        if (m_IsOn == value)
            return;
        m_IsOn = value;
        PlayEffect(toggleTransition == ToggleTransition.None || !IsActive);
        if (sendCallback)
            onValueChanged.Raise(value);
    }

    public void OnPointerClick(PointerEvent pointer) => OnSubmit(pointer);

    public void OnSubmit(PointerEvent keys)
    {
        // Only this path plays the sound; a change made through isOn or Set is silent.
        if (!IsUsable)
            return;
        Set(!m_IsOn);
        InterfaceSounds.Play(m_Sound);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        PlayEffect(true);
    }

    protected override void OnStarted() => PlayEffect(true);

    void PlayEffect(bool instant)
    {
        // Without a graphic the handle stays put too, though Set still raises its event.
        if (graphic == null)
            return;
        // Places count from the middle: a track of 100, a handle of 20 and margins of 5 give stops
        // at -35 and 35.
        var half = (m_SlideArea.Width - m_Handler.Width) / 2;
        var (from, to) = m_IsOn ? (Left - half, half - Right) : (half - Right, Left - half);
        // Stops a slide still under way, which would otherwise go on moving the handle after an
        // instant placement.
        CTween.Destroy(slideId, false);
        graphic.FadeAlpha(m_IsOn ? 1 : 0, instant ? 0 : SlideTime);
        if (instant)
            Place(to);
        else
            Tweening.Replace(ref slideId, () => CTween.Do(from, to, SlideTime, Place).SetUnscaledDeltaTime());
    }

    void Place(float x) => m_Handler.AnchoredPosition = new Vector2(x, Height);
}
