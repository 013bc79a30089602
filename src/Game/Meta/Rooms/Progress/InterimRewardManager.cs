using System;
using System.Linq;
using DataManagement;
using Engine;
using Rewards;

namespace Meta.Rooms;

/// <summary>
/// Gifts on the way through a room. A gift is noted as due with the purchase that reaches it, and the note goes with the payment:
/// wherever the game ends, it is neither lost nor given twice.
/// </summary>
public class InterimRewardManager : Component
{
    public ProgressBarInterfacePanel topProgressBar;
    public FurnitureManagementSceneModule _furnitureManagementSceneModule;

    FurnitureDataManager followed;
    BundleContainerInfo _currentBundleContainerInfo;

    public ProgressBarInterfacePanel ProgressBar => topProgressBar;
    public bool IsInterimRewardsEnable => Profile.InterimRewardsEnable;

    /// <summary>Gives what was still due when the game ended.</summary>
    public void Initialize(BundleContainerInfo room)
    {
        _currentBundleContainerInfo = room;
        followed?.OnFurnitureAdded -= OnFurnitureAdded;
        followed = Progress;
        followed.OnFurnitureAdded += OnFurnitureAdded;
        PayDueReward();
    }

    /// <summary>Null when the bar has no such marker.</summary>
    public Transform GetRewardTransform(int furnitureLvl) => topProgressBar.GetSliderReward(furnitureLvl)?.rewardItem.IfAlive()?.Transform;

    /// <summary>Shows the gift that the last purchase has reached, if there is one. Calls back in any case.</summary>
    public void CheckRewards(Action callback)
    {
        if (DueStage() is { } stage)
            _furnitureManagementSceneModule.SetRewards(stage, callback);
        else
            callback?.Invoke();
    }

    /// <summary>Does nothing when none is due.</summary>
    public void PayDueReward()
    {
        if (!Profile.NeedGiveRewards)
            return;
        var rewards = DueStage()?.Rewards;
        DataBase.SaveTogether(() =>
        {
            Profile.NeedGiveRewards = false;
            Profile.RewardLvl = 0;
            Profile.RewardRoomId = null;
            DataManager<Repository>.Save();
            _furnitureManagementSceneModule.GiveRewards(rewards, RewardReason.ROOM_INTERIM_REWARDS, null);
        });
    }

    protected override void OnDestroyed() => followed?.OnFurnitureAdded -= OnFurnitureAdded;

    void OnFurnitureAdded(IRoomInfo room, FurnitureShopBase piece)
    {
        if (IsDestroyed || room is not BundleContainerInfo info)
            return;
        _currentBundleContainerInfo = info;
        SaveReward(info);
    }

    void SaveReward(BundleContainerInfo room)
    {
        if (!IsInterimRewardsEnable || InterimStage(room, room.BoughtCount) is not { } stage)
            return;

        // There is room for one note only.
        PayDueReward();
        Profile.NeedGiveRewards = true;
        Profile.RewardLvl = stage.lvl;
        Profile.RewardRoomId = $"{room.ID}";
        DataManager<Repository>.Save();
    }

    // Notes of older versions name no room.
    SerializableRewardContainer DueStage()
    {
        if (!Profile.NeedGiveRewards)
            return null;
        var room = Profile.RewardRoomId is { } id ? RoomWith(id) : _currentBundleContainerInfo;
        return InterimStage(room, Profile.RewardLvl);
    }

    /// <summary>The last stage is none: the room's end gives it.</summary>
    static SerializableRewardContainer InterimStage(BundleContainerInfo room, int pieces) => room is null || pieces == room.FurnitureCount
        ? null
        : room.RewardsCollection?.roomRewards.Find(stage => stage.lvl == pieces && !stage.isRecived && stage.m_stageReward is { Count: > 0 });

    static BundleContainerInfo RoomWith(string id) =>
        Enum.GetValues<RoomType>().SelectMany(BundleRoomCollection.RoomsOf).FirstOrDefault(room => $"{room?.ID}" == id);
}
