using System;
using System.Collections.Generic;
using Engine;

namespace Meta.Rooms;

// The least that the player's progress needs of rooms, which are still to be built. Whoever builds one takes its type out of here.

public enum RoomType { Story = 0, Special = 1, Holiday = 2 }

/// <summary>Describes one room.</summary>
public interface IRoomInfo
{
    Guid ID { get; }
    RoomType RoomType { get; }
    string KeyAnalytics { get; }
}

/// <summary>The rooms of one kind, in their order.</summary>
public abstract class BaseRoomCollection : Record
{
    static readonly Dictionary<RoomType, BaseRoomCollection> collections = [];

    static BaseRoomCollection() => World.OnNewWorld(collections.Clear);

    public abstract RoomType RoomType { get; }
    public abstract int Count { get; }

    public virtual void Initialize() => collections[RoomType] = this;

    public abstract IRoomInfo GetRoomInfoAt(int index);

    /// <summary>-1 for an unknown room.</summary>
    public abstract int GetIndexRoom(string ID);

    public Guid GetRoomId(int index) => GetRoomInfoAt(index)?.ID ?? Guid.Empty;
    public string GetRoomKey(int index) => GetRoomInfoAt(index)?.KeyAnalytics;

    public static bool TryGet(RoomType type, out BaseRoomCollection collection) => collections.TryGetValue(type, out collection) && collection != null;
}

/// <summary>A place in a room where one piece of furniture can be bought.</summary>
public abstract class FurnitureShopBase : Component
{
    public string m_ID;

    public Guid GetID() => Guid.Parse(m_ID);
    public abstract ProductBase GetProduct();
}
