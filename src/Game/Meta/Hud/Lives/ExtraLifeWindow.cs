using System;
using System.Globalization;
using Engine;
using Game.Delivery;
using Game.Ui;
using RorirIzido;

namespace Meta.Hud;

/// <summary>Tells how it stands with the lives, and with none left, what the player can do.</summary>
public class ExtraLifeWindow : DirectionWindow
{
    public Text m_Title;
    public Button m_Button, m_RewardButton;
    public Text m_ButtonStatus, m_RewardLivesText;

    /// <summary>The price of a refill, and the lives that it brings.</summary>
    public SceneObject m_ButtonIcon;

    public Text m_ButtonInfoCount, m_ButtonHeartCount;
    public Text m_Count;
    public SceneObject m_UnlimitedIcon;
    public SceneObject m_LiveTimeObj, m_LiveUnlimitedTimeObj, m_DescriptionObj;
    public Text m_LiveTime, m_LiveUnlimitedTime, m_Description;
    public LocalizedString m_Full, m_OutLives, m_Unlimited;
    public LocalizedString m_FullTitle, m_RestoringTitle, m_OutLivesTitle, m_UnlimitedTitle;
    public LocalizedString m_PlayBtn, m_RestoreBtn;

    CTween m_RecoveryTimer;

    /// <summary>Whether lives are to be had for an advert.</summary>
    public bool RewardEnabled { get; set; }

    public void SetPriceInfo(string price) => m_ButtonInfoCount.Content = price;

    public void SetRewardCountText(int lives) => m_RewardLivesText.Content = Plus(lives);

    public void InitRewardButton(bool isShown) => m_RewardButton.SceneObject.Active = isShown;

    public void Init()
    {
        var lives = Lives.Balance;
        var isUnlimited = lives.GetUnlimitedRemainingDuration(out var unlimited);
        var left = isUnlimited ? unlimited : Lives.Recover();
        m_RecoveryTimer?.Destroy(false);
        // A life that has just come may have closed the window.
        if (!WindowManager.ContainsWindow(this))
            return;

        var (title, description) = isUnlimited ? (m_UnlimitedTitle, m_Unlimited)
            : Lives.AreOut ? (m_OutLivesTitle, m_OutLives)
            : left is null ? (m_FullTitle, m_Full)
            : (m_RestoringTitle, null);
        m_Title.Content = title;
        m_Description.Content = description;
        m_DescriptionObj.Active = description is not null;
        m_Count.Content = isUnlimited ? "" : lives.Count.ToString(CultureInfo.InvariantCulture);
        m_UnlimitedIcon.Active = m_LiveUnlimitedTimeObj.Active = isUnlimited;
        m_LiveTimeObj.Active = !isUnlimited && left is not null;
        m_ButtonStatus.Content = Lives.AreOut ? m_RestoreBtn : m_PlayBtn;
        m_ButtonHeartCount.Content = Plus(lives.MaxLiveCount);
        m_Button.IsWeighty = m_ButtonIcon.Active = m_ButtonInfoCount.SceneObject.Active = m_ButtonHeartCount.SceneObject.Parent.Active = Lives.AreOut;
        InitRewardButton(Lives.AreOut && RewardEnabled);
        if (left is not null)
            m_RecoveryTimer = Lives.CountDown(time => m_LiveTime.Content = m_LiveUnlimitedTime.Content = time, Init);
    }

    protected override void OnOpen() => Init();

    protected override void OnClose() => m_RecoveryTimer?.Destroy(false);

    static string Plus(int count) => FormattableString.Invariant($"+{count}");
}
