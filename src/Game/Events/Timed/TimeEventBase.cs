using System;
using System.Collections.Generic;
using Engine;
using Game.App;
using Game.Ui;
using Meta.Core;

namespace Game.Events;

public delegate void InitializationCompletedCallback(bool result);

/// <summary>Something whose set-up waits for an answer.</summary>
public interface IAsyncInitializable
{
    bool InitStarted { get; }
    bool InitCompleted { get; }

    event InitializationCompletedCallback OnInitializationCompleted;

    void Initialize();
}

/// <summary>An event that ends at a date, in the scene that shows it.</summary>
public abstract class TimeEventBase : Component, IAsyncInitializable, ITimerHolder, IVersionDependent
{
    public ISceneModule Module { get; set; }
    public bool InitStarted { get; protected set; }
    public bool InitCompleted { get; protected set; }

    public event InitializationCompletedCallback OnInitializationCompleted;

    public ITimer Timer { get; private set; }

    public abstract Version TargetVersion { get; }
    public Version AppVersion => Globals.AppVersion;
    public bool ValidateVersion() => TargetVersion <= AppVersion;

    public abstract void Initialize();

    /// <summary>The lowest takes the screen first.</summary>
    public abstract int Priority();

    public abstract bool NeedFocus();

    /// <summary>Calls back once, also when there is nothing to show.</summary>
    public abstract void Focus(Action onComplete);

    public abstract void UpdateEventParameters();
    public abstract IEnumerable<ITimerListener> GetTimers();
    public abstract void Activate();

    public void SetModule(ISceneModule module) => Module = module;

    public virtual ITimer CreateTimer(double totalSecond) => this.NewCountdown(totalSecond);

    public virtual void CompleteAllListeners()
    {
        this.ShowTimeOver();
        OnTimerComplete();
    }

    public void EmulateTimerCompleted() => Timer?.Destory(true);

    protected abstract void OnTimerComplete();

    protected void InvokeInitializationCompleted(bool result) => OnInitializationCompleted?.Invoke(result);

    /// <summary>Takes the place of the countdown that runs.</summary>
    protected void RestartTimer(double seconds)
    {
        Timer?.Destory(false);
        Timer = CreateTimer(seconds);
        Timer?.Play();
    }

    protected override void OnDestroyed() => Timer?.Destory(false);
}
