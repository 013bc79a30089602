using System;

namespace Game.Events;

/// <summary>A span between two moments in unix seconds. Both ends lie outside.</summary>
[Serializable]
public struct TimeRange(long startTime, long endTime)
{
    public long m_StartTime = startTime;
    public long m_EndTime = endTime;

    public readonly DateTime StartTime => m_StartTime.UnixTimeStampToUtcDateTime();
    public readonly DateTime EndTime => m_EndTime.UnixTimeStampToUtcDateTime();

    /// <param name="now">Local or UTC.</param>
    public readonly bool Contains(DateTime now)
    {
        // In seconds: a setting may name one that no date can hold.
        var seconds = (now.ToUniversalTime() - DateTime.UnixEpoch).TotalSeconds;
        return m_StartTime < seconds && seconds < m_EndTime;
    }
}
