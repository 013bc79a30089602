using Content.Rooms;
using DataManagement.JsonData;
using GameCore;
using static Game.Data.PlayerData;

namespace Content.Journeys;

// What is not free. The boosters that strike, or come along, are booked here; other goods demand their price in the frame that brings them.
sealed partial class Ledger
{
    const string ShopsReason = "bonus";

    static readonly Type[] moneys = [typeof(Currency.Gold), typeof(Currency.Cristal), typeof(Currency.Bolt), typeof(Currency.HolidayCoin)];

    readonly List<(int Amount, Type Balance)> payments = [];
    readonly List<(string Goods, int Price, Type Balance)> debts = [];

    MainController? level;
    int coinsOfShow;

    /// <summary>Boosters that the game has put on its board. They are used up once it counts.</summary>
    int[] takenAlong = [];

    int gamesThatCount = -1;

    void HearOfGoods()
    {
        if (heard.TryAdd(Wallet, Wallet))
            foreach (var kind in moneys)
                Wallet.GetCurrency(kind).OnAfterSpend += (amount, _) => payments.Add((amount, kind));

        if (heard.TryAdd(Progress, Progress))
            Progress.OnFurnitureAdded += (room, place) =>
            {
                var plan = House.Rooms.Single(plan => new Guid(plan.Id) == room.ID);
                var piece = plan.ProductOf(plan.Pieces.Single(piece => new Guid(plan.IdOf(piece)) == place.GetID()));
                Owe(place.Name, piece.Price, piece.CurrencyType);
            };

        if (MainController.instance is { real_table.imagine: not null } begun && heard.TryAdd(begun, begun))
        {
            level = begun;
            Follow(level);
        }
        TakeBoostersAlong();
    }

    void Follow(MainController level)
    {
        coinsOfShow = 0;
        level.interfaceController.OnLose += () => hasGivenUp = true;
        level.real_table.OnCurrencyAdded += amount => coinsOfShow += amount;
        level.interfaceController.ExtraTurnPanel.OnContinued += offer => Owe("more moves", offer.Cost, typeof(Currency.Cristal));
        level.real_table.OnTurnStart += starters =>
        {
            // While the booster is still in the hand, there was no turn.
            if (level.real_table.SpecialAction == SpecialActionType.None && Enum.TryParse<SpecialActionType>(starters.FirstOrDefault().special, out var booster))
                books[Booster((int)booster)]--;
        };
    }

    void TakeBoostersAlong()
    {
        if (gamesThatCount >= 0 && Profile.LevelTryCount > gamesThatCount)
            foreach (var id in takenAlong)
                books[Booster(id)]--;
        gamesThatCount = Profile.LevelTryCount;
        takenAlong = level == null ? [] : [.. Enumerable.Range(0, Profile.Boosters.Length).Where(id => Profile.Boosters.IsBoosterUsed(id) && !level.real_table.IsBoosterFree(id))];
    }

    /// <summary>What the settings say, and what the blasts at the end have brought; a player who skips them gets an estimate.</summary>
    bool IsLevelsPay(int amount)
    {
        GameRewardJsonData.Data.GetGoldReward(level!.level.Difficulty, out var usual);
        return amount - usual == coinsOfShow || amount - usual == level.real_table.GetSkipGoldValue();
    }

    void Owe(string goods, int price, Type balance)
    {
        if (price > 0)
            debts.Add((goods, price, balance));
    }

    void DemandPayment()
    {
        foreach (var (goods, price, balance) in debts)
            if (!payments.Remove((price, balance)))
                fault ??= $"{goods} was had without its price of {price} {balance.Name}";
        debts.Clear();
        payments.Clear();
    }
}
