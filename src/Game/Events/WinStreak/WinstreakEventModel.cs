using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Engine;
using Game.Delivery;
using OvellPlugins.ContentManagement;
using Rewards;

namespace Game.Events;

public sealed class WinstreakRewardsDictionary : Dictionary<string, Reward>;

public sealed class SkinsDictionary : Dictionary<string, SkinContainer>;

/// <summary>The views and the introduction of one look of the event.</summary>
[Stored]
public sealed class SkinContainer
{
    /// <summary>The window of stages, the button of the HUD, and the shield beside the window that leads into a level.</summary>
    public IContentLoader ViewLoader, ButtonLoader, ProgressShieldLoader;

    /// <summary>In a level: what presents the bonus, the shield, and the picture of what a loss would cost.</summary>
    public IContentLoader GameViewLoader, GameProgressShieldLoader, GameLoseWarningShieldLoader;

    /// <summary>Stands on the cover that leads to the introduction.</summary>
    public LocalizedString m_StartDialogFadeString;
    public string m_IntroTriggerKey = "";

    public string StartDialogFadeString => m_StartDialogFadeString;
    public string IntroTriggerKey => m_IntroTriggerKey;
}

public interface IWinstreakModel
{
    int CurrentStreak { get; }

    void UpdateInfo(IWinstreakEventInfo info);

    /// <summary>The player has seen the stages in this round.</summary>
    bool IsPreviewed();

    /// <summary>For what the event does by itself, on every computer: it begins, is shown and ends.</summary>
    void Save();

    /// <summary>For each stage, from a streak of 1 on.</summary>
    RewardCollection[] GetRewards();

    /// <summary>Of the highest stage that a streak of that length reaches; null when it reaches none.</summary>
    RewardCollection GetCurrentReward(int index);
    bool GetSkinContainer(string skin, out SkinContainer container);
}

/// <summary>What the home and the level share of the win streak. The level learns the settings from here.</summary>
public class WinstreakEventModel : Record, IWinstreakModel
{
    public WinstreakRewardsDictionary m_RewardsDictionary = [];
    public SkinsDictionary m_Skins = [];

    IWinstreakEventInfo _info;

    public int CurrentStreak => Saved.GetStreak();

    internal static WinStreakEventData Saved => DataManager<EventDataManager>.Data.GetEvent<WinStreakEventData>();

    public void UpdateInfo(IWinstreakEventInfo info) => _info = info;
    public IWinstreakEventInfo GetInfo() => _info;
    public int GetMaxStreak() => _info?.Stages.Count ?? 0;
    public bool IsPreviewed() => Saved.GetMetaPreviewState(Saved.CurrentSkin);
    public void Save() => DataManager<EventDataManager>.Data.SaveUnmarked();
    public bool GetSkinContainer(string skin, out SkinContainer container) => m_Skins.TryGetValue(skin ?? "", out container);
    public RewardCollection[] GetRewards() => [.. Enumerable.Range(1, GetMaxStreak()).Select(GetCurrentReward)];
    public int GetCurrentRewardCount(string rewardKey, int index) => StageOf(index)?.GetValueOrDefault(rewardKey) ?? 0;

    public RewardCollection GetCurrentReward(int index)
    {
        if (StageOf(index) is not { } stage)
            return null;
        var rewards = new RewardCollection();
        foreach (var (key, count) in stage)
            if (m_RewardsDictionary.TryGetValue(key, out var template))
                rewards.Merge(template.WithCount(count));
        return rewards;
    }

    Dictionary<string, int> StageOf(int streak) => _info?.Stages
        .Where(stage => stage.Key == streak || stage.Key >= 0 && stage.Key < streak)
        .OrderBy(stage => stage.Key)
        .LastOrDefault().Value;
}
