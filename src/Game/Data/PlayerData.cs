global using static Game.Data.PlayerData;

using DataManagement;

namespace Game.Data;

/// <summary>What the player owns and has done, by the names that the whole game uses. Keep none of them: a copy from the cloud takes the place of the whole set.</summary>
public static class PlayerData
{
    public static Repository Profile => DataManager<Repository>.Data;
    public static FurnitureDataManager Progress => DataManager<FurnitureDataManager>.Data;
    public static CurrencyDataManager Wallet => DataManager<CurrencyDataManager>.Data;
}
