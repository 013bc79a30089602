using System;
using Game.Delivery;

namespace Meta.Rooms;

/// <summary>Saves hold the values.</summary>
public enum RoomType { Story = 0, Special = 1, Holiday = 2 }

/// <summary>How a room is shown among the others. The last two are the cards' own, while something is downloaded.</summary>
public enum PreviewState { Locked = 0, Active = 1, Completed = 2, Loading = 3, LoadingPreview = 4 }

/// <summary>Describes one room.</summary>
public interface IRoomInfo
{
    Guid ID { get; }
    RoomType RoomType { get; }
    LocalizedString RoomName { get; }

    /// <summary>Names the room in analytics and in the save.</summary>
    string KeyAnalytics { get; }

    int FurnitureCount { get; }

    bool TryGetFurnitureProduct(Guid furnitureId, out FurnitureProductBase product);
}

public interface ISlideIndex
{
    int GetSlideIndex();
}
