using System;
using Engine;
using Game.Foundation;

namespace GameCore;

/// <summary>A frame around the player's picture that the player owns.</summary>
[Serializable]
public class BaseFrameData
{
    public string m_FrameKey;

    public BaseFrameData() { }
    public BaseFrameData(string key) => m_FrameKey = key;

    public string FrameId => m_FrameKey;
    public virtual bool Available => true;

    /// <summary>Takes in the same frame, won again.</summary>
    public virtual bool TryMergeConditions(BaseFrameData other) => other is not null;
}

/// <summary>A frame for some time.</summary>
[Serializable]
public class TemporalFrameData : BaseFrameData
{
    public DateTime m_ExpirationDate;
    KeptPeriod m_Period;

    public TemporalFrameData() { }
    public TemporalFrameData(string key, DateTime expirationDate) : base(key)
    {
        m_ExpirationDate = expirationDate;
        m_Period.Begin();
    }

    public DateTime ExpirationDate => m_ExpirationDate;
    public TimeSpan TimeLeft => m_Period.TimeLeft(m_ExpirationDate);
    public override bool Available => TimeLeft > TimeSpan.Zero;

    /// <summary>The time left of both adds up.</summary>
    public override bool TryMergeConditions(BaseFrameData other)
    {
        if (other is null)
            return false;
        if (other is not TemporalFrameData temporal)
        {
            EngineLog.Error($"Not same frame type. Original type: {nameof(TemporalFrameData)} and merged: {other.GetType().Name}");
            return false;
        }
        m_ExpirationDate = m_Period.Extend(m_ExpirationDate, temporal.TimeLeft).ToLocalTime();
        return true;
    }
}
