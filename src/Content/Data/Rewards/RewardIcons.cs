using Rewards;

namespace Content.Rewards;

static class RewardIcons
{
    [Asset("RewardsIconAsset")]
    public static RewardsIconAsset Icons() => new()
    {
        m_Dictionary = new()
        {
            [""] = Art.Ui.IconCoin,
            ["Gold"] = Art.Ui.IconCoin,
            ["Cristal"] = Art.Ui.IconCrystal,
            ["Bolt"] = Art.Ui.IconBolt,
            ["BirdFeed"] = Art.Ui.IconFeed,
            ["VacationCoin"] = Art.Ui.IconCoinVacation,
            ["Holiday"] = Art.Ui.IconCoinHoliday,
            ["DiamondRunPoints"] = Art.Ui.IconPassPoints,
            ["Booster0"] = Art.Ui.PreBombs,
            ["Booster1"] = Art.Ui.PreRainbow,
            ["Booster2"] = Art.Ui.PreRocket,
            ["Booster3"] = Art.Ui.BoosterVacuum,
            ["Booster4"] = Art.Ui.BoosterTorpedo,
            ["Booster5"] = Art.Ui.BoosterGlove,
            ["UnlimitedBooster0"] = Art.Ui.PreBombsTimed,
            ["UnlimitedBooster1"] = Art.Ui.PreRainbowTimed,
            ["UnlimitedBooster2"] = Art.Ui.PreRocketTimed,
            ["UnlimitedLife"] = Art.Ui.IconHeartInfinite,
            ["Turns"] = Art.Ui.IconTurns,
            ["SingleDynamite"] = Art.Board.Power1Petard,
            ["ComplexBooster"] = Art.Board.Power2Bomb,
            ["TowerOfChampionsFloorUp"] = Art.Tower.Icon,
        },
    };
}
