/*
 * Shows the rating question and reports the answer through events. Initialize notes where the
 * parts rest, and the opening effects move them from outside to those places, so it has to run
 * before the window opens. An answer closes the window first and is reported only if the window
 * agreed to close.
 */
using System;
using System.Numerics;
using Engine;
using Game.Ui;
using RorirIzido;
using RorirIzido.Extentions;
using Velmora.RateUs;

namespace Interfaces.Meta;

/// <summary>Asks for a rating with one question, between two people who slide in from the sides.</summary>
public class RateUsDialogPanel : DialogWindow, IRateUsDialogPanel
{
    public Rectangle m_Bottoms, m_LeftGirl, m_RightGirl, m_InfoBlock;

    Vector2 m_BottomsAP, m_LeftGirlAP, m_RightGirlAP;
    bool _initialised;

    public event Action OnApply, OnDecline, OnCloseWindow;

    public override void Initialize()
    {
        // The resting places are read once: a later reading could catch the parts where an effect
        // has moved them.
        if (_initialised)
            return;
        _initialised = true;
        base.Initialize();
        m_BottomsAP = m_Bottoms.AnchoredPosition;
        m_LeftGirlAP = m_LeftGirl.AnchoredPosition;
        m_RightGirlAP = m_RightGirl.AnchoredPosition;
    }

    public bool Open() => TryOpenWindow();
    public void Close() => CloseWindow();

    public override void Apply()
    {
        base.Apply();
        if (TryCloseWindow())
            OnApply?.Invoke();
    }

    public override void Cancel()
    {
        base.Cancel();
        if (TryCloseWindow())
            OnDecline?.Invoke();
    }

    protected override void OnClose() => OnCloseWindow?.Invoke();

    /// <summary>
    /// All four effects start together; the two people arrive after 0.8 seconds, the rest after 1.
    /// </summary>
    protected override CTween OnOpenEffects() => CTween.Group(
        m_Bottoms.DOAnchoredMove(new(0, -600, 0), new(m_BottomsAP, 0), 1),
        m_RightGirl.DOAnchoredMove(new(2000, 0, 0), new(m_RightGirlAP, 0), 0.8f),
        m_LeftGirl.DOAnchoredMove(new(-2000, 0, 0), new(m_LeftGirlAP, 0), 0.8f),
        m_InfoBlock.DoScale(0, 1, 1).SetEase(CTweenEase.EaseOutBack));

    /// <summary>
    /// An empty queue: the parts get no closing movement, and the next opening sets their starting
    /// places itself.
    /// </summary>
    protected override CTween OnCloseEffects() => CTween.Queue();
    protected override CTween OnShowEffects() => OnOpenEffects();
    protected override CTween OnHideEffects() => OnCloseEffects();
}
