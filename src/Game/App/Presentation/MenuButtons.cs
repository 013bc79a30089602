/*
 * Builds menu buttons out of parts held in fields, so that a presenter can deal with one object.
 * The base class forwards clicks and enabling to an inner button, and the subclasses forward
 * timer, score or string calls to further parts. The parts have to be assigned before the first
 * call or subscription.
 */
using System;
using Engine;
using Game.Ui;
using Meta.Hud;
using Velmora.UI;

namespace Game.App;

public interface IScoreInfo
{
    void ShowScore(int count, Action onComplete);
}

public interface IDataListener
{
    void ReceiveData(object data);
}

public interface IDataListener<T> : IDataListener
{
    void ReceiveData(T data);
}

/// <summary>Lets a presenter take a button and what it shows as one thing.</summary>
public abstract class ForwardingMenuButton : Component, IMenuButton
{
    public IMenuButton m_Button;

    /// <summary>
    /// Handlers go straight to the inner button's event, so one must be removed while the field
    /// still holds the button it was added to.
    /// </summary>
    public event Action OnClick
    {
        add => m_Button.OnClick += value;
        remove => m_Button.OnClick -= value;
    }

    public bool IsEnabled => m_Button.IsEnabled;

    public void SetEnable(bool enabled) => m_Button.SetEnable(enabled);
}

public class DefaultMenuTimerButton : ForwardingMenuButton, ITimerListener
{
    public ITimerListener m_Timer;

    public void Tick(float secondsLeft) => m_Timer.Tick(secondsLeft);
    public void Complete() => m_Timer.Complete();
    public string Format(float seconds, string prefixText) => m_Timer.Format(seconds, prefixText);
}

public sealed class DefaultButtonTimerAndScore : DefaultMenuTimerButton, IScoreInfo
{
    public ScoreShowButton m_ScoreShowButton;

    public void ShowScore(int count, Action onComplete) => m_ScoreShowButton.ShowScore(count, onComplete);
}

public sealed class DefaultMenuStringListenerButton : ForwardingMenuButton, IDataListener<string>
{
    public IDataListener<string> m_StringListener;

    public void ReceiveData(string data) => m_StringListener.ReceiveData(data);
    /// <summary>
    /// An argument typed as object picks the untyped overload, even when it holds a string.
    /// </summary>
    public void ReceiveData(object data) => m_StringListener.ReceiveData(data);
}
