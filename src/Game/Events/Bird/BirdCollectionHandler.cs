/*
 * Works out which things the bird can bring from the settings and from what the player has found.
 * The constructor wraps the items and writes their ids into each collection. GetAvailableElements
 * then checks each item's preset, its collection's conditions and its own, reading finds, level
 * and flights anew at every call.
 */
using System.Collections.Generic;
using System.Linq;
using DataManagement;

namespace Velmora.BirdCollect;

public interface IBirdCollectionElement : IHasWeight
{
    string CollectionId { get; }
    string CollectionItemId { get; }
    List<string> CollectionLock { get; }
    List<string> ItemLock { get; }

    /// <summary>The bird could bring it when that was last asked.</summary>
    bool ConditionValue { get; set; }

    string FullId => $"{CollectionId}/{CollectionItemId}";
}

public sealed class BirdCollectionElement(ICollectionItemInfo item) : IBirdCollectionElement
{
    public string CollectionId => item.CollectionId;
    public string CollectionItemId => item.CollectionItemId;
    public List<string> CollectionLock => item.CollectionConditions;
    public List<string> ItemLock => item.ItemConditions;
    public bool ConditionValue { get; set; }
    /// <summary>
    /// Setting the weight writes through to the item in the settings.
    /// </summary>
    public float Weight { get => item.Weight; set => item.Weight = value; }
}

/// <summary>Knows which things the bird can bring.</summary>
public sealed class BirdCollectionHandler
{
    readonly List<IBirdCollectionElement> elements;
    readonly List<ICollectionInfo> collections;
    readonly List<DropPreset> presets;

    public BirdCollectionHandler(IBirdCollectInfo info)
    {
        elements = [.. (info?.CollectionElementListInfo ?? []).Select(item => new BirdCollectionElement(item))];
        (collections, presets) = (info?.CollectionListInfo ?? [], info?.DropPresets ?? []);
        foreach (var collection in collections)
        {
            var items = elements.Where(item => item.CollectionId == collection.CollectionId);
            // CheckConditions needs these ids to tell when a collection is complete; an item
            // listed twice counts once.
            collection.CollectionItemIds = [.. items.Select(item => item.CollectionItemId).Distinct()];
        }
    }

    public static BirdCollectEventData BirdEventData => DataManager<EventDataManager>.Data.GetEvent<BirdCollectEventData>();

    /// <summary>Null while nothing of it was found.</summary>
    public static BirdCollectionData Found(string collectionId) => BirdEventData.CollectionDataList.Find(found => found.CollectionName == collectionId);

    public List<IBirdCollectionElement> GetAvailableElements()
    {
        UpdateConditionsStatus();
        return elements.FindAll(element => element.ConditionValue);
    }

    void UpdateConditionsStatus()
    {
        foreach (var element in elements)
            element.ConditionValue = IsDue(element) && CollectionCondition(element.CollectionId) && AllHold(element.ItemLock) && AllHold(element.CollectionLock);
    }

    /// <summary>
    /// An item without a preset is due. With Level 5 and FlightsCount 3, level 6 after 2 flights
    /// isn't enough: both must be reached.
    /// </summary>
    bool IsDue(IBirdCollectionElement element) =>
        presets.Find(preset => preset?.Item == element.FullId) is not { } gate
        || Profile.GameLevel >= gate.Level && BirdEventData.FlightCount >= gate.FlightsCount;

    /// <summary>
    /// An item whose collection isn't in the settings can't be brought.
    /// </summary>
    bool CollectionCondition(string collectionId) =>
        InfoOf(collectionId) is { } collection && AllHold(collection.CollectionConditions) && AllHold(collection.ItemConditions);

    /// <summary>
    /// A missing list holds, and so does an empty one.
    /// </summary>
    bool AllHold(List<string> conditions) => conditions?.TrueForAll(CheckConditions) ?? true;

    bool CheckConditions(string condition)
    {
        var parts = (condition ?? "").Split('/');
        // A collection of which nothing was found fails any condition that names it.
        if (Found(parts[0])?.CollectionData is not { } counts)
            return false;
        // "coll_nuts/acorn" needs at least one acorn now, while "coll_nuts" needs each of its
        // items only as a key, so a count of 0 will do.
        return parts is [_, var item, ..] ? counts.GetValueOrDefault(item) > 0 : InfoOf(parts[0])?.CollectionItemIds.TrueForAll(counts.ContainsKey) ?? false;
    }

    ICollectionInfo InfoOf(string collectionId) => collections.Find(collection => collection.CollectionId == collectionId);
}
