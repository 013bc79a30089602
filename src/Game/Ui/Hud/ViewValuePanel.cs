/*
 * Shows or hides a button beside a value, either at once or over a tween, by fading m_FadeGroup
 * and, with m_SlideText, moving the text. ShowButton and HideButton share m_ID, so that the later
 * call replaces the earlier one's tween. Initialize sets the first state without a tween. The
 * other virtual members do nothing here and are there for subclasses.
 */
using System;
using System.Numerics;
using Engine;
using RorirIzido;
using RorirIzido.Extentions;

namespace Game.Ui;

/// <summary>A value with a button beside it, which can be shown and hidden while the value stays.</summary>
public class ViewValuePanel : Component
{
    const float ChangeTime = 0.2f;

    public Button m_Button;
    public Rectangle m_ValueTextRect;

    /// <summary>The text moves between its two places as the button comes and goes.</summary>
    public bool m_SlideText;
    /// <summary>
    /// The text's place while the button is shown; m_TextEndPos is the one while it is hidden.
    /// </summary>
    public Vector2 m_TextStartPos;
    public Vector2 m_TextEndPos;

    /// <summary>The button never shows.</summary>
    public bool m_PermanentHide;
    public CanvasGroup m_FadeGroup;

    Guid m_ID;

    /// <summary>The value is on its way to another.</summary>
    public virtual bool IsCounting => false;

    public virtual void Initialize() => SetButtonStatementImmediately(!m_PermanentHide);
    public virtual void OnInterfaceFocus(bool focus) { }
    public virtual void ActiveCountChange(bool active) { }
    public virtual void ForceDestroy() { }

    /// <summary>
    /// Doesn't look at m_PermanentHide: Initialize and ShowButtonImmediately check it before they
    /// call. The button and the fade group may be missing, but m_ValueTextRect is needed when
    /// m_SlideText is set.
    /// </summary>
    public void SetButtonStatementImmediately(bool value)
    {
        m_Button.IfAlive()?.Interactable = value;
        if (m_SlideText)
            m_ValueTextRect.AnchoredPosition = TextPlace(value);
        SetFadeGroupAlpha(value ? 1 : 0);
    }

    public void ShowButtonImmediately()
    {
        if (!m_PermanentHide)
            SetButtonStatementImmediately(true);
    }

    public void HideButtonImmediately() => SetButtonStatementImmediately(false);

    public CTween SetButtonStatement(bool value, float time)
    {
        // Looks the button up when the step runs, not now, as it may be destroyed in between.
        var usable = CTween.Action(() => m_Button.IfAlive()?.Interactable = value);
        var change = CTween.Group(
            m_SlideText ? m_ValueTextRect.DOAnchoredMove(TextPlace(value), time).SetEase(CTweenEase.EaseOutCirc) : null,
            m_FadeGroup.IfAlive()?.DoFade(value ? 1 : 0, time));
        // A button that comes is usable before it fades in; one that goes stays usable until the
        // fade has ended, 0.2 seconds later with ChangeTime.
        return value ? CTween.Queue(usable, change) : CTween.Queue(change, usable);
    }

    [Operation]
    public void ShowButton()
    {
        if (!m_PermanentHide)
            Tweening.Replace(ref m_ID, () => SetButtonStatement(true, ChangeTime));
    }

    [Operation] public void HideButton() => Tweening.Replace(ref m_ID, () => SetButtonStatement(false, ChangeTime));

    public void SetFadeGroupAlpha(float value) => m_FadeGroup.IfAlive()?.Alpha = value;

    Vector2 TextPlace(bool isShown) => isShown ? m_TextStartPos : m_TextEndPos;
}
