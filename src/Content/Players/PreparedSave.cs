using DataManagement;
using Game.App;

namespace Content;

/// <summary>Saved data for a <see cref="HeadlessGame"/> to begin with. They add up: <c>PreparedSave.AtLevel(30) + (() => …)</c>.</summary>
public static class PreparedSave
{
    /// <summary>A player who knows the house and has seen the story begin, with that much more in the wallet than a new one.</summary>
    public static Action AtLevel(int level, int coins = 0, int crystals = 0) => () =>
    {
        EnvironmentHandler.MarkOpeningAsSeen();
        DataManager<Repository>.Data.GameLevel = level;
        Give<Currency.Gold>(coins);
        Give<Currency.Cristal>(crystals);
        DataManager<Repository>.Save();
        DataManager<FurnitureDataManager>.Save();
        DataManager<CurrencyDataManager>.Save();
    };

    static void Give<T>(int amount) where T : Currency
    {
        if (amount > 0)
            DataManager<CurrencyDataManager>.Data.GetCurrency<T>().Earn(amount, new() { Reason = "Prepared save" });
    }
}
