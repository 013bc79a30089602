using System;
using System.Linq;
using System.Numerics;
using Engine;
using Game.Delivery;
using Game.Ui;
using Interfaces;
using Rewards;
using static Game.Ui.WindowManager.Window;

namespace Game.Events;

public interface IWinstreakView : ITimerListener
{
    /// <summary>What the Play button does before the window closes.</summary>
    void SetLevelPanelAction(Action action);
    void Open(Action onClose);
    void Open(CallbackType callbackType, Action callback);
    void Close();

    /// <param name="current">The player's streak.</param>
    /// <param name="rewards">For each stage, from a streak of 1 on.</param>
    void SetRewards(int current, RewardCollection[] rewards);
}

/// <summary>Lists what each stage of the streak brings, and which are reached.</summary>
public class WinstreakMetaView : Component, IWinstreakView
{
    public DirectionWindow m_Window;
    public HoursTimerUI m_Timer;

    /// <summary>Invites the player, for as long as there is time.</summary>
    public Text m_RulesText;

    /// <summary>Each stage as it looks when it is reached, and while it lies ahead.</summary>
    public WinStreakRewardObject[] m_OpenRewards = [], m_ClosedRewards = [];
    public Button m_OpenButton;

    Action onClose, onPlay;

    public void SetLevelPanelAction(Action action) => onPlay = action;

    public void Open(Action onClose)
    {
        this.onClose = onClose ?? this.onClose;
        m_Window.TryOpenWindow();
    }

    public void Open(CallbackType callbackType, Action callback)
    {
        m_Window.AddListener(callbackType, callback);
        m_Window.TryOpenWindow();
    }

    public void Close() => m_Window.TryCloseWindow();

    /// <summary>Stages that the settings don't have are not shown.</summary>
    public virtual void SetRewards(int current, RewardCollection[] rewards)
    {
        foreach (var (i, (open, closed)) in m_OpenRewards.Zip(m_ClosedRewards).Index())
        {
            open.Activate(rewards.ElementAtOrDefault(i), isActive: i < rewards.Length && i < current, current: i == current - 1);
            closed.Activate(rewards.ElementAtOrDefault(i), isActive: i < rewards.Length && i >= current, current: false);
        }
    }

    public void Tick(float secondsLeft) => m_Timer.Tick(secondsLeft);

    public void Complete()
    {
        m_Timer.Complete();
        m_RulesText.IfAlive()?.Translate(Texts.UiRooms.Card.Over);
    }

    public string Format(float seconds, string prefixText) => m_Timer.Format(seconds, prefixText);

    protected override void OnCreated()
    {
        m_Window.AddListener(CallbackType.OnClose, () =>
        {
            var waiting = onClose;
            onClose = null;
            waiting?.Invoke();
        });
        m_OpenButton.OnClick.Add(() =>
        {
            onPlay?.Invoke();
            Close();
        });
    }
}

/// <summary>The rewards of one stage.</summary>
public class WinStreakRewardObject : Component
{
    public GridLayoutGroup m_Grid;
    public Image m_Sample;

    public virtual void Activate(RewardCollection rewards, bool isActive, bool current)
    {
        SceneObject.Active = isActive;
        if (rewards is not null)
            WinStreakHelper.SetRewardsInLayout(rewards, m_Grid, m_Sample, setCustomLayoutOnLast: true);
    }
}

/// <summary>The stages as stations along a path.</summary>
public class ClimbWinstreakMetaView : WinstreakMetaView
{
    public ClimbWinStreakRewardObject[] m_Rewards = [];
    public Sprite m_ActiveRewardSprite;

    public override void SetRewards(int current, RewardCollection[] rewards)
    {
        foreach (var (i, stage) in m_Rewards.Index())
        {
            if (i == current - 1)
                stage.SetImage(m_ActiveRewardSprite);
            stage.Activate(rewards.ElementAtOrDefault(i), isActive: i < rewards.Length, current: i == current - 1);
        }
    }
}

public class ClimbWinStreakRewardObject : WinStreakRewardObject
{
    /// <summary>What the rewards lie on, and the station's mark on the path.</summary>
    public Image m_RewardImage, m_PointImage;
    public Color m_ActiveColor = Color.White;
    public Vector2 m_ActivePointSize;

    /// <summary>By so much a station with more than two rewards rises, to make room for them.</summary>
    public float m_YOffset;

    public void SetImage(Sprite sprite) => m_RewardImage.Sprite = sprite;

    public override void Activate(RewardCollection rewards, bool isActive, bool current)
    {
        base.Activate(rewards, isActive, current);
        if (rewards?.Count > 2)
        {
            m_RewardImage.SetNativeSize();
            Transform.LocalPosition += m_YOffset * Vector3.UnitY;
        }
        if (current)
            (m_PointImage.Color, m_PointImage.Rectangle.Size) = (m_ActiveColor, m_ActivePointSize);
    }
}
