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

    /// <summary>The room isn't begun yet, and <see cref="EndDate"/> is the last moment to begin it, not the event's end.</summary>
    bool IsToBeBegun => false;

    bool InProgress() => GetEventStatement() == EventStatement.InProgress;
    EventStatement GetEventStatement();
}
