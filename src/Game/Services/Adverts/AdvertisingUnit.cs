using System;
using System.Collections;
using Engine;

namespace Game.Services;

/// <summary>One kind of advert: loads the next after each, tries again ever later when that fails, and keeps the game silent meanwhile.</summary>
public abstract class AdvertisingUnit(string unitKey, Component runner)
{
    bool isEnabled = true;
    int retryAttempt;
    Routine retry;

    /// <summary>The game's volume while an advert is shown.</summary>
    float? savedVolume;

    public bool IsShowing => savedVolume is not null;

    static IAdverts Sdk => AdController.Sdk;

    public virtual void RequestAd()
    {
        Sdk.Happened += Hear;
        Load();
    }

    public virtual void DisposeAd() => Sdk.Happened -= Hear;
    public virtual bool IsEnabled() => isEnabled;
    public virtual void SetEnabled(bool value) => isEnabled = value;
    public virtual bool AdAvailable() => !IsShowing && Sdk.IsReady(unitKey);

    protected abstract void Handle(AdvertEvent what, AdvertInfo info);

    protected static void Log(string message) => EngineLog.Info($"BUILD LOG: {message}");

    protected virtual void Load()
    {
        retry?.Stop();
        Sdk.Load(unitKey);
    }

    protected void Show(string name)
    {
        savedVolume = runner.World.Mixer.Volume;
        if (Sdk.HasOwnSound)
        {
            Log($"Turn off volume on {name}");
            runner.World.Mixer.Volume = 0;
        }
        Sdk.Show(unitKey);
    }

    protected void RestoreVolume()
    {
        if (savedVolume is { } volume)
            runner.World.Mixer.Volume = volume;
        savedVolume = null;
    }

    void Hear(AdvertEvent what, AdvertInfo info)
    {
        if (info.UnitId != unitKey)
            return;
        if (what == AdvertEvent.Loaded)
            retryAttempt = 0;
        else if (what == AdvertEvent.LoadFailed)
            retry = runner.StartRoutine(LoadAfter(1 << Math.Min(6, ++retryAttempt), info.ErrorCode));
        Handle(what, info);
    }

    IEnumerator LoadAfter(int seconds, string code)
    {
        EngineLog.Info($"Load failed: {code}\nRetrying in {seconds}s...");
        yield return Wait.Seconds(seconds);
        Load();
    }
}

public sealed class InterstitialUnitImpl(string unitKey, Component runner) : AdvertisingUnit(unitKey, runner)
{
    Action completed;

    /// <summary>One is about to be shown.</summary>
    public event Action OnShowCallback;

    /// <param name="callback">Hears that it is over, shown or not; without one ready, not before the next is.</param>
    /// <param name="skip">Only calls back.</param>
    public void ShowAd(Action callback, bool skip)
    {
        if (skip)
            callback?.Invoke();
        else
            ShowOnDevice(callback);
    }

    protected override void Load()
    {
        if (IsEnabled())
            base.Load();
    }

    protected override void Handle(AdvertEvent what, AdvertInfo info)
    {
        switch (what)
        {
            case AdvertEvent.Loaded:
                Log("Interstitial Ad ready");
                break;
            case AdvertEvent.LoadFailed:
                Log($"Interstitial failed to load with error code: {info.ErrorCode}");
                break;
            case AdvertEvent.DisplayFailed:
                End($"Interstitial failed to display with error code: {info.ErrorCode}");
                break;
            case AdvertEvent.Hidden:
                End("Interstitial dismissed");
                break;
        }
    }

    void ShowOnDevice(Action callback)
    {
        completed = callback ?? completed;
        if (!AdAvailable())
            return;
        OnShowCallback?.Invoke();
        Show("ShowInterstitial");
    }

    void End(string how)
    {
        Log(how);
        RestoreVolume();
        Load();
        var callback = completed;
        completed = null;
        callback?.Invoke();
    }
}

public sealed class RewardUnitImpl(string unitKey, Component runner) : AdvertisingUnit(unitKey, runner)
{
    Action<bool> completed;

    /// <summary>One was watched to its end.</summary>
    public event Action<AdvertInfo> OnShowCallback;

    public event Action<AdvertInfo> OnAdRevenuePaid;

    /// <param name="callback">Hears of the reward, once. An advert that fails or is closed early says nothing.</param>
    /// <param name="skip">Only calls back.</param>
    public void ShowAd(Action<bool> callback, bool skip)
    {
        if (skip)
            callback?.Invoke(true);
        else
            ShowOnDevice(callback);
    }

    protected override void Handle(AdvertEvent what, AdvertInfo info)
    {
        var error = $"with error code: {info.ErrorCode}\nMessage: {info.ErrorMessage}";
        switch (what)
        {
            case AdvertEvent.Loaded:
                Log("Rewarded ad loaded");
                break;
            case AdvertEvent.LoadFailed:
                Log($"Rewarded ad failed to load {error}");
                break;
            case AdvertEvent.Displayed:
                Log("Rewarded ad displayed");
                break;
            case AdvertEvent.Clicked:
                Log("Rewarded ad clicked");
                break;
            case AdvertEvent.DisplayFailed:
                End($"Rewarded ad failed to display {error}");
                break;
            case AdvertEvent.Hidden:
                End("Rewarded ad dismissed");
                break;
            case AdvertEvent.RevenuePaid:
                OnAdRevenuePaid?.Invoke(info);
                break;
            case AdvertEvent.Rewarded:
                Reward(info);
                break;
        }
    }

    void ShowOnDevice(Action<bool> callback)
    {
        if (IsShowing)
            return;
        completed = callback ?? completed;
        if (AdAvailable())
            Show("ShowRewarded");
    }

    void Reward(AdvertInfo info)
    {
        End("Rewarded Video Ad Rewarded Event ");
        var callback = completed;
        completed = null;
        callback?.Invoke(true);
        OnShowCallback?.Invoke(info);
    }

    void End(string how)
    {
        Log(how);
        RestoreVolume();
        Load();
    }
}
