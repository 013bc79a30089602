using System;
using DataManagement;
using Engine;
using Game.App;
using Game.Foundation;
using Game.Ui;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory;
using OvellPlugins.Patterns.Factory.Scene;
using Testing.Extentions;

namespace Meta.Rooms;

/// <summary>Knows whether the bar has a new piece to show. Its own loader gives the spark.</summary>
public class ProgressBarWizard : ModuleWizard<ProgressBarPresenter, Particles>
{
    public FurnitureShopsManager m_FurnitureShopsManager;
    public InterfaceController _interfaceController;
    public ShowHiddenUI _furnitureButtonPlace;

    /// <summary>The burst of a gift.</summary>
    public IContentLoader m_ParticleFinalLoader;

    /// <summary>The burst at the piece.</summary>
    public IContentLoader m_ParticleShowExplosion;

    FurnitureDataManager followed;
    FurnitureShopBase _currentFurnitureShopBase;
    int _lastFurnitureCount;
    bool _needShow;

    /// <summary>Begins to count the pieces of the room that has been loaded.</summary>
    public void Follow(BundleContainerInfo room)
    {
        _lastFurnitureCount = room.BoughtCount;
        followed?.OnFurnitureAdded -= OnFurnitureAdded;
        followed = Progress;
        followed.OnFurnitureAdded += OnFurnitureAdded;
    }

    public bool IsModuleNeedStartView() => _needShow;

    /// <summary>Calls back at once when no piece was added.</summary>
    public void ShowViewProgressBarAnimation(Action callback)
    {
        _needShow = false;
        Initialize();
        if (_currentFurnitureShopBase == null)
            callback?.Invoke();
        else
            Presenter.ShowAnimation(_currentFurnitureShopBase, callback);
    }

    public void ShowReward(Transform rewTransform, Action callback)
    {
        Initialize();
        Presenter.ShowRoomReward(rewTransform, callback);
    }

    // Made when it is first needed: only then is it certain which room could be loaded.
    protected override ProgressBarPresenter CreatePresenter(IFactory<Particles> factory) => new(
        _interfaceController, m_FurnitureShopsManager.RoomContainer, _furnitureButtonPlace,
        factory, new BehaviourFactory<Particles>(m_ParticleShowExplosion), new BehaviourFactory<Particles>(m_ParticleFinalLoader));

    protected override void OnDestroyed() => followed?.OnFurnitureAdded -= OnFurnitureAdded;

    void OnFurnitureAdded(IRoomInfo bundleContainerInfo, FurnitureShopBase furnitureShopBase)
    {
        var count = followed.GetCompletedTaskCount(bundleContainerInfo);
        _needShow |= count != _lastFurnitureCount;
        _lastFurnitureCount = count;
        _currentFurnitureShopBase = furnitureShopBase;
    }
}

/// <summary>Fills the bar after a purchase, and then hands out the gift that it has reached.</summary>
public class ProgressBarSceneModuleBehaviour : BaseSceneModuleBehaviour
{
    public ProgressBarWizard m_Wizard;
    public InterimRewardManager m_InterimManager;

    public override string Key => ProgressBarPresenter.ROOM_PROGRESS_KEY;

    public override bool NeedViewModule() => m_Wizard != null && m_Wizard.IsModuleNeedStartView() && !Utils.GetToggle(Utils.SkipFurnitureSparks);
    public override void ViewModuleOnGameStart() => m_Wizard.ShowViewProgressBarAnimation(() => m_InterimManager.CheckRewards(PopModule));
}

/// <summary>Lets a scripted scene fill the bar.</summary>
public class ProgressBarTutorialView : Component
{
    public ProgressBarWizard m_ProgressBarWizard;
    public IntEvent m_EndAnimationCallback = new();

    [Operation] public void StartAnimationProgress(int value) => m_ProgressBarWizard.IfAlive()?.ShowViewProgressBarAnimation(() => m_EndAnimationCallback.Raise(value));
}
