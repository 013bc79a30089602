using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Game.Ui;
using Meta.Hud;
using Rewards;

namespace Velmora.WhatsNew;

public interface IWhatsNewView
{
    void SetupEventData(IWhatsNewInfoHandler handler);

    /// <summary>Calls back when the gift has arrived; false when it can't open.</summary>
    bool Open(Action closeCallback);
}

/// <summary>A letter with the news and their gift. Its button is the only way out, so nothing answers the pointer once that is gone.</summary>
public class WhatsNewView : Component, IWhatsNewView
{
    public WindowManager.Window m_Window;
    public Button m_ButtonClaim;
    public Text m_WhatsNewText;
    public SimpleRewardPreview m_RewardSample;
    public Rectangle m_RewardRoot;
    public CanvasGroup m_EnvelopeCanvas, m_ViewLetter;
    public FlyCurrency m_FlyCurrency;

    readonly List<(Reward Reward, SimpleRewardPreview View)> _rewards = [];
    IWhatsNewInfoHandler _infoHandler;

    public void SetupEventData(IWhatsNewInfoHandler handler) => _infoHandler = handler;

    public bool Open(Action closeCallback)
    {
        Letters.Seal(m_EnvelopeCanvas, m_ViewLetter);
        m_WhatsNewText.Content = Letters.TextOf(_infoHandler.WhatsNewInfo.NewVersionNewsText);
        SetReward();
        m_Window.CloseOnFadeClick = false;
        m_Window.AddListener(WindowManager.Window.CallbackType.OnOpened, OpenEffects);
        m_Window.AddListener(WindowManager.Window.CallbackType.OnClosed, closeCallback);
        return m_Window.TryOpenWindow();
    }

    [Operation]
    public void ButtonClaimHandler()
    {
        if (!m_Window.IsActive)
            return;
        _infoHandler.ClaimNewVersionReward();
        m_Window.TryCloseWindow(Gifts.Flight(m_FlyCurrency, _rewards.Select(gift => (gift.Reward, gift.View.m_IconImage))));
    }

    // Until it is out of the envelope, nobody has seen the button.
    void OpenEffects() => Letters.Unseal(m_EnvelopeCanvas, m_ViewLetter).AddListenerOnComplete(m_ButtonClaim.BeginAnew).Play();

    void SetReward()
    {
        foreach (var reward in Gifts.Of(_infoHandler.WhatsNewInfo.NewVersionRewards).Deserialize())
        {
            var view = m_RewardSample.SceneObject.Clone(m_RewardRoot.SceneObject).Get<SimpleRewardPreview>();
            view.UpdateUI(reward);
            _rewards.Add((reward, view));
        }
    }
}
