using System;

namespace Game.Foundation;

/// <summary>
/// What lasts, or is waited for, until a date, while the clock may be wrong. Time that has passed stays passed, so a clock that
/// is set back makes no period longer; and once it shows again what it had shown, it has taken nothing from the period either.
/// </summary>
/// <remarks>Saved beside its date. One that an older save doesn't hold yet is ready as it is.</remarks>
[Serializable]
public struct KeptPeriod
{
    /// <summary>The clock at the last look, in UTC.</summary>
    DateTime m_Seen;

    /// <summary>How far the clock has been set back since the period began.</summary>
    TimeSpan m_SetBack;

    /// <summary>For a wait that is known only by its start. One that is yet to start began under a clock that was ahead, and holds nobody up.</summary>
    /// <param name="start">On the same clock as <paramref name="now"/>.</param>
    /// <param name="seconds">That it takes.</param>
    /// <param name="now">The time.</param>
    public static bool IsOver(DateTime start, double seconds, DateTime now) => (now - start).TotalSeconds is var passed && (passed < 0 || passed >= seconds);

    /// <summary>False also in what an older version saved.</summary>
    public readonly bool HasBegun => m_Seen != default;

    /// <summary>Begins anew.</summary>
    /// <returns>The end, in UTC: neither a journey nor summer time changes how long it takes. What never ends does so with the calendar.</returns>
    public DateTime Begin(TimeSpan length = default)
    {
        (m_Seen, m_SetBack) = (TimeHelper.UtcNow, TimeSpan.Zero);
        var longest = DateTime.MaxValue - m_Seen;
        return m_Seen + (length < longest ? length : longest);
    }

    /// <summary>Adds to what is left.</summary>
    /// <returns>The new end, in UTC.</returns>
    public DateTime Extend(DateTime end, TimeSpan span) => Begin(TimeLeft(end) is { Ticks: > 0 } left ? left + span : span);

    /// <summary>Zero or less when the time is over. A local date follows the player to another time zone.</summary>
    public TimeSpan TimeLeft(DateTime end)
    {
        FollowClock(end);
        return end.ToUniversalTime() - m_Seen - m_SetBack;
    }

    /// <summary>When it ends if the clock stays as it is now.</summary>
    public DateTime EndOnThisClock(DateTime end)
    {
        FollowClock(end);
        return end - m_SetBack;
    }

    /// <summary>Notes what the clock shows.</summary>
    /// <param name="end">Of the period.</param>
    /// <param name="longest">What the whole period may last, where that is known.</param>
    /// <returns>Whether the clock was changed. Whoever keeps the period saves it then.</returns>
    public bool FollowClock(DateTime end, TimeSpan? longest = null)
    {
        var known = m_SetBack;
        var passed = TimeHelper.UtcNow - m_Seen;
        if (passed < TimeSpan.Zero)
            m_SetBack -= passed;
        // Nobody can tell a clock that is put right from a long absence. What was left before is left still, and not more.
        else if (passed > m_SetBack / 2)
            m_SetBack = passed < m_SetBack ? m_SetBack - passed : TimeSpan.Zero;
        m_Seen += passed;
        if (longest is { } most && end.ToUniversalTime() - m_Seen - m_SetBack is var left && left > most)
            m_SetBack += left - most;
        return (m_SetBack - known).Duration() > TimeSpan.FromSeconds(1);
    }
}
