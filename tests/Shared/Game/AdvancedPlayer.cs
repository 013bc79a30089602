using DataManagement;
using Engine;
using Game.Events;
using Game.Shop;
using GameCore;
using Meta.Rooms;
using Plugins;
using Velmora.BirdCollect;

#nullable disable

namespace Tests;

/// <summary>Fills the data sets as somebody does who has played for years.</summary>
static class AdvancedPlayer
{
    /// <param name="isToday">With the rooms that the game has today, and no shop; otherwise with thirteen times as many.</param>
    public static void Play(bool isToday = false)
    {
        FillProfile(DataManager<Repository>.Data);
        FillRooms(DataManager<FurnitureDataManager>.Data, isToday ? (5, 1, 1, 9) : (60, 20, 10, 20));
        foreach (var kind in Currency.CurrenciesTypes)
            for (var i = 0; i < 290; i++)
                DataManager<CurrencyDataManager>.Data.GetCurrency(kind).Earn(i, default);
        if (!isToday)
            FillPurchases(DataManager<PurchasingDataManager>.Data);
        FillEvents(DataManager<EventDataManager>.Data);
    }

    public static void Save() => DataBase.SaveTogether(() =>
    {
        DataManager<Repository>.Save();
        DataManager<FurnitureDataManager>.Save();
        DataManager<CurrencyDataManager>.Save();
        DataManager<PurchasingDataManager>.Save();
        DataManager<EventDataManager>.Save();
    });

    static void FillProfile(Repository profile)
    {
        (profile.GameLevel, profile.LevelTryCount) = (1500, 4000);
        profile.SetUserName("Tamsin");
        profile.m_LiveOpsResponceJsonContainer = string.Concat(Enumerable.Repeat("""{"feature":{"enabled":true,"price":120}},""", 500));
        for (var i = 0; i < 150; i++)
            profile.SetTrigger($"tutorial step {i}");
        for (var i = 0; i < 20; i++)
            profile.RegisterVersion(World.Current.Time.LocalNow, $"3.{i}.0");
        for (var i = 0; i < 10; i++)
            profile.AddAvailableFrame(new TemporalFrameData($"frame {i}", World.Current.Time.LocalNow));
        for (var i = 0; i < 5; i++)
            profile.AnaliticsConteiner.AddNewTrying();
        for (var i = 0; i < 30; i++)
            profile.AddDefferedAnalyticsEvent(new("level_start", [new OvellAnalyticsParameter { key = "level", value = $"{i}" }]));
        profile.Boosters.AddUnlimitedBooster(new BoosterEarnArgs { BoosterIndex = 1, Amount = 3600 });
    }

    static void FillRooms(FurnitureDataManager rooms, (int Story, int Special, int Holiday, int Pieces) house)
    {
        foreach (var (type, count) in new[] { (RoomType.Story, house.Story), (RoomType.Special, house.Special), (RoomType.Holiday, house.Holiday) })
            for (var i = 0; i < count; i++)
            {
                var id = NextId();
                rooms.StartRoom(type, id, $"room {i}");
                for (var piece = 0; piece < house.Pieces; piece++)
                {
                    var furniture = NextId();
                    rooms.AddFurniture(id, furniture, $"Piece {piece}", piece % 3, $"room {i}", type);
                    rooms.GetRoomData(type, id).SetFurnitureDesignIndex(furniture, piece % 3);
                }
                rooms.SelectVariant(type, id, $"room {i}", new ActionVariant { m_VariantIds = ["a", "b"] }, 1);
                rooms.GetRoomData(type, id).CompleteRoom();
            }
        rooms.SetCurrentRoom(RoomType.Special, Math.Min(3, house.Special - 1));
    }

    static void FillPurchases(PurchasingDataManager purchases)
    {
        for (var i = 0; i < 60; i++)
        {
            var product = new Product($"crystals {i % 5}", $"transaction {i}");
            purchases.RegisterPurchaseAttempt(product, "shop");
            if (i % 3 == 0)
                purchases.RegisterFailurePurchase(product, TransactionProcessingResult.Failure);
            else
                purchases.RegisterSuccessPurchase(product, 4.99);
        }
        purchases.DiamondRunData.Points.Earn(7, default);
        purchases.RegisterLetter("letter");
        _ = purchases.PaymentSegmentData;
    }

    static void FillEvents(EventDataManager events)
    {
        events.GetEvent<WinStreakEventData>().Validate(new WinstreakEventInfo { Skin = "spring", Stages = new() { [1] = [], [2] = [], [3] = [] } });
        events.GetEvent<WinStreakEventData>().IncreaseStreak(2);
        events.GetEvent<VacationEventData>().ResetCompilation(Enumerable.Range(1, 100), 5);
        for (var i = 0; i < 12; i++)
            events.GetEvent<BirdCollectEventData>().CollectionDataList.Add(new BirdCollectionData($"collection {i}", "feather"));
        for (var i = 0; i < 20; i++)
            events.GetEvent<WhatsNewEventData>().AddVersion($"3.{i}.0");
        events.GetEvent<HolidayEventData>().PushSpecialRoomEventData(new() { holiday_type = "winter", holiday_range = new("25 12 2026 00:00", "10 01 2027 00:00") });
        events.GetEvent<FeedKittenEventData>().PushEventData(new() { gift_indexes = [3, 6, 10], disable_range_dates = [new("01 01 2027 00:00", "02 01 2027 00:00")] });
        events.GetEvent<StartEventData>().SetActiveRoom("room");
    }

    static Guid NextId()
    {
        var bytes = new byte[16];
        foreach (ref var value in bytes.AsSpan())
            value = (byte)World.Current.Random.Range(0, 256);
        return new Guid(bytes);
    }

    record Product(string Id, string TransactionId) : IStoreProduct;
}
