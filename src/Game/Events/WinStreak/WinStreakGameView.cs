using System.Numerics;
using Engine;
using Game.Ui;
using Rewards;
using RorirIzido;
using RorirIzido.Extentions;

namespace Game.Events;

public interface IWinStreakGameView : IWinStreakReward
{
    Sequence Open();

    /// <summary>Makes way for the board.</summary>
    Sequence ShowRewards();
}

/// <summary>Presents the bonus before it lands on the board.</summary>
public class WinStreakGameView : DirectionPopup, IWinStreakGameView
{
    static readonly Vector2 Bend = new(200, -200);

    /// <summary>Carries the rewards from the corner to the middle.</summary>
    public Rectangle m_FlyParent;
    public CanvasGroup m_RewardCanvasGroup;
    public GridLayoutGroup m_RewardLayoutGroup;
    public Image m_Sample;
    public float m_OpenAnimationTime = 0.6f, m_DelayTime = 0.5f;

    public override void Initialize()
    {
        base.Initialize();
        m_FlyParent.AnchoredPosition = Rectangle.Size / 2;
    }

    public void SetRewards(RewardCollection rewards) => WinStreakHelper.SetRewardsInBigLayout(rewards, m_RewardLayoutGroup, m_Sample, setCustomLayoutOnLast: true);

    public Sequence Open() => new Sequence().AppendCallback(OpenPanel).AppendInterval(InTime + m_OpenAnimationTime).AppendInterval(m_DelayTime);
    public Sequence ShowRewards() => new Sequence().AppendCallback(ClosePanel);

    protected override void OnOpened() => CTween.Group(
        CTween.DoBezier(m_FlyParent.AnchoredPosition, Bend, Vector2.Zero, m_OpenAnimationTime, place => m_FlyParent.AnchoredPosition = place)
            .SetEase(CTweenEase.EaseInOutSine),
        m_RewardCanvasGroup.DoFade(1, m_OpenAnimationTime / 3)).Play();
}

/// <summary>The picture of what a player who gives up would lose.</summary>
public class WinstreakLoseWarningObject : Component
{
    public GridLayoutGroup m_Grid;
    public Image m_Sample;
    public bool m_SetCustomLayout;

    public void CreateRewards(RewardCollection rewards) => WinStreakHelper.SetRewardsInLayout(rewards, m_Grid, m_Sample, m_SetCustomLayout);
}
