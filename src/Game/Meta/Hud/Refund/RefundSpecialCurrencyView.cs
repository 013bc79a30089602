/*
 * Takes the refund window from opening to claim. SetupEventData has to come before Open, because
 * this component and the animation manager both get the rewards from its handler. The claim button
 * pays and then closes the window with the flight to the HUD, and the closing calls the opener
 * back.
 */
using System;
using Engine;
using Game.Ui;

namespace Velmora.RefundSpecialCurrency;

public interface IRefundSpecialCurrencyView
{
    void SetupEventData(IRefundSpecialCurrencyInfoHandler handler);

    /// <summary>Calls back when the rewards were claimed and have arrived; false when it can't open.</summary>
    bool Open(Action callback);
}

public class RefundSpecialCurrencyView : Component, IRefundSpecialCurrencyView
{
    public WindowManager.Window m_Window;
    public RefundAnimationManager m_AnimationManager;

    /// <summary>Gets an empty place for each reward, and lays them out.</summary>
    public Rectangle m_RewardRoot;

    IRefundSpecialCurrencyInfoHandler _infoHandler;

    public void SetupEventData(IRefundSpecialCurrencyInfoHandler handler)
    {
        _infoHandler = handler;
        m_AnimationManager.SetInfo(handler);
    }

    public bool Open(Action callback)
    {
        // A refused opening returns before anything is changed, and the callback is dropped.
        if (!m_Window.TryOpenWindow())
            return false;
        // Earlier callbacks go first, so a closing doesn't call those of a former opening.
        m_Window.RemoveAllListeners(WindowManager.Window.CallbackType.OnClosed);
        m_Window.AddListener(WindowManager.Window.CallbackType.OnClosed, callback);
        // The places have to exist before the animation sends the rewards to them by index.
        foreach (var reward in _infoHandler.GetRefundRewards())
            m_RewardRoot.SceneObject.AddChild(reward.Key, new Rectangle(130, 130));
        m_AnimationManager.StartAnimation();
        return true;
    }

    [Operation]
    public void ButtonClaimHandler()
    {
        // A click on a window that isn't active must not claim.
        if (!m_Window.IsActive)
            return;
        _infoHandler.ClaimRefundSpecialCurrencyReward();
        m_Window.TryCloseWindow(m_AnimationManager.ClaimAnimation());
    }
}
