using System;
using System.Globalization;
using Engine;
using Game.Ui;

namespace Meta.Hud;

/// <summary>Lets the points that were won appear on an event's button.</summary>
public class ScoreShowButton : Component
{
    public Text m_ScoreText;
    public Image m_TargetIcon;
    public ShowHiddenUI m_ShowHiddenUI;

    public void ShowScore(int count, Action onComplete)
    {
        m_ScoreText.Content = count.ToString(CultureInfo.InvariantCulture);
        m_ShowHiddenUI.ShowTween().AddListenerOnComplete(onComplete).Play();
    }
}
