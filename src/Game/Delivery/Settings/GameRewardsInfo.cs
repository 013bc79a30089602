using System;
using GameCore;

namespace Game.Delivery;

/// <summary>What a level gives, by its difficulty. The names of the fields are those of the remote settings.</summary>
public class GameRewardsInfo
{
    const int DefaultGold = 700;

    public struct GameRewardData
    {
        public LevelDifficulty Difficulty;
        public int GoldValue;
        public int CrystalValue;
        public int RainbowGoldBonus;
        public int[] BombsGoldBonus;
    }

    public GameRewardData[] rewards =
    [
        Row(LevelDifficulty.Normal, DefaultGold, 0),
        Row(LevelDifficulty.Hard, DefaultGold, 5),
        Row(LevelDifficulty.VeryHard, DefaultGold, 10),
        Row(LevelDifficulty.Replay, 0, 0),
    ];

    public int GetGoldValue(LevelDifficulty difficulty) => rewards is null ? DefaultGold : Of(difficulty).GoldValue;
    public int GetCrystalValue(LevelDifficulty difficulty) => Of(difficulty).CrystalValue;
    public int GetRainbowBonusValue(LevelDifficulty difficulty) => Of(difficulty).RainbowGoldBonus;

    public int GetBombBonusValue(LevelDifficulty difficulty, int kind) =>
        Of(difficulty).BombsGoldBonus is { } bonuses && (uint)kind < bonuses.Length ? bonuses[kind] : 0;

    GameRewardData Of(LevelDifficulty difficulty) => Array.Find(rewards ?? [], row => row.Difficulty == difficulty);

    static GameRewardData Row(LevelDifficulty difficulty, int gold, int crystals) =>
        new() { Difficulty = difficulty, GoldValue = gold, CrystalValue = crystals, RainbowGoldBonus = 3, BombsGoldBonus = [1, 1, 2, 2] };
}
