/*
 * Offers a movie operations on the diamond run window: opening, closing, scrolling, collecting a
 * stage's free reward and saving. Calls to the window go through the presenter or its living view,
 * and are skipped where there is none. CollectFreeReward doesn't save by itself, so SaveProgress
 * should come after it in the movie.
 */
using System.Linq;
using DataManagement;
using Engine;
using Game.Shop;
using GameCore;
using Rewards;
using RorirIzido;

namespace Meta.Story;

/// <summary>Lets a movie work the window of the pass. Without a pass, all but saving does nothing.</summary>
public class DiamondRunTutorialManager : Component
{
    public DiamondRunManager m_Manager;

    IDiamondRunPresenter Presenter => m_Manager.IfAlive()?.presenter;
    DiamondRunView View => Presenter?.View is { IsDestroyed: false } view ? view : null;

    [Operation] public void OpenWindow() => Presenter?.TryOpen(null, updateScroll: false);
    [Operation] public void CloseWindow() => Presenter?.Close();
    [Operation] public void OpenUnlockWindow() => Presenter?.UnlockView.IfAlive()?.TryOpen(null);

    /// <param name="position">Along the track, from 0 to 1.</param>
    [Operation] public void SetScroll(float position) => View.IfAlive()?.SetScrollPosition(position);

    /// <summary>
    /// SetScroll looks the view up at each step, so a window that is destroyed on the way is simply
    /// skipped.
    /// </summary>
    [Operation] public void ScrollToStart(float time) => CTween.DoValueInvert(time, SetScroll).SetEase(CTweenEase.EaseInOutCubic).Play();

    /// <summary>Gives a stage's reward once, however often the movie is begun.</summary>
    [Operation]
    public void CollectFreeReward(int number)
    {
        var pass = DataManager<PurchasingDataManager>.Data.DiamondRunData;
        // A number outside the list finds no stage and ends here too.
        if (View == null || pass.m_CurrentEvent?.rewards.ElementAtOrDefault(number) is not { } stage)
            return;
        if (pass.IsRewardCollected(DiamondRunData.RewardType.Free, number))
            return;
        // An entry that can't be deserialized is passed over, yet the stage as a whole still
        // counts as collected below.
        foreach (var (key, count) in stage.free_reward)
            if (new SerializableReward(key, count).TryDeserialize(out var reward))
                reward.EarnTheReward(new() { Scene = World.ActiveScene.Name, ReachType = "free_reward", ReachValue = "diamond_run" });
        pass.RegisterCollectReward(DiamondRunData.RewardType.Free, number);
        View.UpdateInterface();
    }

    [Operation]
    public void SaveProgress()
    {
        // The reward and the mark that it was collected lie in different stores; saved apart, one
        // could survive without the other.
        DataBase.SaveTogether(() =>
        {
            DataManager<Repository>.Save();
            DataManager<CurrencyDataManager>.Save();
            DataManager<PurchasingDataManager>.Save();
        });
        BoosterShopController.UpdateInfoDelegate?.Invoke();
    }
}
