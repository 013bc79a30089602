/*
 * Answers what a level of a given difficulty gives, from one table that SetInfo replaces as a
 * whole; the getters' results tell whether there was a table at all.
 */
using Game.Delivery;
using GameCore;
using OvellPlugins.DataManagement;

namespace DataManagement.JsonData;

/// <summary>What levels give, as last told by the remote settings.</summary>
public class GameRewardJsonData : JsonData<GameRewardJsonData>
{
    /// <summary>
    /// Starts as a new table, not as null, so the getters give true even before SetInfo; the usual
    /// values apply only while it is null.
    /// </summary>
    public GameRewardsInfo info = new();

    public void SetInfo(GameRewardsInfo rewards) => info = rewards;

    // Without a table each gives its usual value, and false.

    public bool GetGoldReward(LevelDifficulty difficulty, out int count)
    {
        count = info?.GetGoldValue(difficulty) ?? 700;
        return info is not null;
    }

    public bool GetCrystalReward(LevelDifficulty difficulty, out int count)
    {
        count = info?.GetCrystalValue(difficulty) ?? 0;
        return info is not null;
    }

    public bool GetRainbowBonusValue(LevelDifficulty difficulty, out int value)
    {
        value = info?.GetRainbowBonusValue(difficulty) ?? 1;
        return info is not null;
    }

    public bool GetBombBonusValue(LevelDifficulty difficulty, int type, out int value)
    {
        value = info?.GetBombBonusValue(difficulty, type) ?? 1;
        return info is not null;
    }
}
