using System;
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Game.Services;
using GameCore;

namespace Velmora.TowerOfChampions.Model;

public interface ITowerOfChampionsInfo
{
    bool Enabled { get; }

    /// <summary>A round ends then. Without it none begins.</summary>
    RegularEventDateInfo NewLevelsReleaseDate { get; }

    /// <summary>Seconds that a round lasts at least.</summary>
    int MinDuration { get; }

    /// <summary>Seconds for which a frame that was won can be worn.</summary>
    int FrameDuration { get; }
    RewardInfo Reward { get; }
    Pack[] Packs { get; }
}

/// <summary>What the service says of the tower.</summary>
public class TowerOfChampionsInfo : ITowerOfChampionsInfo, ILiveOpsParams
{
    public TowerOfChampionsInfo() { }
    public TowerOfChampionsInfo(bool enabled) => Enabled = enabled;

    [JsonPropertyName("enabled")] public bool Enabled { get; set; }
    [JsonPropertyName("new_levels_release_date")] public RegularEventDateInfo NewLevelsReleaseDate { get; set; }
    [JsonPropertyName("min_duration")] public int MinDuration { get; set; }
    [JsonPropertyName("frame_duration")] public int FrameDuration { get; set; }
    [JsonPropertyName("rewards")] public RewardInfo Reward { get; set; }
    [JsonPropertyName("packs")] public Pack[] Packs { get; set; }

    public bool Validate() => Enabled;
}

/// <summary>A moment of every week, by the player's own clock.</summary>
public class RegularEventDateInfo
{
    /// <summary>0 is Sunday.</summary>
    [JsonPropertyName("day_of_week")] public int DayOfWeek { get; set; }

    /// <summary>Seconds after midnight.</summary>
    [JsonPropertyName("time_of_day")] public int TimeOfDay { get; set; }

    public DateTime NextAfter(DateTime now)
    {
        var moment = now.Date.AddDays(((DayOfWeek - (int)now.DayOfWeek) % 7 + 7) % 7).AddSeconds(TimeOfDay);
        return moment < now ? moment.AddDays(7) : moment;
    }
}

/// <summary>What waits at the top.</summary>
[Serializable]
public class RewardInfo
{
    [JsonInclude, JsonPropertyName("frames")] string[] m_Frames;
    [JsonInclude, JsonPropertyName("chest")] Dictionary<string, int> m_Rewards;

    /// <summary>The keys of the frames, of which the player chooses one.</summary>
    [JsonIgnore] public string[] Frames => m_Frames ?? [];

    /// <summary>The chest: counts by the keys of rewards.</summary>
    [JsonIgnore] public Dictionary<string, int> Rewards { get => m_Rewards ?? []; set => m_Rewards = value; }

    public void SetFrames(string[] frames) => m_Frames = frames;

    public RewardInfo Copy() => new() { m_Frames = Array.FindAll(Frames, frame => !string.IsNullOrEmpty(frame)), m_Rewards = new(Rewards) };
}

/// <summary>The floors of one round.</summary>
[Serializable]
public class Pack
{
    [JsonInclude, JsonPropertyName("id")] string m_Id;
    [JsonInclude, JsonPropertyName("floors")] Floor[] m_Floors;

    public Pack() { }
    public Pack(string id, Floor[] floors) => (m_Id, m_Floors) = (id, floors);

    [JsonIgnore] public string Id => m_Id;

    /// <summary>From the bottom up.</summary>
    [JsonIgnore] public Floor[] Floors => m_Floors ?? [];

    [JsonIgnore] public bool CanBePlayed => TowerOfChampionsLevelLoader.IsPackId(Id) && Floors.Length > 0 && Array.TrueForAll(Floors, floor => floor is not null);
}

[Serializable]
public class Floor
{
    [JsonInclude, JsonPropertyName("number")] int m_Number;
    [JsonInclude, JsonPropertyName("level")] int m_Level;
    [JsonInclude, JsonPropertyName("is_safe")] bool m_IsSafe;

    public Floor() { }
    public Floor(int number, int level, bool safe)
    {
        m_Number = number;
        m_Level = level;
        m_IsSafe = safe;
    }

    /// <summary>From 1.</summary>
    [JsonIgnore] public int Number => m_Number;

    /// <summary>The id of its level within the pack.</summary>
    [JsonIgnore] public int Level => m_Level;

    /// <summary>A loss here costs no floor. Nobody falls from the first.</summary>
    [JsonIgnore] public bool IsSafe => m_IsSafe || m_Number < 2;
}
