/*
 * Holds the bird's settings as they are read from JSON, and shows them to the game through
 * interfaces. The public fields carry the JSON names and take the values; the properties beside
 * them pass those on, some with nulls filtered out or a default put in.
 * BirdCollectInfoHandler.SetInfo calls Validate before it builds the handlers from a record, and
 * item ids are filled into the collections only after reading. System.Text.Json reads fields only
 * when its options include them, so these records depend on such options.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Serialization;
using Game.Services;

namespace Velmora.BirdCollect;

public interface IBirdCollectInfo : ILiveOpsParams
{
    /// <summary>Known once the record was validated.</summary>
    int RequiredLevel { get; }

    IGeneralBalanceParameter GeneralBalanceParameter { get; }
    List<ICollectionItemInfo> CollectionElementListInfo { get; }
    List<ICollectionInfo> CollectionListInfo { get; }
    List<DropPreset> DropPresets { get; }
    List<CollectionReward> CollectionRewards { get; }
}

/// <summary>The bird's settings, as the service tells them. A list that it leaves out is null.</summary>
public sealed class BirdCollectInfo : IBirdCollectInfo
{
    [JsonPropertyName("enabled")] public bool m_Enabled;
    [JsonPropertyName("general")] public GeneralBalanceParameter m_GeneralBalanceParameter;
    [JsonPropertyName("items")] public List<CollectionItemBalance> m_CollectionElementListInfo;
    [JsonPropertyName("collections")] public List<CollectionBalance> m_CollectionListInfo;
    [JsonPropertyName("drop_presets")] public List<DropPreset> m_DropPresets;
    [JsonPropertyName("rewards")] public List<CollectionReward> m_CollectionRewards;

    /// <summary>
    /// Without a "general" part this is 0, which Validate refuses.
    /// </summary>
    [JsonIgnore] public int RequiredLevel => m_GeneralBalanceParameter?.RequiredLevel ?? 0;
    public IGeneralBalanceParameter GeneralBalanceParameter => m_GeneralBalanceParameter;
    /// <summary>
    /// Entries that are null or lack an id are dropped, so three entries of which one has no id
    /// give two. Each call builds a new list around the same objects: adding to the list doesn't
    /// touch the record, but a change to an element does, which is how CollectionItemIds set
    /// through CollectionListInfo last until the next call.
    /// </summary>
    public List<ICollectionItemInfo> CollectionElementListInfo => m_CollectionElementListInfo?.Where(item => item?.CollectionItemId is not null).ToList<ICollectionItemInfo>();
    public List<ICollectionInfo> CollectionListInfo => m_CollectionListInfo?.Where(collection => collection?.CollectionId is not null).ToList<ICollectionInfo>();
    /// <summary>
    /// Handed out as read, without the filter of the two lists above, so null entries come through
    /// here and in CollectionRewards.
    /// </summary>
    public List<DropPreset> DropPresets => m_DropPresets;
    public List<CollectionReward> CollectionRewards => m_CollectionRewards;

    /// <summary>
    /// True also means that GeneralBalanceParameter isn't null, which SetInfo relies on when it
    /// reads the flight durations. The lists aren't checked and may still be null. A start level of
    /// 12 passes, and SetInfo then compares the player's level with it; 0 or a missing level fails.
    /// </summary>
    public bool Validate() => RequiredLevel > 0;
}

public interface IGeneralBalanceParameter
{
    int RequiredLevel { get; }

    /// <summary>In crystals.</summary>
    int CollectionBirdCallerPrice { get; }

    int CollectionsFirstReturnLevels { get; }
    float CollectionsFeedProb { get; }
    int CollectionsFeedNotifTimout { get; }
    int CollectionsFeedMax { get; }
    List<BirdFlyDurationElement> CollectionsFlightDuration { get; }

    /// <summary>Milliseconds for which downloaded pictures are kept once the box is closed.</summary>
    float UnloadTimeout { get; }
}

/// <summary>
/// A number that the JSON leaves out stays 0, so a missing start level is enough to make the whole
/// record invalid.
/// </summary>
public sealed class GeneralBalanceParameter : IGeneralBalanceParameter
{
    [JsonPropertyName("collections_start_level")] public int m_RequiredLevel;
    [JsonPropertyName("collections_birdcaller_price")] public int m_CollectionBirdCallerPrice;
    [JsonPropertyName("collections_first_return_levels")] public int m_CollectionsFirstReturnLevels;
    [JsonPropertyName("collections_feed_prob")] public float m_CollectionsFeedProb;
    [JsonPropertyName("collections_feednotif_timout")] public int m_CollectionsFeedNotifTimout;
    [JsonPropertyName("collections_feed_max")] public int m_CollectionsFeedMax;
    /// <summary>
    /// BirdCollectInfoHandler takes the largest value as the longest flight when it follows the
    /// clock: 600 and 3600 give one hour. Null entries are passed over, and an empty or missing
    /// list gives 0 seconds.
    /// </summary>
    [JsonPropertyName("collections_flight_duration")] public List<BirdFlyDurationElement> m_CollectionsFlightDuration;
    [JsonPropertyName("unload_timeout")] public float m_UnloadTimeout;

    public int RequiredLevel => m_RequiredLevel;
    public int CollectionBirdCallerPrice => m_CollectionBirdCallerPrice;
    public int CollectionsFirstReturnLevels => m_CollectionsFirstReturnLevels;
    public float CollectionsFeedProb => m_CollectionsFeedProb;
    public int CollectionsFeedNotifTimout => m_CollectionsFeedNotifTimout;
    public int CollectionsFeedMax => m_CollectionsFeedMax;
    public List<BirdFlyDurationElement> CollectionsFlightDuration => m_CollectionsFlightDuration;
    public float UnloadTimeout => m_UnloadTimeout;
}

public sealed class BirdFlyDurationElement : IHasWeight
{
    [JsonPropertyName("weight")] public float m_Weight;

    /// <summary>Seconds.</summary>
    [JsonPropertyName("value")] public int m_Value;

    /// <summary>
    /// Kept out of the JSON because it can be written and stands for the same field as "weight".
    /// Setting it changes this record itself.
    /// </summary>
    [JsonIgnore] public float Weight { get => m_Weight; set => m_Weight = value; }
}

// A condition is the id of a collection, all of which has to have been found, or "collection/item" for a thing that has to be in the box.

public interface ICollectionItemInfo : IHasWeight
{
    string CollectionId { get; }
    string CollectionItemId { get; }
    List<string> CollectionConditions { get; }
    List<string> ItemConditions { get; }
}

public sealed class CollectionItemBalance : ICollectionItemInfo
{
    [JsonPropertyName("collection_id")] public string m_CollectionId;
    [JsonPropertyName("item_id")] public string m_CollectionItemId;
    [JsonPropertyName("drop_rate")] public float m_Weight;
    /// <summary>
    /// Both lists of conditions stay null when the JSON leaves them out, and the properties pass
    /// that null on.
    /// </summary>
    [JsonPropertyName("collection_lock")] public List<string> m_CollectionConditions;
    [JsonPropertyName("item_lock")] public List<string> m_ItemConditions;

    public string CollectionId => m_CollectionId;
    public string CollectionItemId => m_CollectionItemId;
    public List<string> CollectionConditions => m_CollectionConditions;
    public List<string> ItemConditions => m_ItemConditions;
    [JsonIgnore] public float Weight { get => m_Weight; set => m_Weight = value; }
}

public interface ICollectionInfo
{
    string CollectionId { get; }

    /// <summary>Filled in by the <see cref="BirdCollectionHandler"/>.</summary>
    List<string> CollectionItemIds { get; set; }

    List<string> CollectionConditions { get; }
    List<string> ItemConditions { get; }
}

public sealed class CollectionBalance : ICollectionInfo
{
    [JsonPropertyName("collection_id")] public string m_CollectionId;
    [JsonPropertyName("collection_lock")] public List<string> m_CollectionConditions;
    [JsonPropertyName("item_lock")] public List<string> m_ItemConditions;

    /// <summary>
    /// Starts empty rather than null, so that BirdCollectElementView can loop over it even if
    /// nothing was filled in.
    /// </summary>
    List<string> m_CollectionItemIds = [];

    public string CollectionId => m_CollectionId;
    /// <summary>
    /// Ignored in the JSON, since the ids come from the handler and not from the service.
    /// </summary>
    [JsonIgnore] public List<string> CollectionItemIds { get => m_CollectionItemIds; set => m_CollectionItemIds = value; }
    public List<string> CollectionConditions => m_CollectionConditions;
    public List<string> ItemConditions => m_ItemConditions;
}

/// <summary>Holds one thing back until the bird has come so often, and the player so far.</summary>
public sealed class DropPreset
{
    /// <summary>
    /// If left out, the item is null and the two numbers are 0; nothing here checks them.
    /// </summary>
    [JsonPropertyName("item")] public string m_Item;
    [JsonPropertyName("flights")] public int m_FlightsCount;
    [JsonPropertyName("level")] public int m_Level;

    public string Item => m_Item;
    public int FlightsCount => m_FlightsCount;
    public int Level => m_Level;
}

public sealed class CollectionReward
{
    /// <summary>
    /// Holds the collection's id, in spite of the field's name.
    /// </summary>
    [JsonPropertyName("collection_id")] public string m_CollectionName;
    /// <summary>
    /// A JSON object with whole numbers as its values; null when it is left out.
    /// </summary>
    [JsonPropertyName("rewards")] public Dictionary<string, int> m_Rewards;

    public string CollectionName => m_CollectionName;
    public Dictionary<string, int> Rewards => m_Rewards;
}
