using System;
using System.Collections.Generic;
using System.Linq;
using Game.Delivery;
using Rewards;

namespace Meta.Rooms;

/// <summary>All that is known of a room before it is loaded: its texts, its bundles, its prices and its gifts.</summary>
public partial class BundleContainerInfo : IRoomInfo
{
    public string m_AnalyticsKey = "";
    public RoomType m_RoomType;
    public LocalizedString m_RoomName = new();

    // Not used any more.
    public string m_ContainerBundleName = "";
    public string m_ContainerObjectName = "";

    public string m_RoomBundleName = "";

    /// <summary>Holds the room's picture, its texts and its own card.</summary>
    public string m_PreviewBundleName = "";

    /// <summary>The file of its texts; also the name of their table.</summary>
    public string m_RoomInfoAssetName = "";

    /// <summary>Holds the picture of its owner.</summary>
    public string m_HeroPreviewBundleName = "";

    /// <summary>A reminder of the room, as "title/body".</summary>
    public LocalizedString m_RoomNotification = new();

    public LocalizedString m_Text = new();
    public LocalizedString m_ShortText = new("roomInfo", "");
    public string m_RoomObjectName = "";

    /// <summary>The template of its own card; empty for the usual one.</summary>
    public string m_RoomPreview = "";

    /// <summary>Empty for a room without an owner.</summary>
    public string m_ApartmentOwnerPreview = "";

    public RoomRewardsCollection m_RewardsCollections = new();
    public string m_Preview = "";
    public long m_RoomByteSize;
    public long m_HeroPreviewByteSize;
    public long m_PreviewByteSize;
    public BundleLoadingType m_LoadingType;
    public string m_ID = "";
    public RoomFurniturePriceDictionary m_RoomFurniturePriceInfo = [];

    public Guid ID => Guid.Parse(m_ID);
    public bool HasID => !string.IsNullOrEmpty(m_ID);
    public string KeyAnalytics => m_AnalyticsKey;
    public RoomType RoomType => m_RoomType;
    public LocalizedString RoomName => m_RoomName;
    public string ContainerBundleName => m_ContainerBundleName;
    public string ContainerObjectName => m_ContainerObjectName;
    public string RoomBundleName => m_RoomBundleName;
    public string PreviewBundleName => m_PreviewBundleName;
    public string RoomInfoAssetName => m_RoomInfoAssetName;
    public string HeroPreviewBundleName => m_HeroPreviewBundleName;
    public LocalizedString LocalizedRoomNotification => m_RoomNotification;
    public LocalizedString Description => m_Text;
    public LocalizedString ShortDescription => m_ShortText;
    public string RoomObjectName => m_RoomObjectName;

    /// <summary>Without the last one where the player had that before a new piece came.</summary>
    public RoomRewardsCollection RewardsCollection => HasNewPiece
        ? new() { roomRewards = m_RewardsCollections.roomRewards.FindAll(stage => stage.lvl != FurnitureCount) }
        : m_RewardsCollections;

    public ulong RoomByteSize => (ulong)m_RoomByteSize;
    public ulong HeroPreviewByteSize => (ulong)m_HeroPreviewByteSize;
    public ulong PreviewByteSize => (ulong)m_PreviewByteSize;
    public BundleLoadingType LoadingType => m_LoadingType;
    public bool IsRoomPreview => !string.IsNullOrEmpty(m_RoomPreview);
    public bool IsApartmentOwner => !string.IsNullOrEmpty(m_ApartmentOwnerPreview);
    public int FurnitureCount => m_RoomFurniturePriceInfo.Count;

    public void GenerateID() => m_ID = $"{Guid.NewGuid()}";
    public void SetNewRoomType(RoomType roomType) => m_RoomType = roomType;

    public bool TryGetFurnitureProduct(Guid furnitureId, out FurnitureProductBase product) => m_RoomFurniturePriceInfo.TryGetValue($"{furnitureId}", out product);
    public RoomFurniturePriceDictionary GetAllProducts() => m_RoomFurniturePriceInfo;
    public KeyValuePair<string, FurnitureProductBase> GetFurnitureAt(int index) => m_RoomFurniturePriceInfo.ElementAt(index);
    public bool ValidateFurnitureList() => m_RoomFurniturePriceInfo is { Count: > 0 };
    public void UpdateFurniturePrices(Dictionary<string, int> prices) => m_RoomFurniturePriceInfo.UpdatePrises(prices);

    public override string ToString() => m_AnalyticsKey;
}
