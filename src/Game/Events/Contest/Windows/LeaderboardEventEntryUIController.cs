using System;
using Engine;
using Game.Delivery;
using Game.Ui;
using Meta.Hud;
using Rewards;
using RorirIzido;
using RorirIzido.Extentions;
using static Game.Ui.WindowManager.Window;

namespace Game.Events;

/// <summary>Shows how many gems are still missing for the entry, and sends the player to get them.</summary>
public class LeaderboardEventEntryUIController : LeaderboardTimerView
{
    const float TextFadeTime = 0.15f;

    public readonly record struct Settings(StartLevelController StartLevelController, RewardCollection EntryReward);

    public Slider m_Slider;
    public Text m_SliderText;
    public Image m_TargetImage;
    public Button m_ApplyButton, m_CloseButton;
    public WindowManager.Window m_Window;
    public PopupPanel m_CharacterPanel;
    public LocalizedString m_DefaultText;
    public Text m_DescriptionText;

    /// <summary>Comes with the words for a reached entry.</summary>
    public PopupPanel m_CompletedMark;
    public Rectangle m_AmountBack;
    public Text m_RewardAmountText;

    StartLevelController _startLevelController;
    bool _initialized;

    public void Initialize(Settings settings)
    {
        if (_initialized)
            return;
        (_initialized, _startLevelController) = (true, settings.StartLevelController);
        m_ApplyButton.OnClick.Add(Apply);
        m_Window.AddListener(CallbackType.OnShow, m_CharacterPanel.OpenPanel);
        m_Window.AddListener(CallbackType.OnHide, m_CharacterPanel.ClosePanel);
        m_Slider.WholeNumbers = false;
        SetCollectingState();
        if (settings.EntryReward is not [var reward])
            return;
        (m_RewardAmountText.Content, m_AmountBack.SceneObject.Active) = (reward.GetCountLabel(), reward.Count > 0);
    }

    public void SetTargetIcon(Sprite sprite) => m_TargetImage.Sprite = sprite;

    public void SetSliderValues(int current, int max) =>
        (m_Slider.NormalizedValue, m_SliderText.Content) = (max > 0 ? (float)current / max : 1, FormattableString.Invariant($"{current}/{max}"));

    public void AnimateSliderNormalizedValue(int from, int to, int max, float duration) => CTween.Do(from, to, duration, (float points) =>
    {
        SetSliderValues((int)MathF.Round(points), max);
        if (max > 0)
            m_Slider.NormalizedValue = points / max;
    }).Of(this).SetEase(CTweenEase.EaseInOutQuad).Play();

    public void SetCollectingState()
    {
        m_DescriptionText.Content = m_DefaultText;
        m_ApplyButton.SceneObject.Active = m_CloseButton.SceneObject.Active = true;
        if (m_CompletedMark.IsActive)
            m_CompletedMark.ClosePanel();
    }

    /// <summary>All gems are there, and only have to be counted. The window closes by itself.</summary>
    public void SetCountingState()
    {
        SetCollectingState();
        m_ApplyButton.SceneObject.Active = m_CloseButton.SceneObject.Active = false;
    }

    public void SetRegistrationCompletedState(string text)
    {
        m_ApplyButton.SceneObject.Active = false;
        m_CompletedMark.OpenPanel();
        CTween.Queue(m_DescriptionText.DOFade(0, TextFadeTime), CTween.Action(() => m_DescriptionText.Content = text), m_DescriptionText.DOFade(1, TextFadeTime)).Play();
    }

    public void Open() => m_Window.OpenWindow();
    public CTween OpenTween() => CTween.Group(CTween.Action(Open), CTween.WaitWhile(() => m_Window.IsChanging));
    public void Close() => m_Window.CloseWindow();

    protected override void OnDestroyed() => m_Window.RemoveAllListeners();

    void Apply()
    {
        if (_startLevelController != null)
            _startLevelController.OpenPanel();
        else
            EngineLog.Error($"[{this}]: Reference to the {nameof(_startLevelController)} is empty!");
        Close();
    }
}
