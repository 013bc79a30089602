/*
 * Shows a booster's count, its state and the time left of a countdown, and passes clicks on to
 * listeners. The state picks one icon and, where there is one, a background colour from two tables
 * that content fills. Locking is shown apart from that, by a pair of objects that SetBoosterActive
 * switches. The countdown belongs to this component, which replaces it on a new start and ends it
 * when destroyed.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Engine;
using GameCore;
using GlobalExtentions.Math;
using RorirIzido;

namespace Game.Ui;

public class BoosterInfoIcons : Dictionary<BButtonState, SceneObject>;

public class BoosterBG : Dictionary<BButtonState, Color>;

/// <summary>The button by which a booster is chosen for a level.</summary>
public class BButtonController : Component
{
    /// <summary>What each state shows. A state that has nothing is never entered.</summary>
    public BoosterInfoIcons boostersInfoIcon = [];
    public BoosterBG boosterBG = [];
    public Image BG;
    public Text CountText;
    public SceneObject locked, active;
    public Button button;
    public Text m_UnlimitedTimerText;

    int m_Count;
    CTween.RealTimer m_RecoveryTimer;
    BButtonState state = BButtonState.Active;

    public int Count
    {
        get => m_Count;
        set => (m_Count, CountText.Content) = (value, value.ToString(CultureInfo.InvariantCulture));
    }

    public BButtonState State
    {
        get => state;
        set
        {
            // Looked up before anything is hidden, so that a refused state leaves the old icon
            // standing.
            if (value == state || !boostersInfoIcon.TryGetValue(value, out var icon))
                return;
            state = value;
            // Hides them all, so that the one shown before needn't be known.
            DisableAllBoosterButtons();
            icon.Active = true;
            // The colour is optional: a state without one keeps the colour of the state before.
            if (BG != null && boosterBG.TryGetValue(value, out var color))
                BG.Color = color;
        }
    }

    public void DisableAllBoosterButtons()
    {
        foreach (var icon in boostersInfoIcon.Values)
            icon.Active = false;
    }

    /// <summary>
    /// Does nothing without a living button, as does RemoveAllListeners, which clears the button's
    /// whole click event and so also drops listeners added elsewhere.
    /// </summary>
    public void AddListener(Action action) => button.IfAlive()?.OnClick.Add(action);
    public void RemoveAllListeners() => button.IfAlive()?.OnClick.RemoveAll();

    /// <summary>
    /// Leaves State and its icons as they are.
    /// </summary>
    public void SetBoosterActive(bool value) => (locked.Active, active.Active) = (!value, value);

    /// <summary>Takes the place of a countdown that still runs, whose end never comes.</summary>
    public void StartTimerTicks(int total_sectonds, Action onComplete)
    {
        m_RecoveryTimer?.Destroy(false);
        m_RecoveryTimer = new(total_sectonds, 1);
        // Both listeners are attached before Play, so that they are in place when the countdown
        // begins.
        m_RecoveryTimer.OnTimerTick += OnRecoveryTimerTick;
        m_RecoveryTimer.AddListenerOnComplete(onComplete).Play();
    }

    /// <summary>
    /// Rounds to whole seconds before formatting, so 59.6 is written as 60.
    /// </summary>
    public void OnRecoveryTimerTick(float remaining) => m_UnlimitedTimerText.Content = TimeHelper.FormatSecondsToHours(remaining.RoundToInt());

    protected override void OnDestroyed() => m_RecoveryTimer?.Destroy(false);
}
