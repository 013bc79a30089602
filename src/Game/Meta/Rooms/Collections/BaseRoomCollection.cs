using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Meta.Rooms;

/// <summary>The rooms of one kind, in their order.</summary>
public abstract class BaseRoomCollection : Record
{
    static readonly Dictionary<RoomType, Type> typeCollections = [];
    static readonly Dictionary<Type, BaseRoomCollection> m_MainCollections = [];

    static BaseRoomCollection() => World.OnNewWorld(() =>
    {
        typeCollections.Clear();
        m_MainCollections.Clear();
    });

    public abstract RoomType RoomType { get; }
    public abstract int Count { get; }

    // ---- the collections in use

    /// <summary>Takes the collection into use, in place of an earlier one of its class.</summary>
    public virtual void Initialize()
    {
        if (m_MainCollections.Remove(GetType()))
            EngineLog.Info($"Replace room collection of type: [{GetType().Name}]");
        typeCollections.TryAdd(RoomType, GetType());
        m_MainCollections.Add(GetType(), this);
    }

    public static bool TryGet(RoomType type, out BaseRoomCollection collection)
    {
        if (typeCollections.TryGetValue(type, out var kind))
            return TryGet(kind, out collection);
        EngineLog.Warning($"RoomType ({type}) in type collections not found!");
        collection = null;
        return false;
    }

    public static bool TryGet(Type kind, out BaseRoomCollection collection) => m_MainCollections.TryGetValue(kind, out collection) && collection != null;

    public static bool TryGet<T>(out T collection) where T : BaseRoomCollection => (collection = m_MainCollections.GetValueOrDefault(typeof(T)) as T) != null;

    // ---- its rooms

    public abstract IRoomInfo GetRoomInfoAt(int index);

    /// <summary>Says nothing in the log when there is none.</summary>
    public abstract bool TryGetRoomInfo(int index, out IRoomInfo roomInfo);

    /// <summary>-1 for an unknown room.</summary>
    public abstract int GetIndexRoom(string ID);

    public T GetRoomInfoAt<T>(int index) where T : class => GetRoomInfoAt(index) as T;
    public bool TryGetRoomInfoAt<T>(int index, out T info) where T : class => (info = GetRoomInfoAt<T>(index)) is not null;

    public int GetLastRoomIndex() => Count - 1;
    public Guid GetRoomId(int index) => GetRoomInfoAt(index)?.ID ?? Guid.Empty;
    public string GetRoomKey(int index) => GetRoomInfoAt(index)?.KeyAnalytics;

    // ---- where the player is

    /// <summary>The room that the player works on.</summary>
    public abstract bool GetActiveRoomIndex(out int index);

    /// <summary>The room that is shown. It counts among the rooms of the kind that is shown, which need not be this one.</summary>
    public virtual int GetCurrentIndexRoom() => Progress.GetCurrentRoomIndex(Progress.m_CurrentRoomType);

    public IRoomInfo GetCurrentRoomInfo() => GetRoomInfoAt(GetCurrentIndexRoom());
    public bool TryGetCurrentRoomInfo(out IRoomInfo info) => TryGetCurrentRoomInfo<IRoomInfo>(out info);
    public bool TryGetCurrentRoomInfo<T>(out T info) where T : class => (info = GetCurrentRoomInfo() as T) is not null;

    /// <summary>The last of the finished rooms.</summary>
    public bool GetLastRoomInfo(out IRoomInfo info) => GetLastRoomInfo<IRoomInfo>(out info);

    /// <inheritdoc cref="GetLastRoomInfo(out IRoomInfo)"/>
    public bool GetLastRoomInfo<T>(out T info) where T : class
    {
        var last = Enumerable.Range(0, Count).LastOrDefault(index => Progress.RoomIsCompleted(RoomType, index), -1);
        return (info = last < 0 ? null : GetRoomInfoAt<T>(last)) is not null;
    }

    /// <summary>False for a collection without rooms.</summary>
    public virtual bool GetPreviewState(int index, out PreviewState state)
    {
        state = PreviewState.Locked;
        if (!GetActiveRoomIndex(out var active))
        {
            // So it is for good, once the story is finished.
            EngineLog.Warning($"Cant get actual room index state on {this}");
            if (Count == 0)
            {
                EngineLog.Error($"Cant get last room index state on {this}");
                return false;
            }
        }
        var saved = Progress.GetRoomsData(RoomType).GetValueOrDefault($"{GetRoomId(index)}");
        state = StateOf(index, active, saved is { IsStarted: true }, saved is { IsCompleted: true });
        return true;
    }

    protected virtual PreviewState StateOf(int index, int active, bool isStarted, bool isCompleted)
    {
        if (Globals.SendBuildLogs)
            EngineLog.Info($"BUILD LOG: actual index is [{active}]!");
        if (isCompleted)
            return PreviewState.Completed;
        return index > active ? PreviewState.Locked : PreviewState.Active;
    }
}

/// <summary>Stands in a scene for the rooms of one kind.</summary>
public abstract class RoomCollectionInfo : Component
{
    public abstract RoomType RoomType { get; }

    public void GetCollection(Action<BaseRoomCollection, bool> callback)
    {
        if (callback is null)
            return;
        var isFound = BaseRoomCollection.TryGet(RoomType, out var collection);
        callback(collection, isFound);
    }
}
