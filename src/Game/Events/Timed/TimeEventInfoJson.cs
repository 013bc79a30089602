using System;
using System.Security.Cryptography;
using System.Text;
using DataManagement;
using Game.Delivery;
using Game.Services;
using Meta.Core;

namespace Game.Events;

/// <summary>What the service says of an event. Its dates are UTC, so that neither a journey nor summer time moves them.</summary>
[Serializable]
public abstract class TimeEventInfoJson : IEquatable<TimeEventInfoJson>, IVersionDependent
{
    /// <summary>Equal for records that say the same.</summary>
    public string m_Hash = "";

    /// <summary>When it came, by the device's clock.</summary>
    public DateTime LastUpdateTime { get; private set; }

    public abstract DateTime EventStart { get; }
    public abstract DateTime EventFinish { get; }
    public abstract DateTime CurrentServerTime { get; }
    public abstract Version TargetVersion { get; }

    public Version AppVersion => Globals.AppVersion;

    /// <summary>Seconds by which the service's clock is ahead; 0 where it isn't known when the record came.</summary>
    public double LocalOffset => LastUpdateTime == DateTime.MinValue ? 0 : (CurrentServerTime - LastUpdateTime).TotalSeconds;

    static DateTime DeviceTime => TimeHelper.Now.ToUniversalTime();

    public abstract bool EventAvailability();
    public bool ValidateVersion() => TargetVersion <= AppVersion;

    /// <summary>Stamps a record that has just come.</summary>
    public void CreateTimeEventInfoJson() => (LastUpdateTime, m_Hash) = (DeviceTime, CalcHash());

    public string CalcHash()
    {
        using var algorithm = SHA256.Create();
        return GetHash(algorithm, GetBaseStringForHash());
    }

    public static string GetHash(HashAlgorithm hashAlgorithm, string input) =>
        string.IsNullOrEmpty(input) ? "" : Convert.ToHexStringLower(hashAlgorithm.ComputeHash(Encoding.UTF8.GetBytes(input)));

    /// <summary>The service's time; for testers the device's.</summary>
    public DateTime CalcCurrentTime() => TimeHelper.TesterOffset() is null ? DeviceTime.AddSeconds(LocalOffset) : DeviceTime;

    /// <summary>Also when the device's clock was set back since the record came.</summary>
    public bool InfoIsOutOfDate() => DeviceTime < LastUpdateTime || DeviceTime > LastUpdateTime + ServerPostRequest.DefaultInfoObsolescenceTime;
    public void SetInfoOutdated() => LastUpdateTime = DateTime.MinValue;

    public EventStatement GetEventStatement()
    {
        if (!ValidateVersion() || !EventAvailability())
            return EventStatement.NotAvailable;
        return new UnixDateRange(EventStart, EventFinish).DateRelativity(CalcCurrentTime()) switch
        {
            UnixDateRange.RelativityType.Before => EventStatement.InCooldown,
            UnixDateRange.RelativityType.Now => EventStatement.InProgress,
            _ => EventStatement.Completed,
        };
    }

    public virtual bool Equals(TimeEventInfoJson other) => other is not null && m_Hash == other.m_Hash;
    public override bool Equals(object obj) => Equals(obj as TimeEventInfoJson);
    public override int GetHashCode() => base.GetHashCode();
    public static bool operator ==(TimeEventInfoJson a, TimeEventInfoJson b) => a?.Equals(b) ?? b is null;
    public static bool operator !=(TimeEventInfoJson a, TimeEventInfoJson b) => !(a == b);

    /// <summary>The fields by which one record differs from another.</summary>
    protected abstract string GetBaseStringForHash();
}
