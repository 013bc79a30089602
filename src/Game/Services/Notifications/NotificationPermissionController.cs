/*
 * Runs the question about notifications from opening the window to handing control back to the
 * caller. The controller picks a model by the player's test cohort; the model decides whether to
 * ask and records the answer. Clicks go from the view through its mediator to the controller and
 * on to the model, which reports back through its own mediator and so closes the window. The
 * stored pop action marks a question as open: it is set by Open and cleared by Close.
 */
using System;
using System.Collections.Generic;
using Engine;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns;
using OvellPlugins.Patterns.Factory.Scene;

namespace Game.Services;

public interface INotificationPermissionView
{
    void Initialize(NotificationPermissionViewMediator viewMediator);

    /// <summary>False when it can't be shown.</summary>
    bool Open();

    void Close();
}

public sealed class NotificationPermissionModelMediator(NotificationPermissionController _controller)
{
    public void ResponseReceived() => _controller.Close();
}

public sealed class NotificationPermissionViewMediator(NotificationPermissionController _controller)
{
    public void Apply() => _controller.OnApply();
    public void Reject() => _controller.OnReject();
    public void MaybeLater() => _controller.OnMaybeLater();
}

/// <summary>Asks whether notifications may be sent, by the rules of the player's group, on a platform that has them.</summary>
public sealed class NotificationPermissionController : BehaviourSingleton<NotificationPermissionController>, IABTestImpl
{
    public IContentLoader m_ViewLoader;
    /// <summary>
    /// A cohort without an entry has no model, so NeedFocus is false for it and clicks do nothing.
    /// </summary>
    public Dictionary<ABCohort, NotificationPermissionModel> m_NotificationPermissionModels = [];

    BehaviourFactory<INotificationPermissionView> _factory;
    INotificationPermissionView _view;
    Action _popModuleAction;
    ABCohort aBTestCohort;

    public string ABTestKey => "notifications";
    public NotificationPermissionModel PermissionModel => m_NotificationPermissionModels.GetValueOrDefault(aBTestCohort);

    /// <summary>Null once the question is answered, so that a second click answers nothing.</summary>
    NotificationPermissionModel Asking => _popModuleAction is null ? null : PermissionModel;

    public static bool NeedFocus() => NotificationService.IsAvailable && Instance.PermissionModel.IfAlive() is { } model && model.NeedToShowNotificationRequest();

    /// <param name="popModuleAction">Called once: when the player has answered, or when the window can't be shown.</param>
    public static void OpenWindow(Action popModuleAction) => Instance.Open(popModuleAction ?? (() => { }));

    /// <summary>
    /// The chosen model gets its mediator here. Without one it can't report an answer, so this has
    /// to come before any click reaches the model.
    /// </summary>
    public void SetABTestCohort(ABCohort cohort)
    {
        aBTestCohort = cohort;
        PermissionModel.IfAlive()?.Mediator = new(this);
    }

    public void SetDefaultStatement() => SetABTestCohort(ABCohort.A1);
    public void OnApply() => Asking.IfAlive()?.ApplyNotificationPermissionRequest();
    public void OnReject() => Asking.IfAlive()?.DeclineNotificationPermissionRequest();
    public void OnMaybeLater() => Asking.IfAlive()?.MaybeLater();

    public void Close()
    {
        var pop = _popModuleAction;
        // Cleared before the window closes and the action runs, so a repeated Close finds nothing
        // to call, and an action that opens the question again keeps its new callback.
        _popModuleAction = null;
        _view?.Close();
        pop?.Invoke();
    }

    protected override void OnStarted() => ABTestPresenter.RegisterImpl(this, updateCohort: true);

    protected override void OnDestroyed()
    {
        ABTestPresenter.UnregisterImpl(this);
        // A view comes only from the factory, so the factory exists whenever there is a view to
        // release.
        if (_view is not null)
            _factory.ReleaseInstance(_view);
    }

    /// <summary>
    /// The window is created at the first call and reused later. If creation gives null, the field
    /// stays null and the next call tries again.
    /// </summary>
    void Open(Action popModuleAction)
    {
        _popModuleAction = popModuleAction;
        if (_view is not null)
            Show();
        else
            (_factory ??= new(m_ViewLoader, Transform)).CreateAsync((view, _) =>
            {
                (_view = view)?.Initialize(new(this));
                // Runs for a null view too, since Show then closes and the caller still gets its
                // callback.
                Show();
            });
    }

    void Show()
    {
        if (_view?.Open() != true)
            Close();
    }
}
