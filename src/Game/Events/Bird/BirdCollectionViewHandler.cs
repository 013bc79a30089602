using System;
using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Engine;
using Meta.Hud;
using Rewards;
using static Velmora.BirdCollect.BirdCollectionHandler;

namespace Velmora.BirdCollect;

/// <summary>What the player can do with the bird. Each step does nothing unless it is its turn, so a second click is harmless.</summary>
public interface IBirdCollectionViewHandler
{
    /// <summary>"collection/item" of what the bird has brought, until the box has shown it; else empty.</summary>
    string NewCollectionElement { get; }

    /// <summary>The same, but only once the player has taken it.</summary>
    string TakenElement { get; }

    List<ICollectionInfo> CollectionListInfo { get; }
    List<CollectionReward> CollectionRewards { get; }
    int CallerPrice { get; }

    /// <summary>One of each of its things is in the box.</summary>
    bool CanClaim(string collectionName);

    /// <summary>Those that the game knows.</summary>
    IEnumerable<Reward> RewardsOf(string collectionName);

    /// <summary>The counters wait for the reward.</summary>
    void ClaimCollectionReward(string collectionName);
    void AddNewCollectionItem();
    void FeedBird();

    /// <summary>Makes the bird come now: for crystals, unless its flight is over anyway. False when it doesn't come.</summary>
    bool BirdCaller();

    void BirdArrived();

    /// <summary>The box has shown the new thing.</summary>
    void SetReadyItemToAdd();

    void WaitToUnload(bool start);
}

public sealed class BirdCollectionViewHandler(IBirdCollectInfo info, BirdCollectionHandler rules, IBirdCollectionStatus status) : IBirdCollectionViewHandler, IDisposable
{
    const string SpendKey = "collections_birdcaller_price";

    Tween unloadTimer;
    bool isDisposed;

    public string NewCollectionElement { get => BirdEventData.NewCollectionElement ?? ""; private set => BirdEventData.NewCollectionElement = value; }
    public string TakenElement => status.BirdStatus == BirdStatus.Arrive ? "" : NewCollectionElement;
    public List<ICollectionInfo> CollectionListInfo => info.CollectionListInfo ?? [];
    public List<CollectionReward> CollectionRewards => info.CollectionRewards ?? [];
    public int CallerPrice => Math.Max(info.GeneralBalanceParameter.CollectionBirdCallerPrice, 0);

    public void BirdArrived()
    {
        if (status.BirdOnWindow)
            return;
        NewCollectionElement = WeigthUtility.SelectItemFromWeightGroup(rules.GetAvailableElements())?.FullId ?? "";
        BirdEventData.FlightCount++;
        status.SetBirdStatus(BirdStatus.Arrive);
    }

    public bool BirdCaller()
    {
        if (status.BirdOnWindow || !status.IsTimeToArrive && rules.GetAvailableElements().Count == 0)
            return false;
        return DataBase.SaveTogether(() =>
        {
            if (!status.IsTimeToArrive)
            {
                var why = new CurrencySpendArgs { Scene = "Meta", Amount = CallerPrice, Message = SpendKey };
                if (!Wallet.GetCurrency<Currency.Cristal>().Spend(CallerPrice, why))
                    return false;
            }
            DataManager<CurrencyDataManager>.Save();
            BirdArrived();
            return true;
        });
    }

    public void AddNewCollectionItem()
    {
        if (status.BirdStatus != BirdStatus.Arrive)
            return;
        if (NewCollectionElement.Split('/') is [var collection, var item, ..])
        {
            if (Found(collection) is null)
                BirdEventData.CollectionDataList.Add(new(collection, item));
            var counts = Found(collection).CollectionData;
            counts[item] = counts.GetValueOrDefault(item) + 1;
        }
        else
        {
            if (NewCollectionElement == "")
                EngineLog.Warning("NewCollectionElement empty");
            else
                EngineLog.Error($"Invalid itemId {NewCollectionElement}");
            NewCollectionElement = "";
        }
        status.SetBirdStatus(BirdStatus.WaitFeed);
    }

    public void SetReadyItemToAdd()
    {
        if (TakenElement == "")
            return;
        NewCollectionElement = "";
        DataManager<EventDataManager>.Save();
    }

    public void FeedBird()
    {
        if (!status.BirdReadyToEat)
            return;
        DataBase.SaveTogether(() =>
        {
            Wallet.GetCurrency<Currency.BirdFeed>().SpendAll(new() { Scene = "Meta", Message = "free_bird" });
            DataManager<CurrencyDataManager>.Save();
            var flight = WeigthUtility.SelectItemFromWeightGroup(info.GeneralBalanceParameter.CollectionsFlightDuration?.FindAll(one => one is not null));
            BirdEventData.FlyAway(TimeSpan.FromSeconds(flight?.m_Value ?? 0));
            DataManager<EventDataManager>.Save();
        });
    }

    public bool CanClaim(string collectionName) =>
        ItemsOf(collectionName) is [_, ..] items && Found(collectionName) is { } found
        && items.TrueForAll(item => found.CollectionData.GetValueOrDefault(item) >= 1) && RewardsOf(collectionName).Any();

    public IEnumerable<Reward> RewardsOf(string collectionName) =>
        Gifts.Of(CollectionRewards.Find(reward => reward?.CollectionName == collectionName)?.Rewards).m_Rewards
            .Select(stored => stored.TryDeserialize(out var reward) ? reward : null).OfType<Reward>();

    public void ClaimCollectionReward(string collectionName)
    {
        if (!CanClaim(collectionName))
            return;
        var why = new CurrencyEarnArgs { Scene = "Meta", ReachType = "collection_reward", ReachValue = "bird_collection", Reason = "claim_collection", AAB = "0" };
        Gifts.Give(RewardsOf(collectionName), why, () =>
        {
            var found = Found(collectionName);
            found.CollectionRewardedData++;
            ItemsOf(collectionName).ForEach(item => found.CollectionData[item]--);
        }, countersWait: true);
    }

    public void WaitToUnload(bool start)
    {
        unloadTimer.Kill();
        if (!start || isDisposed || info.GeneralBalanceParameter.UnloadTimeout <= 0)
            return;
        unloadTimer = Tween.After(info.GeneralBalanceParameter.UnloadTimeout / 1000, () =>
        {
            BirdCollectionBundleManager.UnLoadDeafaultAsset();
            WaitToUnload(true);
        });
    }

    public void Dispose()
    {
        isDisposed = true;
        unloadTimer.Kill();
    }

    List<string> ItemsOf(string collectionName) => CollectionListInfo.Find(collection => collection.CollectionId == collectionName)?.CollectionItemIds;
}
