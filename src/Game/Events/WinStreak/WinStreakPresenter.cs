using System;
using System.Collections;
using System.Collections.Generic;
using DataManagement;
using Engine;
using Game.App;
using Game.Services;
using Game.Ui;
using GameCore;
using Meta.Core;
using Meta.Hud;
using OvellPlugins;
using OvellPlugins.Patterns.Factory;
using Velmora.UI;
using static Game.Ui.WindowManager.Window;

namespace Game.Events;

/// <summary>The win streak at home: its button, its window of stages, and the shield that shows what the next level begins with.</summary>
public sealed class WinStreakPresenter(IWinstreakModel model, IWinstreakEventInfo info, IFactory<IWinstreakView> viewFactory, IFactory<IMenuButton> buttonFactory,
    IFactory<IWinStreakReward> shieldFactory, BaseSceneController sceneController, int gameSceneIndex, int gameStartSceneIndex, WinStreakSceneLoader sceneLoader,
    IStartLevelController startLevelController) : IDisposable, ISignatureItem, ITimerHolder
{
    /// <summary>Seconds in which a player who has just come in sees the room.</summary>
    const float IntroDelay = 0.5f;

    readonly List<ITimerListener> timerListeners = [];
    IWinstreakView view;
    IMenuButton button;
    IWinStreakReward shield;
    ITimer timer;
    Routine delayedIntro;
    bool isInitialized, isDisposed;

    public string Signature => "WinStreak Presenter";
    public bool CanBePreviewed => isInitialized && !isDisposed && !model.IsPreviewed();

    /// <summary>The event isn't on for this player, or not any more.</summary>
    public bool IsOver { get; private set; } = true;

    static WinStreakEventData Saved => WinstreakEventModel.Saved;

    public void Initialize()
    {
        if (isInitialized)
            return;
        if (Refusal(info) is var (reason, severity))
        {
            this.Log(reason, severity);
            // A clock that is wrong for a while ends no streak.
            if (Saved.IsOver)
                Saved.FinishEvent();
            return;
        }
        Saved.Validate(info);
        model.Save();
        CreateEvent();
    }

    /// <summary>Why the event isn't on for this player; null when it is.</summary>
    public static (string, LogSeverity)? Refusal(IWinstreakEventInfo info)
    {
        var now = TimeHelper.NetNow.ToUniversalTime();
        var levelsLeft = LevelManager.Data.GetLevelsCount() - LevelManager.Data.currentLevelId;
        if (LevelManager.LevelId < info.StartLevel)
            return ($"Current level is {LevelManager.LevelId}, start level is {info.StartLevel}", LogSeverity.Log);
        if (info.EndDate < info.StartDate)
        {
            var (start, end) = (info.StartDate.ToInvariantCulture(), info.EndDate.ToInvariantCulture());
            return ($"Event info has incorrect date! End date ({end}) is smaller that start date ({start})!", LogSeverity.Error);
        }
        if (now < info.StartDate)
            return ("Event has not started yet!", LogSeverity.Log);
        if (now >= info.EndDate)
            return ("Event has already ended!", LogSeverity.Log);
        if (!Saved.IsAvailable() && info.MinLevelCount != 0 && levelsLeft < info.MinLevelCount)
            return ($"Not enough levels to start event. Available levels count: {levelsLeft}", LogSeverity.Log);
        return null;
    }

    /// <summary>Shows the stages; the very first time it leaves for the introduction instead, and doesn't call back.</summary>
    public void Preview(Action onClose)
    {
        if (!model.GetSkinContainer(info.Skin, out var skin))
        {
            Dispose();
            onClose?.Invoke();
            return;
        }
        if (Profile.GetTrigger(skin.IntroTriggerKey))
            Saved.UpdateSkinDialogState(info.Skin, true);
        if (!Saved.StartDialogShowed(info.Skin))
        {
            Dispose();
            LoadIntro(skin.StartDialogFadeString);
            return;
        }
        Saved.SetSkinMetaPreview(info.Skin);
        model.Save();
        Open(onClose);
    }

    public void Open(Action onClose)
    {
        if (CreateView())
            view.Open(onClose);
        else
            onClose?.Invoke();
    }

    public void Open(CallbackType callbackType, Action callback)
    {
        if (CreateView())
            view.Open(callbackType, callback);
    }

    public void Dispose()
    {
        isDisposed = true;
        timer?.Destory(false);
        delayedIntro?.Stop();
    }

    public ITimer CreateTimer(double totalSecond) => this.NewCountdown(totalSecond);
    public IEnumerable<ITimerListener> GetTimers() => timerListeners;

    public void CompleteAllListeners()
    {
        this.ShowTimeOver();
        Saved.FinishEvent();
        model.Save();

        // Nothing may go on promising a bonus that the next level won't bring.
        isDisposed = IsOver = true;
        button?.SetEnable(false);
        (shield as IView)?.Close();
        LiveOpsPresenter.UpdateRemoteInfo();
    }

    void CreateEvent()
    {
        (isInitialized, IsOver) = (true, false);
        model.UpdateInfo(info);

        button = Listening(buttonFactory.Create());
        button?.OnClick += OpenStages;
        button?.SetEnable(true);

        shield = Listening(shieldFactory.Create());
        shield?.SetRewards(model.GetCurrentReward(model.CurrentStreak));
        (shield as IHasCallback)?.SetCallback(OpenStages);
        FollowStartWindow();
        startLevelController.OnChangeWindow += FollowStartWindow;

        timer = CreateTimer(info.SecondsLeft);
        timer.Play();
    }

    void FollowStartWindow()
    {
        if (shield is not IView shown)
            return;
        startLevelController.AddWindowCallback(CallbackType.OnShow, () =>
        {
            if (!isDisposed)
                shown.Open();
        });
        startLevelController.AddWindowCallback(CallbackType.OnHide, shown.Close);
    }

    void OpenStages()
    {
        if (!isDisposed)
            Open(null);
    }

    bool CreateView()
    {
        if (view is not null)
            return true;
        view = Listening(viewFactory.Create());
        view?.SetLevelPanelAction(startLevelController.OpenPanel);
        view?.SetRewards(model.CurrentStreak, model.GetRewards());
        view?.Tick(timer.TimeLeft);
        return view is not null;
    }

    T Listening<T>(T made)
    {
        if (made is ITimerListener listener)
            timerListeners.Add(listener);
        return made;
    }

    void LoadIntro(string text)
    {
        sceneLoader.SetText(text);
        delayedIntro = sceneController.StartRoutine(Leave());

        IEnumerator Leave()
        {
            if (BaseSceneController.PreviousSceneIndex != gameSceneIndex)
                yield return Wait.Seconds(IntroDelay);
            SwitchScenePresenter.Instance?.LockCurrentState(false);
            sceneController.LoadAsync(gameStartSceneIndex, sceneLoader);
        }
    }
}
