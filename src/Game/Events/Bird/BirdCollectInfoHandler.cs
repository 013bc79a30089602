using System;
using System.Linq;
using DataManagement;
using Engine;
using Game.Events;

namespace Velmora.BirdCollect;

public interface IBirdCollectInfoHandler
{
    /// <summary>The settings can be used, and the player has come far enough.</summary>
    bool ModuleIsReady { get; }

    IBirdCollectionViewHandler ViewHandler { get; }
    IBirdCollectionStatus StatusHandler { get; }

    void SetInfo(IBirdCollectInfo info);
}

/// <summary>Makes the bird's handlers anew for each record of settings.</summary>
public sealed class BirdCollectInfoHandler(IEventInfoHandler moduleInfoHandler) : IBirdCollectInfoHandler, IDisposable
{
    BirdCollectionHandler rules;
    BirdCollectionViewHandler viewHandler;

    public IEventInfoHandler Schedule => moduleInfoHandler;
    public bool ModuleIsReady { get; private set; }
    public IBirdCollectionViewHandler ViewHandler => viewHandler;
    public IBirdCollectionStatus StatusHandler { get; private set; }

    public void SetInfo(IBirdCollectInfo info)
    {
        ModuleIsReady = false;
        if (info?.Validate() != true)
            return;
        viewHandler?.Dispose();
        FollowClock(info);
        rules = new(info);
        StatusHandler = new BirdCollectionStatusHandler();
        viewHandler = new(info, rules, StatusHandler);
        ModuleIsReady = Profile.GameLevel >= info.RequiredLevel;
    }

    /// <summary>For developers: logs what the bird could bring, and one draw from that.</summary>
    public void GenerateElement()
    {
        var available = rules.GetAvailableElements();
        EngineLog.Info(string.Join(",", available.OrderBy(item => item.CollectionId, StringComparer.Ordinal).Select(item => item.CollectionItemId)));
        if (WeigthUtility.SelectItemFromWeightGroup(available) is { } drawn)
            EngineLog.Info($"{drawn.CollectionId} / {drawn.CollectionItemId}");
    }

    public void Dispose() => viewHandler?.Dispose();

    static void FollowClock(IBirdCollectInfo info)
    {
        var longest = info.GeneralBalanceParameter.CollectionsFlightDuration?.Max(flight => flight?.m_Value) ?? 0;
        if (BirdCollectionHandler.BirdEventData.FollowClock(TimeSpan.FromSeconds(longest)))
            DataManager<EventDataManager>.Data.SaveUnmarked();
    }
}

/// <summary>The bird has no dates: it comes for as long as its record says so.</summary>
public sealed class BirdEventInfoHandler : IEventInfoHandler
{
    public BirdCollectEventData Data => BirdCollectionHandler.BirdEventData;
    public int Index => Data.Index;
    public DateTime StartDate => default;
    public DateTime EndDate => default;

    public bool InProgress() => GetEventStatement() == EventStatement.InProgress;
    public EventStatement GetEventStatement() => Data.EventStatement;
}
