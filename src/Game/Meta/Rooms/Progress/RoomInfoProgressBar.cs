using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Engine;
using Rewards;

namespace Meta.Rooms;

/// <summary>The bar on a room's card and in its window.</summary>
public class RoomInfoProgressBar : Component
{
    /// <summary>It counts pieces.</summary>
    public Slider progressBar;

    public Text progressText;

    /// <summary>As wide as the bar; the markers stand on it.</summary>
    public Rectangle parent;

    public SceneObject m_MarkerTemplate;

    List<SliderReward> _rewardCollection = [];
    int _currentFurnitureLvl, _furnitureCount;
    FurnitureDataManager followed;

    public void InitBar(BundleContainerInfo room, bool isEnabled) => InitBar(room.BoughtCount, room.FurnitureCount, room.RewardsCollection, isEnabled);

    /// <summary>May be called again: a card serves one room after the other.</summary>
    public void InitBar(int bought, int total, RoomRewardsCollection rewards, bool isEnabled)
    {
        _furnitureCount = total;
        progressBar.Max = total;
        Show(bought);
        if (followed is null)
        {
            followed = Progress;
            followed.OnFurnitureAdded += OnFurnitureAdded;
        }

        _rewardCollection.ForEach(reward => reward.rewardItem.IfAlive()?.Destroy());
        _rewardCollection = [.. (rewards?.roomRewards ?? [])
            .Where(stage => !stage.isRecived && stage.m_stageReward is { Count: > 0 } && (isEnabled || stage.lvl == total))
            .Select(stage => new SliderReward(stage))];
        EngineLog.Info($"Room reward count : {_rewardCollection.Count}");
        foreach (var reward in _rewardCollection)
        {
            var x = parent.Width / total * reward.furnitureLvl - m_MarkerTemplate.Rectangle.Width / 4;
            if (!SliderRewardButton.Place(reward, m_MarkerTemplate, parent, x, isInterim: reward.furnitureLvl != total))
                break;
        }
        UpdateRewardState();
    }

    /// <summary>Takes away the gifts that the player has reached.</summary>
    public void UpdateRewardState()
    {
        foreach (var reward in _rewardCollection.Where(reward => reward.furnitureLvl <= _currentFurnitureLvl))
        {
            reward.rewardItem.IfAlive()?.Active = false;
            reward.rewardItem.IfAlive()?.Destroy();
            reward.rewardItem = null;
        }
    }

    protected override void OnDestroyed() => followed?.OnFurnitureAdded -= OnFurnitureAdded;

    void OnFurnitureAdded(IRoomInfo room, FurnitureShopBase piece)
    {
        if (IsDestroyed)
            return;
        Show(followed.GetCompletedTaskCount(room));
        UpdateRewardState();
    }

    void Show(int bought)
    {
        progressBar.Value = _currentFurnitureLvl = bought;
        progressText.IfAlive()?.Content = $"{bought}/{_furnitureCount}";
    }
}
