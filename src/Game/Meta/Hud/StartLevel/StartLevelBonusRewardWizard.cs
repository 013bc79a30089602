using System.Collections.Generic;
using System.Linq;
using Engine;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;
using Rewards;
using static Game.Ui.WindowManager.Window;

namespace Meta.Hud;

/// <summary>Hangs a tag on the windows before a level, which shows what a win brings.</summary>
public class StartLevelBonusRewardWizard : Component
{
    public StartLevelController m_StartLevelController;

    /// <summary>Of two that give the same kind of reward, the first counts.</summary>
    public List<BaseStartLevelBonusRewardConfig> m_RewardConfigs = [];

    public ContentLoader m_TagLoader;

    public RewardCollection GetRewards() =>
        RewardCollection.Create(m_RewardConfigs.Where(config => config.HasBonusReward()).SelectMany(config => config.GetRewards()).DistinctBy(reward => reward.Key));

    protected override void OnCreated() => m_StartLevelController.IfAlive()?.OnAddWindow += Initialize;

    protected override void OnDestroyed() => m_StartLevelController?.OnAddWindow -= Initialize;

    void Initialize(StartLevelWindow window)
    {
        if (new BehaviourFactory<IRewardTagBehaviour>(m_TagLoader, window.TagParent).Create() is not { } tag)
            return;
        tag.SetRewards(GetRewards());
        window.PushTag(tag);
        window.Window.AddListener(CallbackType.OnShow, () => tag.SetRewards(GetRewards()));
    }
}
