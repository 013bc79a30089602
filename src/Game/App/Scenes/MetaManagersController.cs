/*
 * Runs the home scene through an inner ManagersController, to which manager and module calls are
 * forwarded, and adds a choice of module order. Initialize has to come first: it indexes the
 * modules by key, registers the order manager with LiveOpsPresenter and connects the furniture
 * managers. UpdateModulesOrder stores an order, and ActivateManagers turns its keys into modules
 * through that index. OnDestroyed withdraws the registration.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Game.Delivery;
using Game.Services;
using Game.Ui;
using GameCore;
using MatchAudio;
using Meta.Rooms;

namespace Game.App;

/// <summary>The home's managers and modules. Its modules take their turns in an order that depends on where the player comes from.</summary>
public sealed class MetaManagersController : Component, IManagersController
{
    public ManagersController _managersController;
    public SceneEvent m_OnRoomCreated = new();

    /// <summary>
    /// Filled once by Initialize. A module without a key, or with one already taken, is logged and
    /// left out, so ActivateManagers cannot find it.
    /// </summary>
    readonly Dictionary<string, BaseSceneModuleBehaviour> _allModules = [];
    ModulesOrderManager _moduleOrderManager;
    ModulesOrderInfo _moduleOrderInfo = ModulesOrderInfo.BuiltIn;

    public Game.Ui.InterfaceController InterfaceController => _managersController.InterfaceController;
    public IEnumerable<MetaManager> Managers => _managersController.Managers;
    public IEnumerable<BaseSceneModuleBehaviour> Modules => _managersController.Modules;
    public bool IsEmpty => _managersController.IsEmpty;

    public void SubscribeOnSceneOpen(SceneControllerCallback callback) => _managersController.SubscribeOnSceneOpen(callback);
    public void SetTargetModule(ISceneModule value) => _managersController.SetTargetModule(value);
    public bool PushManager(MetaManager manager) => _managersController.PushManager(manager);
    public void PopManager() => _managersController.PopManager();
    public void RemoveManager(MetaManager manager) => _managersController.RemoveManager(manager);
    public void PopModule() => _managersController.PopModule();

    public void Initialize()
    {
        // The order manager doubles as the mark that this has run. A second pass would report
        // every keyed module as a duplicate and register another order manager.
        if (_moduleOrderManager != null)
            return;
        foreach (var module in Modules)
            if (string.IsNullOrEmpty(module.Key) || !_allModules.TryAdd(module.Key, module))
                EngineLog.Error($"{module} needs a key of its own to stand in the home scene");
        _moduleOrderManager = new(new ModulesOrderMediator(this));
        LiveOpsPresenter.RegisterImpl(_moduleOrderManager, true);
        _managersController.Initialize();

        var shops = _managersController.GetManager<FurnitureShopsManager>();
        var designs = _managersController.GetManager<FurnitureCustomizationManager>();
        // The two managers refer to each other, and a scene may lack either, so the shops can be
        // given null for the designs.
        shops?.InjectDependencies(_managersController.GetManager<DialogManager>(), designs, AnalyticsManager.All);
        designs?.InjectDependencies(shops);

        var downloads = AssetBundleManager.Instance.DownloadQueue;
        if (LiveOpsPresenter.Model.InfoIsOutdated)
        {
            downloads.Enqueue(new LiveOpsUpdateOperation(LiveOpsPresenter.Model));
            downloads.Run();
        }
        downloads.Enqueue(new NetTimeUpdateOperation());
        SceneMusic.Play(MusicType.MetaFon);
    }

    public void InitiateStartOfTheGame()
    {
        _managersController.InitiateStartOfTheGame();
        LevelManager.TryUpdateLevels();
        m_OnRoomCreated.Raise();
    }

    public void InitiateEndOfTheGame()
    {
        // A repeated call ends here, so the interface is hidden once.
        if (_managersController.GameIsEnded)
            return;
        _managersController.InitiateEndOfTheGame();
        if (InterfaceController != null)
            InterfaceController.HideAll();
    }

    /// <summary>
    /// Changes nothing at once; the next ActivateManagers reads it.
    /// </summary>
    public void UpdateModulesOrder(ModulesOrderInfo info) => _moduleOrderInfo = info;

    public void ActivateManagers()
    {
        // An order made for the scene the player comes from wins. Without such a table, or without
        // an entry for that scene, the default order is used; an unknown previous scene is looked
        // up as the empty name.
        var keys = _moduleOrderInfo.SceneSpecificOrder?.GetValueOrDefault(BaseSceneController.PreviousSceneName ?? "") ?? _moduleOrderInfo.DefaultOrder;
        // A key that no module holds becomes null and keeps its place in the sequence.
        _managersController.ActivateManagers(keys.Select(key => _allModules.GetValueOrDefault(key ?? "")));
    }

    [Operation]
    public void ForcePopManagers()
    {
        PopManager();
        ActivateManagers();
    }

    [Operation] public void RemoveSomeManager(MetaManager manager) => RemoveManager(manager);

    protected override void OnDestroyed()
    {
        // Null if Initialize was never reached, and then there is no registration to withdraw.
        if (_moduleOrderManager != null)
            LiveOpsPresenter.UnregisterImpl(_moduleOrderManager);
    }
}
