using System;
using System.Linq;
using System.Numerics;
using Engine;
using Game.Ui;
using Interfaces;
using Rewards;
using RorirIzido;
using RorirIzido.Extentions;

namespace Game.Events;

public interface IWinStreakReward
{
    void SetRewards(RewardCollection rewards);
}

public interface IWinStreakProgressReward : IWinStreakReward
{
    CTween UpdateReward(RewardCollection nextReward);
    void ChangeShieldOffset(Vector2 offsetVector);
}

public interface IHasCallback
{
    void SetCallback(Action callback);
}

/// <summary>Shows what the next level will begin with.</summary>
public class WinStreakProgressShieldView : Component, IWinStreakProgressReward, ITimerListener, IView, IHasCallback
{
    const float FadeTime = 0.5f;

    public GridLayoutGroup m_RewardLayoutGroup;
    public HoursTimerUI m_Timer;
    public PopupPanel m_Popup;

    /// <summary>Of what changes with the rewards.</summary>
    public CanvasGroup m_CanvasGroup;
    public Image m_Sample;
    public Particles m_Particles;
    public Image m_shieldImage;

    /// <summary>Only there while there are rewards; may be missing.</summary>
    public Image m_FadeImage;

    /// <summary>Only there while there are none.</summary>
    public SceneObject m_Hint;
    public int m_DefaultCellSize = 80;
    public Button m_ViewButton;

    public void SetRewards(RewardCollection rewards)
    {
        foreach (var shown in m_RewardLayoutGroup.SceneObject.Children.ToArray())
            shown.DestroyNow();
        m_FadeImage.IfAlive()?.SceneObject.Active = rewards is not null;
        m_Hint.Active = rewards is null;
        if (rewards is null)
            return;

        m_RewardLayoutGroup.CellSize = new(m_DefaultCellSize);
        if (rewards.Count == 2)
            WinStreakHelper.SetDiagonalRewards(rewards, m_RewardLayoutGroup, m_Sample);
        else
            WinStreakHelper.SetRewardsInLayout(rewards, m_RewardLayoutGroup, m_Sample, setCustomLayoutOnLast: true);
    }

    public CTween UpdateReward(RewardCollection nextReward) => CTween.Queue()
        .Append(m_CanvasGroup.DoFade(0, FadeTime))
        .AppendCallback(() => SetRewards(nextReward))
        .AppendCallback(m_Particles.Play)
        .Append(m_CanvasGroup.DoFade(1, FadeTime));

    public void ChangeShieldOffset(Vector2 offsetVector) => m_shieldImage.Transform.LocalPosition += new Vector3(offsetVector, 0);

    public void Open()
    {
        if (!m_Popup.IsActive)
            m_Popup.OpenPanel();
    }

    public void Close()
    {
        if (m_Popup.IsActive)
            m_Popup.ClosePanel();
    }

    public void SetCallback(Action callback)
    {
        m_ViewButton.OnClick.RemoveAll();
        m_ViewButton.OnClick.Add(callback);
        m_ViewButton.Get<Graphic>().CatchesPointer = true;
    }

    public void Tick(float secondsLeft) => m_Timer.Tick(secondsLeft);
    public void Complete() => m_Timer.Complete();
    public string Format(float seconds, string prefixText) => m_Timer.Format(seconds, prefixText);
}

/// <summary>The shield at home.</summary>
public class WinStreakProgressShieldMetaView : WinStreakProgressShieldView;
