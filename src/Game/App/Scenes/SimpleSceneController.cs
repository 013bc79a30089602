/*
 * Brings a scene to life over several frames: first the managers controller, then the managers,
 * the modules and the interface. Initialization starts in OnStarted and reports its end through
 * HasStarted. Modules get their first turn in PreviousSceneIsDestroyed, which Initialization
 * itself calls when no scene change is under way. From then on, each closed manager or module and
 * each regained connection leads through GoOn to another ActivateManagers.
 */
using System;
using System.Collections;
using Engine;
using Game.Services;

namespace Game.App;

/// <summary>Sets a scene's managers, modules and HUD up, one kind in each frame, and passes their wishes on to their controller.</summary>
public abstract class SimpleSceneController<T> : BaseSceneController, IMetaManagerObserver, ISceneModuleObserver where T : Component, IManagersController
{
    public T m_ManagersController;

    bool _hasStarted;
    /// <summary>
    /// Set once the previous scene is gone. Until then GoOn does nothing.
    /// </summary>
    bool _isHandedOver;

    protected override bool HasStarted => _hasStarted;

    public T GetManagersController() => m_ManagersController;

    public virtual bool PushManager(MetaManager manager) => m_ManagersController.PushManager(manager);
    public virtual void RemoveManager(MetaManager metaManager) => m_ManagersController.RemoveManager(metaManager);

    /// <summary>
    /// Closing a manager frees the turn, so the modules are asked again at once.
    /// </summary>
    public virtual void PopManager()
    {
        m_ManagersController.PopManager();
        GoOn();
    }

    public virtual void PopModule()
    {
        m_ManagersController.PopModule();
        GoOn();
    }

    public virtual void ChangeScene(int sceneIndex) => LoadAsync(sceneIndex);

    protected override void OnStarted()
    {
        m_ManagersController.SubscribeOnSceneOpen(LoadAsync);
        WebManager.ConnectionObserver += OnConnectionStatementChanged;
        StartRoutine(Initialization());
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // The observer list outlives the scene and would otherwise go on calling a destroyed
        // controller.
        WebManager.ConnectionObserver -= OnConnectionStatementChanged;
        foreach (var manager in m_ManagersController.Managers)
            manager.Detach(this);
        foreach (var module in m_ManagersController.Modules)
            module.Detach(this);
    }

    protected override void OnBeginNextSceneLoading() => m_ManagersController.InitiateEndOfTheGame();

    protected override void PreviousSceneIsDestroyed(int index, BaseSceneLoader loader)
    {
        // Set before the managers start, so that a manager closed during the start already passes
        // the turn on.
        _isHandedOver = true;
        m_ManagersController.InitiateStartOfTheGame();
        m_ManagersController.ActivateManagers();
    }

    IEnumerator Initialization()
    {
        // Read before the first yield, because a scene change may end or begin during the frames
        // that follow.
        var isAwaited = IsChangingScene;
        // The controller goes first, so that what it hands to its managers is in place when their
        // own Initialize runs.
        Prepare(m_ManagersController, m_ManagersController.Initialize);
        yield return null;
        foreach (var manager in m_ManagersController.Managers)
        {
            // Attached first, so that a request made during Initialize already has an observer.
            manager.Attach(this);
            Prepare(manager, manager.Initialize);
        }
        yield return null;
        foreach (var module in m_ManagersController.Modules)
        {
            module.Attach(this);
            Prepare(module, module.Initialize);
        }
        yield return null;
        if (m_ManagersController.InterfaceController is { IsDestroyed: false } hud)
            Prepare(hud, hud.Initilize);
        _hasStarted = true;

        // A scene that was entered directly has nobody to hand it over.
        if (isAwaited)
            yield break;
        yield return Wait.Until(ThisSceneManagersIsReady);
        // If a change has begun during the wait, this scene is being left and gets no start. The
        // index -1 and the null loader say that there was no previous scene.
        if (!IsChangingScene)
            PreviousSceneIsDestroyed(-1, null);
    }

    /// <summary>One feature that fails must not leave the player before the cover for ever.</summary>
    static void Prepare(Component feature, Action initialize) => Guard.Run($"{feature}", initialize);

    /// <summary>Modules get no turn behind the cover.</summary>
    void GoOn()
    {
        if (_isHandedOver && m_ManagersController != null)
            m_ManagersController.ActivateManagers();
    }

    void OnConnectionStatementChanged(NetworkReachability reachability)
    {
        if (reachability == NetworkReachability.NotReachable)
            return;
        // Modules are asked again only if the time became known; a failed update leaves things as
        // they are.
        TimeHelper.UpdateNetTime((_, isKnown) =>
        {
            if (isKnown)
                GoOn();
        });
    }
}
