/*
 * Scales a panel between 0 and 1 to open and close it, and, separately, earns the rewards of a
 * collection on demand. Opening starts a timer that ends in the same Close that a click calls, and
 * closing stops it. Both directions pass the CanChange guard, so a call made while the panel is
 * still scaling is dropped, not queued.
 */
using System.Collections;
using Engine;

namespace Rewards;

/// <summary>A bubble that tells a reward: a click opens it, and another, or a few seconds, closes it.</summary>
public class OpenRewardUI : Component, IClickable
{
    const float TWEEN_TIME = 0.2f;
    const float OpenTime = 3;

    public bool isOpen;
    public Transform m_RewardPanel;

    Routine _delayCloseCoroutine;

    bool CanChange => m_RewardPanel != null && !World.Tweens.AnyOf(m_RewardPanel);

    public void OnPointerClick(PointerEvent pointer)
    {
        if (isOpen)
            Close();
        else
            Open();
    }

    [Operation]
    public void Open()
    {
        if (isOpen || !CanChange)
            return;
        m_RewardPanel.ScaleTo(1, TWEEN_TIME).Eased(Ease.OutBack).InRealTime();
        // Set as the scaling starts, not when it ends, so it tells where the panel is heading.
        isOpen = true;
        _delayCloseCoroutine = StartRoutine(CloseLater());
    }

    [Operation]
    public void Close()
    {
        if (!isOpen || !CanChange)
            return;
        m_RewardPanel.ScaleTo(0, TWEEN_TIME).Eased(Ease.InBack).InRealTime();
        isOpen = false;
        // Otherwise the old timer could close a bubble that was opened again soon after.
        _delayCloseCoroutine?.Stop();
    }

    protected override void OnDisabled() => _delayCloseCoroutine?.Stop();

    IEnumerator CloseLater()
    {
        yield return Wait.RealSeconds(OpenTime);
        Close();
    }
}

/// <summary>Gives fixed rewards when content tells it to. It saves nothing.</summary>
public class RewardAdder : Component
{
    public RewardCollection m_RewardCollection;

    [Operation]
    public void EarnReward()
    {
        foreach (var reward in m_RewardCollection)
            reward.EarnTheReward(default);
    }
}
