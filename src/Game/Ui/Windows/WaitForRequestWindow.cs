/*
 * Opens a window with a countdown in it: the timer calls Tick with the seconds left and Complete
 * at the end. Running out changes only the text and doesn't close the window, while closing the
 * window ends the timer.
 */
using System.Globalization;
using Engine;
using Game.Delivery;
using Meta.Core;
using RorirIzido;

namespace Game.Ui;

public interface ITimerListener
{
    void Tick(float secondsLeft);
    void Complete();
    string Format(float seconds, string prefixText);
}

/// <summary>Counts real seconds down while a request runs.</summary>
public class WaitForRequestWindow : DirectionWindow, ITimerListener
{
    const float TickInterval = 0.01f;

    public Text m_TimerText;
    public LocalizedString m_Prefix = new();
    public LocalizedString m_Completed = new();

    ITimer _timer;

    public void OpenForTime(float seconds, bool enableClose)
    {
        // A closing that still runs would end the new countdown.
        m_CloseOnFadeClick = enableClose;
        if (m_CloseButton != null)
            m_CloseButton.SceneObject.Active = enableClose;
        OpenWindow();

        // When the window is opened again during a countdown, the old timer would go on writing
        // into the same text.
        _timer?.Destory(false);
        _timer = new CTween.RealTimer(seconds, TickInterval);
        _timer.OnTimerTick += Tick;
        _timer.SetOnComplete(Complete);
        _timer.Play();
    }

    public virtual void Tick(float secondsLeft) => m_TimerText.Content = Format(secondsLeft, m_Prefix.ToLower());

    public virtual void Complete() => m_TimerText.Content = m_Completed;

    /// <summary>
    /// At least two digits and one decimal, with a point in every language: 7.5 after "wait" gives
    /// "wait 07.5".
    /// </summary>
    public virtual string Format(float seconds, string prefixText) => string.Format(CultureInfo.InvariantCulture, "{0} {1:00.0}", prefixText, seconds);

    protected override void OnClosed() => _timer?.Destory(false);
}
