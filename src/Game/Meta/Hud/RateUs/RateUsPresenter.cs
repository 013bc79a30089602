/*
 * Runs one rating request from opening to answer. Open creates the view at first use, prepares it
 * and shows it; the view's events then lead to OnApply or OnDecline, which register the answer,
 * log it and close. Derived classes change the conversation through AfterInitialize and these two
 * methods.
 */
using System;
using System.Collections.Generic;
using Engine;
using Game.Services;
using Meta.Hud;
using OvellPlugins.Patterns.Factory;

namespace Velmora.RateUs;

public interface IRateUsDialogPanel
{
    event Action OnApply, OnDecline;

    void Initialize();

    /// <summary>False when it can't.</summary>
    bool Open();

    void Close();
}

public interface IRateUsPresenter
{
    IRateUsLogic Logic { get; }

    /// <summary>Calls back once, also when nothing can be shown.</summary>
    void Open(Action onClose);

    void Destroy();
}

/// <summary>Asks for a rating with one question.</summary>
public class RateUsPresenter(IFactory<IRateUsDialogPanel> _viewFactory, IRateUsLogic logic, IAnalyticsAdapter analytics) : IRateUsPresenter
{
    Action _onClose;

    public IRateUsLogic Logic => logic;

    protected IAnalyticsAdapter Analytics => analytics;
    protected IRateUsDialogPanel View { get; private set; }

    public void Open(Action onClose)
    {
        _onClose = onClose;
        // The view is kept for later openings, so the handlers are attached only on creation;
        // attaching them at each opening would register one answer several times.
        if (View is null)
        {
            View = _viewFactory.Create();
            View?.OnApply += OnApply;
            View?.OnDecline += OnDecline;
        }
        View?.Initialize();
        AfterInitialize();
        // A missing view or a refused opening also ends in CloseView, so the caller isn't left
        // waiting.
        if (View?.Open() != true)
            CloseView();
    }

    public void CloseView()
    {
        View?.Close();
        // The field is emptied before the call, so a second CloseView calls nobody, and a callback
        // that opens a new request doesn't lose the new callback.
        var waiting = _onClose;
        _onClose = null;
        waiting?.Invoke();
    }

    public void Destroy()
    {
        if (Alive.Is(View))
            _viewFactory.ReleaseInstance(View);
    }

    protected virtual void AfterInitialize() { }

    protected virtual void OnApply()
    {
        Addresses.Open(Contacts.Current.StorePage);
        Logic.RegisterApply();
        Finish(true);
    }

    protected virtual void OnDecline()
    {
        Logic.RegisterDecline();
        Finish(false);
    }

    void Finish(bool status)
    {
        Analytics.LogEvent(new("rate_use", new Dictionary<string, object>
        {
            ["current level: "] = Profile.GameLevel, ["time : "] = TimeHelper.Now, ["status: "] = status,
        }));
        CloseView();
    }
}
