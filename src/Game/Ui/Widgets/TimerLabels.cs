/*
 * Turns the seconds left into text and raises it through an event, to which content binds a label.
 * Tick goes through Format, which subclasses override to write the time differently, while
 * Complete raises its own text without it. One listener is a plain stored object with an
 * exchangeable time handler; the others are components that format through TimeHelper.
 */
using System;
using Engine;
using Game.Delivery;
using Game.Foundation;
using Game.Ui;

namespace Interfaces;

/// <summary>Writes a countdown as its handler likes it.</summary>
[Stored]
public class DefaultTimerListener : ITimerListener
{
    /// <summary>
    /// Must not be null, as Format calls it unchecked.
    /// </summary>
    public ITimeViewHandler m_TimeViewHandler = new VelmTimeViewHandler();
    public bool m_ShowPrefixText;
    public LocalizedString m_PrefixText = new();
    public LocalizedString m_CompletedText = new();
    public TextEvent m_OnTextChanged = new();

    /// <summary>
    /// The prefix is read and put in capitals on each tick, and passed along even when Format
    /// leaves it out.
    /// </summary>
    public void Tick(float secondsLeft) => m_OnTextChanged?.Raise(Format(secondsLeft, m_PrefixText.ToUpper()));

    public virtual void Complete() => m_OnTextChanged?.Raise(m_CompletedText.ToUpper());

    public virtual string Format(float seconds, string prefixText) => (m_ShowPrefixText ? prefixText + ": " : "") + m_TimeViewHandler.Handle(seconds);
}

/// <summary>Writes a countdown in days and hours, hours and minutes, or minutes and seconds.</summary>
public class DefaultTimerUI : Component, ITimerListener
{
    public bool m_ShowPrefixText;
    public LocalizedString m_PrefixText = new();
    public LocalizedString m_ComplText = new();
    public TextEvent m_OnTextChanged = new();

    public void Tick(float secondsLeft) => m_OnTextChanged?.Raise(Format(secondsLeft, m_PrefixText.ToUpper()));

    public virtual void Complete() => m_OnTextChanged?.Raise(m_ComplText.ToUpper());

    public virtual string Format(float seconds, string prefixText) => Prefixed(prefixText, TimeHelper.FormateSeconds(seconds));

    /// <summary>
    /// Shared with overrides of Format, so that they choose only how the time is written: "ENDS"
    /// and "05:00" give "ENDS: 05:00", or just "05:00" with the prefix off.
    /// </summary>
    protected string Prefixed(string prefixText, string time) => m_ShowPrefixText ? $"{prefixText}: {time}" : time;
}

/// <summary>Counts in hours, up to two days.</summary>
public class HoursTimerUI : DefaultTimerUI, IDisposable
{
    public override string Format(float seconds, string prefixText) => Prefixed(prefixText, TimeHelper.FormatSecondsToHours(seconds));

    /// <summary>
    /// Destroys the whole object, with its other components.
    /// </summary>
    public void Dispose() => SceneObject.Destroy();
}
