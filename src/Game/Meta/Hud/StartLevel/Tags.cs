using System.Collections.Generic;
using System.Globalization;
using Engine;
using Game.Foundation;
using Game.Ui;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;
using Rewards;

namespace Meta.Hud;

public interface IRewardTagBehaviour : IPriorityObject
{
    void SetRewards(RewardCollection rewards);
}

public interface IDifficultyTagBehaviour : IPriorityObject
{
    void SetBonusValue(int value);
}

/// <summary>Shows rewards, while it has some and no other tag goes before it.</summary>
public class RewardTagBehaviour : Component, IRewardTagBehaviour
{
    public int m_Priority;
    public ContentLoader m_RewardSample;
    public Rectangle m_RewardsParent;

    readonly List<SceneObject> _rewards = [];
    bool hasPlace = true;

    public int Priority => m_Priority;

    public void SetActive(bool active)
    {
        hasPlace = active;
        SceneObject.Active = active && _rewards.Count > 0;
    }

    public void SetRewards(RewardCollection rewards)
    {
        Clear();
        foreach (var reward in rewards)
        {
            if (new BehaviourFactory<SimpleRewardPreview>(m_RewardSample, m_RewardsParent).Create() is not { } preview)
                continue;
            preview.UpdateUI(reward);
            _rewards.Add(preview.SceneObject);
        }
        SetActive(hasPlace);
    }

    public void Clear()
    {
        _rewards.ForEach(preview => preview.DestroyNow());
        _rewards.Clear();
    }
}

public class DifficultyTagBehaviour : Component, IDifficultyTagBehaviour
{
    public int m_Priority;
    public TextEvent m_OnSetStringValue = new();

    public int Priority => m_Priority;

    public void SetActive(bool active) => SceneObject.Active = active;

    public void SetBonusValue(int value) => m_OnSetStringValue.Raise(value.ToString(CultureInfo.InvariantCulture));
}
