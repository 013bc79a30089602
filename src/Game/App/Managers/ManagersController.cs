using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Game.Ui;

namespace Game.App;

public interface IManagersController
{
    InterfaceController InterfaceController { get; }
    IEnumerable<MetaManager> Managers { get; }
    IEnumerable<BaseSceneModuleBehaviour> Modules { get; }

    /// <summary>No manager has the focus and no module is shown.</summary>
    bool IsEmpty { get; }

    void SubscribeOnSceneOpen(SceneControllerCallback callback);
    void InitiateStartOfTheGame();
    void InitiateEndOfTheGame();
    void SetTargetModule(ISceneModule value);
    void Initialize();

    /// <summary>Shows the next module that has something to show; when there is none, gives the scene to the player.</summary>
    void ActivateManagers();

    bool PushManager(MetaManager manager);
    void PopManager();
    void RemoveManager(MetaManager manager);
    void PopModule();
}

/// <summary>Decides who has a scene's screen: one manager, one module, or the player with the whole HUD.</summary>
public class ManagersController : Component, IManagersController
{
    /// <summary>A module that ends at once may have further steps. One that never stops asking can show nothing, and is passed over.</summary>
    const int MostTurnsAtOnce = 4;

    public MetaManager[] m_Managers = [];
    public List<BaseSceneModuleBehaviour> m_ModuleBehaviours = [];
    public InterfaceController m_InterfaceController;
    public SceneEvent m_OnManagersActivated = new();
    public SceneEvent m_OnManagersDeactivated = new();

    MetaManager _targetManager;
    ISceneModule _targetModule;
    SceneControllerCallback OnOpenScene;
    bool _isAskingModules;

    public bool GameIsStarted { get; private set; }
    public bool GameIsEnded { get; private set; }

    /// <summary>A manager is taking the focus.</summary>
    public bool IsBusy { get; private set; }

    public bool IsEmpty => _targetManager == null && !Alive.Is(_targetModule);
    public InterfaceController InterfaceController => m_InterfaceController;
    public IEnumerable<MetaManager> Managers => m_Managers.Where(Alive.Is);
    public IEnumerable<BaseSceneModuleBehaviour> Modules => m_ModuleBehaviours.Where(Alive.Is);

    /// <summary>Of just that class.</summary>
    public T GetManager<T>() where T : MetaManager => (T)Managers.FirstOrDefault(manager => manager.GetType() == typeof(T));

    public virtual void Initialize() { }

    public void SubscribeOnSceneOpen(SceneControllerCallback callback) => OnOpenScene = callback;

    public void InitiateStartOfTheGame()
    {
        if (GameIsStarted)
            return;
        GameIsStarted = true;
        StartTheGame();
    }

    public void InitiateEndOfTheGame()
    {
        if (GameIsEnded)
            return;
        GameIsEnded = true;
        EndTheGame();
    }

    protected virtual void StartTheGame() { }
    protected virtual void EndTheGame() { }

    protected void OpenScene(int sceneIndex) => OnOpenScene?.Invoke(sceneIndex, null);

    // ---- the focus

    /// <summary>The manager takes the place of the one that has the focus, which doesn't get it back.</summary>
    public bool PushManager(MetaManager manager)
    {
        if (IsBusy || manager == null)
            return false;
        if (manager == _targetManager)
        {
            EngineLog.Warning($"[Managers Controller]: Can't push [{manager}]! It's already added.");
            return false;
        }
        IsBusy = true;
        if (_targetManager != null)
            Unfocus();
        else
            DeactivateManagers();

        _targetManager = manager;
        manager.OnFocused += OnManagerFocused;
        manager.Focus();
        if (m_InterfaceController == null)
            return true;
        if (manager.GetInterfaceKeys() is { Length: > 0 } keys)
            m_InterfaceController.SetActiveInterfaces(keys);
        else
            m_InterfaceController.SetActiveInterfaces(manager.GetInterfaces() ?? []);
        return true;
    }

    public void PopManager()
    {
        // One that is being destroyed still has the focus to give back.
        if (ReferenceEquals(_targetManager, null))
            return;
        if (Globals.SendBuildLogs)
            EngineLog.Info($"BUILD LOG: pop top manager {_targetManager}");
        OnManagerFocused(_targetManager);
        Unfocus();
    }

    public void RemoveManager(MetaManager manager)
    {
        if (ReferenceEquals(manager, _targetManager))
            PopManager();
    }

    void Unfocus()
    {
        var manager = _targetManager;
        _targetManager = null;
        manager.Unfocus();
    }

    void OnManagerFocused(MetaManager manager)
    {
        manager.OnFocused -= OnManagerFocused;
        IsBusy = false;
    }

    void DeactivateManagers()
    {
        foreach (var manager in Managers)
            manager.Deactivate();
        m_OnManagersDeactivated.Raise();
    }

    // ---- the modules

    /// <summary>Gives a module the turn. While a manager has the focus, showing it is left to the caller.</summary>
    public void SetTargetModule(ISceneModule module)
    {
        if (Alive.Is(_targetModule))
        {
            EngineLog.Error($"[Managers Controller]: {this} already has a target module!");
            return;
        }
        var wasEmpty = IsEmpty;
        _targetModule = module;
        if (!wasEmpty)
            return;
        // Else the room goes on answering, and the module talks over what the player opens there.
        DeactivateManagers();
        // One that fails must not keep the player from the scene.
        if (!Guard.Run($"{module}", module.ViewModuleOnGameStart) && _targetModule == module)
            module.PopModule();
    }

    public void PopModule() => _targetModule = null;

    public void ActivateManagers() => ActivateManagers(Modules);

    /// <summary>Asks the modules in that order.</summary>
    public void ActivateManagers(IEnumerable<BaseSceneModuleBehaviour> order)
    {
        // A module that ends inside its own call leads here again; the loop that called it goes on instead.
        if (_isAskingModules)
            return;
        _isAskingModules = true;
        var turns = new Dictionary<ISceneModule, int>();
        bool WantsTurn(BaseSceneModuleBehaviour module) =>
            module != null && turns.GetValueOrDefault(module) < MostTurnsAtOnce && Guard.Ask($"{module}", module.NeedViewModule, otherwise: false);
        while (IsFree && order.FirstOrDefault(WantsTurn) is { } module)
        {
            turns[module] = turns.GetValueOrDefault(module) + 1;
            SetTargetModule(module);
        }
        _isAskingModules = false;
        if (!IsFree)
            return;

        foreach (var module in Modules)
            module.Activate();
        foreach (var manager in Managers)
            manager.Activate();
        StartRoutine(ShowHud());
        InvokeOnManagersActivated();
    }

    // Whoever takes the screen in this same frame finds the HUD as it is, and nothing flashes.
    IEnumerator ShowHud()
    {
        yield return Wait.EndOfFrame;
        if (m_InterfaceController != null && IsFree)
            m_InterfaceController.DefaultStatement();
    }

    public void InvokeOnManagersActivated() => m_OnManagersActivated.Raise();

    bool IsFree => IsEmpty && !GameIsEnded;
}

public sealed class FirstViewManagersController : ManagersController;
