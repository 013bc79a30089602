using System.Collections;
using Engine;
using Game.App;
using Game.Events;

namespace Velmora.TowerOfChampions.Presenter;

/// <summary>Shows the tower to a player who comes from one of its floors, and when a round has begun or ended.</summary>
public class TowerOfChampionsModuleBehavior : BaseSceneModuleBehaviour
{
    public TowerOfChampionsWizard m_TowerOfChampionsWizard;
    public int m_GameSceneIndex = BaseSceneController.GAME_SCENE_INDEX;

    bool isViewed;

    public override string Key => TowerOfChampionsPresenter.TOWER_OF_CHAMPIONS_KEY;

    ITowerOfChampionsPresenter Presenter => m_TowerOfChampionsWizard.Presenter;
    bool IsFirstView => m_TowerOfChampionsWizard.m_Model.Data.IsFirstView;

    public override bool NeedViewModule() => Presenter is { IsPreviewed: true } or ITowerOfChampionsTestingPresenter { IsTestStart: true }
        || Presenter?.NeedView() == true && !isViewed && (BaseSceneController.PreviousSceneIndex == m_GameSceneIndex || IsFirstView);

    public override void ViewModuleOnGameStart()
    {
        isViewed = true;
        Presenter.Open(() =>
        {
            PopModule();
            isViewed = false;
        });
    }

    protected override void OnStarted() => StartRoutine(KeepCover());

    /// <summary>From a floor the player comes straight to the tower, without a glimpse of the room.</summary>
    IEnumerator KeepCover()
    {
        yield return Wait.Until(() => Presenter is not null);
        if (!NeedViewModule() || Presenter.IsPreviewed || IsFirstView || SwitchScenePresenter.Instance is not { } cover)
            yield break;
        cover.LockCurrentState(true);
        yield return Wait.While(() => BaseSceneController.IsChangingScene);

        // Another module may have taken the first turn, and must not take it behind the cover.
        cover.LockCurrentState(false);
        if (cover.IsActive)
            cover.Deactivate().Play();
    }
}
