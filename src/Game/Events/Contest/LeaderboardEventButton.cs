using System;
using System.Globalization;
using Engine;
using Game.Foundation;
using Game.Ui;
using RorirIzido;
using RorirIzido.Extentions;

namespace Game.Events;

/// <summary>A view of the contest that shows the time which is left.</summary>
public abstract class LeaderboardTimerView : Component, ITimerListener
{
    public Text m_TimerText;
    public ITimeViewHandler m_TimerViewHandler = new VelmTimeViewHandler();

    /// <summary>Says that the time is left to enter the contest. Only what is shown before that has it.</summary>
    public SceneObject m_EnterWithin;

    public virtual void Tick(float secondsLeft) => m_TimerText.Content = Format(secondsLeft, null);
    public void Complete() { }
    public string Format(float seconds, string prefixText) => (string.IsNullOrEmpty(prefixText) ? "" : prefixText + " ") + m_TimerViewHandler.Handle(seconds);
    public virtual void SetCompletedText(string text) => m_TimerText.Content = text;
}

/// <summary>The contest in the HUD: the player's place, the gem that counts, and the points that the last level brought.</summary>
public class LeaderboardEventButton : LeaderboardTimerView
{
    public Button m_LeaderboardButton;
    public ClipPlayer m_ScoreAnimation;
    public Image m_ButtonIcon, m_TargetIcon;
    public TextEvent m_OnScoreChanged = new();
    public int m_TestCount = 193;

    CTween showing;

    public event Action OnClick;

    public void SetTargetIcon(Sprite icon) => m_TargetIcon.Sprite = icon;
    public void SetButtonIcon(Sprite icon) => m_ButtonIcon.Sprite = icon;

    public void Activate(bool active)
    {
        if (m_LeaderboardButton != null)
            SceneObject.Active = active;
    }

    public void ShowAddedScore(int count, float delay, Action onComplete = null)
    {
        showing = ShowAddedScoreTween(count, onComplete).SetDelay(delay);
        showing.Play();
    }

    public CTween ShowAddedScoreTween(int count, Action onComplete = null) => AddedScore.Show(count, m_OnScoreChanged, m_ScoreAnimation, onComplete);

    [Operation] public void TestShowScore() => ShowAddedScore(m_TestCount, 0);

    protected override void OnStarted() => m_LeaderboardButton.OnClick.Add(() => OnClick?.Invoke());
    protected override void OnDestroyed() => showing?.Destroy(false);
}

/// <summary>The same as an element of a strip, for a HUD that has no column of events.</summary>
public class LeaderboardInterfacePart : InterfaceElement
{
    public Button m_LeaderboardButton;
    public ClipPlayer m_ScoreAnimation;
    public Image m_TargetIcon;
    public Text m_ScoreText;

    public event Action OnClick;

    public override void Initialize()
    {
        base.Initialize();
        m_LeaderboardButton.OnClick.Add(() => OnClick?.Invoke());
    }

    public void SetTargetIcon(Sprite icon) => m_TargetIcon.Sprite = icon;
    public void Activate(bool active) => m_LeaderboardButton.IfAlive()?.SceneObject.Active = active;

    public void ShowAddedScore(int count, Action onComplete = null)
    {
        m_ScoreText.Content = count.ToString(CultureInfo.InvariantCulture);
        m_ScoreAnimation.DOClip().SetDelay(0.2f).AppendCallback(onComplete).Play();
    }
}
