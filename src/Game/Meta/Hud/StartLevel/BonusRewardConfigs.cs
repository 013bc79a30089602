/*
 * Describes extra rewards for a level: each config tells whether its bonus applies now, and builds
 * it from a key and a count. Level, pass and profile are read at each call, so answers can change
 * between calls. GetRewards doesn't repeat the check, so HasBonusReward has to be asked first.
 */
using DataManagement;
using DataManagement.JsonData;
using Engine;
using GameCore;
using Rewards;

namespace Meta.Hud;

/// <summary>Something that a win of the coming level brings besides its coins.</summary>
public abstract class BaseStartLevelBonusRewardConfig : Record
{
    public abstract bool HasBonusReward();
    public abstract RewardCollection GetRewards();

    protected static RewardCollection One(string key, int count) => new SerializableRewardCollection([new(key, count)]).Deserialize();
}

/// <summary>The crystals of hard levels.</summary>
public class DifficultyBonusConfig : BaseStartLevelBonusRewardConfig
{
    public const string REWARD_KEY = "Cristal";

    /// <summary>
    /// A failed lookup counts as 0 crystals, which HasBonusReward takes as no bonus.
    /// </summary>
    int Crystals => GameRewardJsonData.Data.GetCrystalReward(GetDifficulty(), out var count) ? count : 0;

    public LevelDifficulty GetDifficulty()
    {
        if (LevelManager.Data.currentLevel.IfAlive() is not { } level)
            return LevelDifficulty.Normal;
        // Without a next level to go on to, it counts as a replay, whatever its own difficulty.
        return LevelManager.Data.CanGetNextLevel() ? level.Difficulty : LevelDifficulty.Replay;
    }

    public override bool HasBonusReward() => !TowerFloor.IsPlayed && Crystals > 0;

    public override RewardCollection GetRewards() => One(REWARD_KEY, Crystals);
}

/// <summary>The points of the pass: twice as many at the first attempt.</summary>
public class DiamondRunBonusConfig : BaseStartLevelBonusRewardConfig
{
    public const string REWARD_KEY = "DiamondRunPoints";

    public override bool HasBonusReward()
    {
        var pass = DataManager<PurchasingDataManager>.Data.DiamondRunData;
        // With 10 rewards, stages 0 to 9 pass and 10 doesn't. A null pass fails the pattern before
        // its stage is read.
        return pass is { InProgress: true, m_IsFirstStart: false } && pass.m_Stage < pass.m_CurrentEvent.rewards.Count;
    }

    public override RewardCollection GetRewards() => One(REWARD_KEY, Profile.LevelTryCount == 0 ? 2 : 1);
}
