using System;
using System.Collections.Generic;
using Game.Foundation;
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
    KeptPeriod m_Flight;

    /// <summary>Only testers can change it.</summary>
    public int Index { get => m_Index; set => m_Index = Utils.PasswordIsActual() ? value : m_Index; }

    public EventStatement EventStatement => m_EventStatement;
    public List<BirdCollectionData> CollectionDataList => m_CollectionDataList;
    public BirdStatus BirdStatus { get => m_BirdStatus; set => m_BirdStatus = value; }

    /// <summary>What it has just brought; empty for nothing.</summary>
    public string NewCollectionElement { get => m_NewCollectionElement; set => m_NewCollectionElement = value; }

    /// <summary>In ticks of the date in UTC.</summary>
    public long TimeToArrive { get => m_TimeToArrive; set => m_TimeToArrive = value; }

    public TimeSpan FlightLeft => m_Flight.TimeLeft(Arrival);

    DateTime Arrival
    {
        get
        {
            // An older version kept the local date, and nothing beside it.
            if (!m_Flight.HasBegun)
            {
                m_TimeToArrive = new DateTime(m_TimeToArrive, DateTimeKind.Local).ToUniversalTime().Ticks;
                m_Flight.Begin();
            }
            return new(m_TimeToArrive, DateTimeKind.Utc);
        }
    }

    public void FlyAway(TimeSpan flight)
    {
        m_TimeToArrive = m_Flight.Begin(flight).Ticks;
        m_BirdStatus = BirdStatus.Away;
    }

    /// <inheritdoc cref="KeptPeriod.FollowClock"/>
    public bool FollowClock(TimeSpan longest) => m_Flight.FollowClock(Arrival, longest);

    public int FlightCount { get => m_FlightCount; set => m_FlightCount = value; }
}
