using System;
using Engine;
using Game.App;
using GameCore;
using Meta.Hud;
using OvellPlugins.Patterns.Factory;

namespace Meta.Story;

public interface IEndGamePresenter
{
    /// <summary>Calls back when the window has closed, or can't be made.</summary>
    void Open(Action onComplete);

    void Open();
}

public class EndGamePresenter(IFactory<IEndGameView> _factory) : IEndGamePresenter
{
    IEndGameView _view;

    public void Open() => WithView(view => view.Open());

    public void Open(Action onComplete) => WithView(view => view.Open(onComplete), onComplete);

    void WithView(Action<IEndGameView> open, Action otherwise = null)
    {
        if (_view is not null)
            open(_view);
        else
            _factory.CreateAsync((view, isCreated) =>
        {
            if (!isCreated)
            {
                otherwise?.Invoke();
                return;
            }
            _view = view;
            open(view);
        });
    }
}

/// <summary>Sets up the window that says that every level has been played.</summary>
public class EndGameWizard : ModuleWizard<IEndGamePresenter, IEndGameView>
{
    /// <summary>None leaves the Play button to somebody else, such as the tower.</summary>
    public StartLevelController m_StartLevelController;

    public override void Initialize()
    {
        base.Initialize();
        InitButton();
    }

    public void InitButton()
    {
        if (m_StartLevelController != null && !LevelManager.Data.CanGetNextLevel())
            m_StartLevelController.ChangeButtonSubscription(Presenter.Open);
    }

    protected override IEndGamePresenter CreatePresenter(IFactory<IEndGameView> factory) => new EndGamePresenter(factory);
}

/// <summary>Greets the player who comes home from the last level, unless the tower goes on from there.</summary>
public class VacationSceneModuleBehaviour : BaseSceneModuleBehaviour
{
    public EndGameWizard m_EndGameModuleWizard;
    [Scene] public int m_GameSceneIndex = BaseSceneController.GAME_SCENE_INDEX;

    bool isViewed, cameFromTower;

    public override string Key => "end_of_content";

    static bool IsTowerActive => new TowerOfChampionsActiveRequirementCondition().IsValid();

    public override bool NeedViewModule() =>
        !isViewed && BaseSceneController.PreviousSceneIndex == m_GameSceneIndex && !LevelManager.Data.CanGetNextLevel() && !cameFromTower && !IsTowerActive;

    public override void ViewModuleOnGameStart()
    {
        isViewed = true;
        m_EndGameModuleWizard.Presenter.Open(PopModule);
    }

    protected override void OnCreated() => cameFromTower = IsTowerActive;

    protected override void OnInitialize() => m_EndGameModuleWizard.Initialize();
}
