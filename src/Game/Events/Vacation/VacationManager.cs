using System;
using System.Collections.Generic;
using DataManagement;
using Engine;
using Game.Delivery;
using Meta.Core;
using Meta.Hud;
using Meta.Rooms;
using OvellPlugins.ContentManagement;
using Rewards;
using RorirIzido;
using static Game.Ui.WindowManager;

namespace Game.Events;

/// <summary>For a player who has no level left: five earlier ones to play again, a reward for all five, and then a rest.</summary>
public class VacationManager : Component
{
    public const int CompilationSize = 5, MinLevelIndex = 30;
    const int ProgressPerLevel = 100;

    public Window m_InfoWindow, m_MainWindow;
    public ContentLoader m_InfoAssetReference;
    public List<Image> m_InfoImages = [];
    public Button m_InfoButton, m_ConfirmInfoButton, m_OpenStartLevelPanel;
    public SceneObject m_CooldownTimerObject;
    public StartLevelController m_StartLevelController;
    public Text m_DescriptionText, m_TimerText, m_ProgressText, m_MainWindowButtonText;
    public Slider m_ProgressSlider;

    /// <summary>For the whole compilation, and for one of its levels.</summary>
    public RewardCollection m_RewardCollection;
    public Reward m_GameReward;

    public RoomRewardControllerPopup m_RoomRewardController;
    public LocalizedString m_VacationInfoString, m_CooldownInfoString, m_MainWindowButtonPlay, m_MainWindowButtonReceive, m_RewardText;

    readonly TimeSpan m_CooldawnValue = TimeSpan.FromHours(2);
    ITimer timer;
    Action onComplete, onInfoClosed, onInfoConfirmed;

    static VacationEventData Data => DataManager<EventDataManager>.Data.GetEvent<VacationEventData>();
    static bool IsFinished => Data.AllLevelsCompleted(CompilationSize);

    public bool VacationIsActive() => Data.VacationIsActive();

    public void Initilize()
    {
        if (!VacationIsActive())
            return;
        m_DescriptionText.Content = m_CooldownInfoString;
        Replace(m_InfoButton, () => Tell(m_VacationInfoString));
        Replace(m_ConfirmInfoButton, ConfirmInfo);
        Replace(m_OpenStartLevelPanel, IsFinished ? CompleteVacation : Play);
        Replace(m_InfoWindow, InfoClosed);
        Replace(m_MainWindow, CompleteVacation);
        m_MainWindowButtonText.Content = IsFinished ? m_MainWindowButtonReceive : m_MainWindowButtonPlay;
        var finished = Math.Max(Data.CurrentCimpilationLevelIndex, 0);
        m_ProgressSlider.NormalizedValue = (float)finished / CompilationSize;
        m_ProgressText.Content = FormattableString.Invariant($"{finished * ProgressPerLevel}/{m_GameReward.Count * CompilationSize}");
        SetupTimer(Data);
        if (m_InfoAssetReference is not null)
            StartRoutine(m_InfoAssetReference.LoadRoutine((picture, _) => m_InfoImages.ForEach(image => image.Sprite = picture as Sprite)));
    }

    /// <summary>True once for each player.</summary>
    public bool ShowInfo(Action on_confirm)
    {
        if (!VacationIsActive() || Data.GetInfoIsShown())
            return false;
        Data.SetInfoIsShown();
        DataManager<EventDataManager>.Save();
        onInfoConfirmed = on_confirm;
        Tell(m_VacationInfoString);
        return true;
    }

    /// <summary>Calls back when the player has left it again.</summary>
    public bool Open(Action onComplete)
    {
        if (!VacationIsActive())
            return false;
        if (Data.InCooldown() && !IsFinished)
        {
            onInfoClosed = onComplete;
            Tell(m_CooldownInfoString);
            return true;
        }
        this.onComplete = onComplete;
        m_MainWindow.OpenWindow();
        return true;
    }

    public bool Close()
    {
        if (VacationIsActive())
            m_MainWindow.CloseWindow();
        return VacationIsActive();
    }

    public void CompleteVacation()
    {
        EngineLog.Info("EXECUTIING COMPLETEVACATION");
        var then = onComplete;
        onComplete = null;
        if (!IsFinished)
        {
            then?.Invoke();
            return;
        }
        Pay();
        m_MainWindow.CloseWindow();
        Initilize();
        if (m_RoomRewardController.RoomRewardController.IfAlive() is not { } window)
        {
            then?.Invoke();
            return;
        }
        window.SetGifts(m_RewardCollection, m_RewardText);
        window.SetOnCloseCallback(then);
        window.OpenWindow();
    }

    public void SetupTimer(VacationEventData v_event)
    {
        timer?.Destory(false);
        var seconds = (float)v_event.CooldownLeft.TotalSeconds;
        if (seconds > 0)
            ActivateButtonCooldownState(seconds);
        else
            ActivateButtonPlayState();
    }

    public void ActivateButtonCooldownState(float time)
    {
        m_CooldownTimerObject.Active = true;
        timer = new CTween.RealTimer(time, 1);
        timer.OnTimerTick += CooldownTimerTick;
        timer.SetOnComplete(CooldownTimerComplete);
        timer.Play();
    }

    public void ActivateButtonPlayState() => m_CooldownTimerObject.Active = false;
    public void CooldownTimerTick(float remaining) => m_TimerText.Content = TimeHelper.FormateSeconds(Math.Max(remaining, 0));
    public void CooldownTimerComplete() => ActivateButtonPlayState();

    protected override void OnDisabled() => StopAllRoutines();
    protected override void OnDestroyed() => timer?.Destory(false);

    void Pay()
    {
        var why = new CurrencyEarnArgs { Scene = "Meta", ReachType = "event", ReachValue = "vacation", Reason = "event_complete", AAB = "0" };
        Gifts.Give(m_RewardCollection, why, () =>
        {
            Data.SetCooldownTime(m_CooldawnValue);
            Data.ClearCompilation();
            Wallet.GetCurrency<Currency.VacationCoin>().SetCount(0);
        });
    }

    void Play()
    {
        m_InfoWindow.CloseWindow();
        if (!Data.InCooldown())
            m_StartLevelController.OpenPanel();
    }

    void Tell(string words)
    {
        m_DescriptionText.Content = words;
        m_InfoWindow.OpenWindow();
    }

    void ConfirmInfo()
    {
        var then = onInfoConfirmed;
        onInfoConfirmed = null;
        m_InfoWindow.CloseWindow();
        then?.Invoke();
    }

    void InfoClosed()
    {
        var then = onInfoClosed;
        onInfoClosed = null;
        then?.Invoke();
    }

    static void Replace(Button button, Action onClick)
    {
        button.OnClick.RemoveAll();
        button.OnClick.Add(onClick);
    }

    static void Replace(Window window, Action onClose)
    {
        window.RemoveListener(Window.CallbackType.OnClose, onClose);
        window.AddListener(Window.CallbackType.OnClose, onClose);
    }
}
