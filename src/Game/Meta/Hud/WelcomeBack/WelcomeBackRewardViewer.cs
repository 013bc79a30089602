/*
 * Shows the welcome-back gift in a window and lets its reward pictures float. UpdateUI fills the
 * reward view and gives the animatable previews a tween at staggered phases, Open starts those
 * tweens and then the window, and Close stops them and closes it, with or without a flight of the
 * given rewards. A click on the button goes to the mediator, which Initialize must have set by
 * then.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Game.Delivery;
using Game.Ui;
using Meta.Hud;
using Rewards;
using RorirIzido;
using RorirIzido.Extentions;

namespace Velmora.WelcomeBack;

public interface IAnimatable
{
    void Play();
    void Stop();
    void SampleAt(float normalizedValue);
}

public class WelcomeBackRewardViewer : Component
{
    public WindowManager.Window m_Window;
    public RewardUIView _rewardUIView;
    public Text m_TitleText, m_DescirptionText, m_ContinueText;

    /// <summary>Without a connection the gift waits, and the player may have been back for days.</summary>
    public LocalizedString m_DefaultTitle, m_NoConnectionTitle;

    public LocalizedString m_DefaultDescription, m_NoConnectionDescription, m_ContinueLable, m_ReceiveRewardsLable;
    public Button m_ContinueButton;
    public FlyCurrency m_FlyCurrency;

    WelcomeBackMediator _mediator;

    public RewardUIView RewardUIView => _rewardUIView;

    IEnumerable<IAnimatable> Previews => _rewardUIView.Previews.OfType<IAnimatable>();

    public void Initialize(WelcomeBackMediator mediator) => _mediator = mediator;

    /// <summary>
    /// Clears first, then starts each preview 0.2 further on than the one before, so that they
    /// don't move in step: the first gets 0, the second 0.2, the third 0.4. Has to come before
    /// Open, because a preview has no tween to play until SampleAt has made it.
    /// </summary>
    public void UpdateUI(RewardCollection rewards)
    {
        ClearUI();
        _rewardUIView.UpdateUI(rewards);
        foreach (var (i, preview) in Previews.Index())
            preview.SampleAt(0.2f * i);
    }

    public void ClearUI() => _rewardUIView.ClearUI();

    public void SetStatus(WelcomeBackRewardPresenter.Status status)
    {
        // A status other than Default, even one added later, gets the no-connection texts.
        if (status == WelcomeBackRewardPresenter.Status.Default)
            SetupDefault();
        else
            SetupNoConnection();
    }

    public void SetupDefault() => Write(m_DefaultTitle, m_DefaultDescription, m_ReceiveRewardsLable);
    public void SetupNoConnection() => Write(m_NoConnectionTitle, m_NoConnectionDescription, m_ContinueLable);

    /// <summary>Calls back when it has closed, and its rewards have arrived; false when it can't open.</summary>
    public bool Open(Action onClosed)
    {
        foreach (var preview in Previews)
            preview.Play();
        // Drops the callback of an earlier Open, which would otherwise be called again together
        // with the new one.
        m_Window.RemoveAllListeners(WindowManager.Window.CallbackType.OnClosed);
        m_Window.AddListener(WindowManager.Window.CallbackType.OnClosed, onClosed);
        return m_Window.TryOpenWindow();
    }

    /// <param name="given">Flies from it to the HUD.</param>
    public void Close(RewardCollection given = null)
    {
        foreach (var preview in Previews)
            preview.Stop();
        if (given is null)
        {
            m_Window.TryCloseWindow();
            return;
        }
        // Zip pairs rewards and icons by position and ends with the shorter sequence, so the
        // previews must stand in the order of the rewards.
        var pictures = _rewardUIView.Previews.OfType<WelcomeBackRewardContainerView>().Select(preview => preview.m_IconImage);
        m_Window.TryCloseWindow(Gifts.Flight(m_FlyCurrency, given.Zip(pictures)));
    }

    public void Continue() => _mediator.CloseButtonClick();

    protected override void OnCreated() => m_ContinueButton.OnClick.Add(Continue);

    void Write(string title, string description, string button) =>
        (m_TitleText.Content, m_DescirptionText.Content, m_ContinueText.Content) = (title, description, button);
}

/// <summary>A reward that floats up and down.</summary>
public class WelcomeBackRewardContainerView : RewardPreviewBase, IAnimatable
{
    public Text m_CountText;
    public Image m_IconImage;
    public Rectangle m_ContainerRect;

    CTween<Vector3> _tween;

    public override void SetCountLabel(int count, string countText) => m_CountText.Content = countText;
    public override void SetRewardIcon(Sprite icon) => m_IconImage.Sprite = icon;

    /// <summary>
    /// Destroys the former tween before making a new one, or two would move the same rectangle.
    /// </summary>
    public void SampleAt(float normalizedValue)
    {
        Stop();
        _tween = m_ContainerRect.DOAnchoredMove(new(0, 10, 0), new(0, -10, 0), 1.8f).SetEase(CTweenEase.EaseInOutQuad).SetLoopType(CTweenLoop.PingPong);
        _tween.SetProgress(normalizedValue);
    }

    public void Play() => _tween?.Play();
    public void Stop() => _tween?.Destroy(false);
}
