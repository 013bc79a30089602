using System;
using DataManagement;

namespace Game.Events;

/// <summary>Knows when an event runs.</summary>
public interface IEventInfoHandler
{
    /// <summary>Of the event's room, among those of its kind.</summary>
    int Index { get; }

    DateTime StartDate { get; }
    DateTime EndDate { get; }

    /// <summary>From then on the next date counts. The event may have closed to the player before.</summary>
    DateTime CompleteDate => EndDate;

    bool InProgress() => GetEventStatement() == EventStatement.InProgress;
    EventStatement GetEventStatement();
}
