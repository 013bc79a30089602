using System;
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Game.Services;

namespace Game.Events;

/// <summary>The settings of a win streak.</summary>
public interface IWinstreakEventInfo : ILiveOpsParams
{
    string Skin { get; }
    int StartLevel { get; }

    /// <summary>So many levels must be left for a player to join; 0 for any number.</summary>
    int MinLevelCount { get; }

    /// <summary>UTC.</summary>
    DateTime StartDate { get; }

    /// <inheritdoc cref="StartDate"/>
    DateTime EndDate { get; }

    /// <summary>What a streak of that length gives: counts by the keys of rewards.</summary>
    Dictionary<int, Dictionary<string, int>> Stages { get; }

    /// <summary>For a countdown, which ends a little early: when it is over, the date must have passed.</summary>
    double SecondsLeft => SecondsTo(EndDate);

    /// <inheritdoc cref="SecondsLeft"/>
    double SecondsToStart => SecondsTo(StartDate);

    static double SecondsTo(DateTime date) => (date - TimeHelper.NetNow.ToUniversalTime()).TotalSeconds + 1;
}

public class WinstreakEventInfo : IWinstreakEventInfo
{
    public const string EventKey = "winstreak";

    /// <summary>As the service told last; null without usable ones.</summary>
    public static WinstreakEventInfo Latest
    {
        get
        {
            var reader = new Reader();
            LiveOpsPresenter.UpdateImplParams(reader);
            return reader.Info;
        }
    }

    [JsonPropertyName("start_date")] public long m_StartDate;
    [JsonPropertyName("end_date")] public long m_EndDate;

    [JsonPropertyName("event_id")] public string EventId { get; set; }
    [JsonPropertyName("skin")] public string Skin { get; set; }
    [JsonPropertyName("start_level")] public int StartLevel { get; set; }
    [JsonPropertyName("min_level_count")] public int MinLevelCount { get; set; }
    [JsonPropertyName("stages")] public Dictionary<int, Dictionary<string, int>> Stages { get => field ?? []; set; }

    [JsonIgnore] public DateTime StartDate => DateOf(m_StartDate);
    [JsonIgnore] public DateTime EndDate => DateOf(m_EndDate);

    public bool Validate() => StartDate != default;

    /// <summary>The empty date for a number that no calendar holds.</summary>
    static DateTime DateOf(long seconds) =>
        seconds >= DateTimeOffset.MinValue.ToUnixTimeSeconds() && seconds <= DateTimeOffset.MaxValue.ToUnixTimeSeconds() ? seconds.UnixTimeStampToUtcDateTime() : default;

    sealed class Reader : ILiveOpsImpl
    {
        public WinstreakEventInfo Info { get; private set; }
        public string ImplKey => EventKey;
        public Type ParametersType => typeof(WinstreakEventInfo);

        public void UpdateParameters(ILiveOpsParams parameters) => Info = parameters.Validate() ? (WinstreakEventInfo)parameters : null;
        public void SetDefaultParameters() { }
    }
}
