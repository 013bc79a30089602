using System;
using System.Collections.Generic;
using Testing.Extentions;
using Velmora.BirdCollect;

namespace DataManagement;

public enum BirdStatus { Away = 0, ReadyToArrive = 1, Arrive = 2, WaitFeed = 3 }

/// <summary>The bird that brings things for collections.</summary>
[Serializable]
public class BirdCollectEventData : EventData
{
    int m_Index = -1;
    EventStatement m_EventStatement = EventStatement.InProgress;
    List<BirdCollectionData> m_CollectionDataList = [];
    BirdStatus m_BirdStatus;
    string m_NewCollectionElement = "";
    long m_TimeToArrive;
    int m_FlightCount;

    /// <summary>Only testers can change it.</summary>
    public int Index { get => m_Index; set => m_Index = Utils.PasswordIsActual() ? value : m_Index; }

    public EventStatement EventStatement => m_EventStatement;
    public List<BirdCollectionData> CollectionDataList => m_CollectionDataList;
    public BirdStatus BirdStatus { get => m_BirdStatus; set => m_BirdStatus = value; }

    /// <summary>What it has just brought; empty for nothing.</summary>
    public string NewCollectionElement { get => m_NewCollectionElement; set => m_NewCollectionElement = value; }

    /// <summary>In ticks of the local date, as are all dates here.</summary>
    public long TimeToArrive { get => m_TimeToArrive; set => m_TimeToArrive = value; }

    public int FlightCount { get => m_FlightCount; set => m_FlightCount = value; }
}
