/*
 * Toggles that hold an on or off state, show it by clips and settle with a group which of them may
 * be on. A change goes through Set, which first agrees the state with the group, then shows it and
 * lastly tells the listeners. The group answers by calling Set(false) on the others, and a toggle
 * whose value would not change returns at once, which ends the exchange. Subclasses supply how a
 * clip is played and on what.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Interfaces;

public enum ToggleTransition { None = 0, Fade = 1 }

public class ToggleEvent : SceneEvent<bool>;

/// <summary>A toggle whose two states are shown by clips, and that may be one of a group of which one is on.</summary>
public abstract class GroupedToggle<TGroup> : Selectable, IClickable, ISubmittable where TGroup : ToggleGroupOf<TGroup>
{
    public Clip m_ActivateAnimation;

    /// <summary>Turns off with the same clip, backwards.</summary>
    public bool m_UseRewindedActivationAsDeactivation;
    public Clip m_DeactivateAnimation;

    /// <summary>Without it no clip plays.</summary>
    public Graphic graphic;
    public TGroup m_Group;
    public ToggleEvent onValueChanged = new();
    public bool m_IsOn;

    /// <summary>Whether a click may turn it off.</summary>
    public bool m_AllowTurnOff;

    public bool isOn { get => m_IsOn; set => Set(value); }

    public TGroup group
    {
        get => m_Group;
        set
        {
            SetToggleGroup(value, true);
            PlayEffect(true);
        }
    }

    /// <summary>The clip that leads to the present state.</summary>
    protected Clip Clip => m_IsOn || m_UseRewindedActivationAsDeactivation ? m_ActivateAnimation : m_DeactivateAnimation;

    /// <summary>What the clips play on.</summary>
    protected abstract SceneObject Animated { get; }

    /// <summary>
    /// Leaving out the callback silences this toggle only; others that the group turns off still
    /// raise theirs.
    /// </summary>
    public void Set(bool value, bool sendCallback = true, bool instant = false)
    {
        if (m_IsOn == value)
            return;
        m_IsOn = value;
        // An inactive toggle is not registered, and the group would throw for it. The second case
        // is the last lit toggle being turned off where that is not allowed: it goes back on, and
        // listeners hear true.
        if (m_Group != null && IsActive && (m_IsOn || !m_Group.AnyTogglesOn() && !m_Group.allowSwitchOff))
        {
            m_IsOn = true;
            m_Group.NotifyToggleOn(this);
        }
        PlayEffect(instant);
        if (sendCallback)
            onValueChanged.Raise(m_IsOn);
    }

    /// <summary>
    /// Passing false for setMemberValue keeps the remembered group, so that a disabled toggle can
    /// leave it and join again when enabled.
    /// </summary>
    public void SetToggleGroup(TGroup newGroup, bool setMemberValue)
    {
        var former = m_Group;
        former?.UnregisterToggle(this);
        if (setMemberValue)
            m_Group = newGroup;
        if (newGroup == null || !IsActive)
            return;

        // Must come before the notice below, which throws for a toggle that is not registered.
        newGroup.RegisterToggle(this);
        if (newGroup != former && m_IsOn)
            newGroup.NotifyToggleOn(this);
    }

    public void OnPointerClick(PointerEvent pointer) => OnSubmit(pointer);

    public void OnSubmit(PointerEvent keys)
    {
        // Off turns on; on turns off only if allowed. Otherwise Set gets true again and does
        // nothing.
        if (IsUsable)
            Set(!(m_IsOn && m_AllowTurnOff));
    }

    /// <summary>
    /// Runs after m_IsOn has changed, so Clip is already the one to play.
    /// </summary>
    protected abstract void PlayClip();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        SetToggleGroup(m_Group, false);
    }

    protected override void OnDisabled()
    {
        SetToggleGroup(null, false);
        base.OnDisabled();
    }

    /// <summary>
    /// A state set beforehand has not gone through Set, so its pose is applied here without
    /// playing.
    /// </summary>
    protected override void OnStarted() => PlayEffect(true);

    void PlayEffect(bool instant)
    {
        if (graphic == null)
            return;
        // A clip's end shows its state, except when off is the activation clip rewound: then it is
        // time 0.
        if (instant)
            Clip.Pose(Animated, m_IsOn || !m_UseRewindedActivationAsDeactivation ? Clip.Length : 0);
        else
            PlayClip();
    }
}

/// <summary>Keeps one of its toggles on.</summary>
public abstract class ToggleGroupOf<TGroup> : Component where TGroup : ToggleGroupOf<TGroup>
{
    public bool m_AllowSwitchOff;

    /// <summary>
    /// Toggles join on enabling and leave on disabling, so a disabled one does not count as on.
    /// </summary>
    readonly List<GroupedToggle<TGroup>> m_Toggles = [];

    public bool allowSwitchOff { get => m_AllowSwitchOff; set => m_AllowSwitchOff = value; }

    public void RegisterToggle(GroupedToggle<TGroup> toggle)
    {
        if (!m_Toggles.Contains(toggle))
            m_Toggles.Add(toggle);
    }

    public void UnregisterToggle(GroupedToggle<TGroup> toggle) => m_Toggles.Remove(toggle);

    /// <exception cref="ArgumentException">The toggle is none of the group's.</exception>
    public void NotifyToggleOn(GroupedToggle<TGroup> toggle)
    {
        if (!m_Toggles.Contains(toggle))
            throw new ArgumentException($"Toggle {toggle} is not part of ToggleGroup {this}");
        // Works on a copy, because listeners may enable or disable toggles and so change the list.
        // The notifying toggle is already on, so the others are not forced back on.
        foreach (var other in m_Toggles.Where(other => other != toggle).ToList())
            other.Set(false);
    }

    public bool AnyTogglesOn() => m_Toggles.Exists(toggle => toggle.isOn);

    public IEnumerable<GroupedToggle<TGroup>> ActiveToggles() => m_Toggles.Where(toggle => toggle.isOn);

    public void SetAllTogglesOff()
    {
        var allowed = m_AllowSwitchOff;
        // Without this the last toggle still on would turn itself on again in Set.
        m_AllowSwitchOff = true;
        foreach (var toggle in m_Toggles.ToList())
            toggle.Set(false);
        m_AllowSwitchOff = allowed;
    }
}
