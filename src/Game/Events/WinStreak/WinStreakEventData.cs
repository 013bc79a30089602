using System;
using System.Collections.Generic;
using Engine;
using Game.Delivery;
using Game.Events;
using Game.Foundation;

namespace DataManagement;

/// <summary>Levels won in a row.</summary>
[Serializable]
public class WinStreakEventData : EventData
{
    [Serializable]
    public class WinStreakIntroInfo
    {
        public bool MetaPreviewShowed;
        public bool StartDialogShowed;
    }

    // Not used any more.
    public WinStreakEventInfo m_Info;
    public int m_DurationInHours;
    public DateTime m_StartEventDate;
    public bool m_PreviewShown;
    public int m_PreviewCount;

    string m_CurrentSkin;
    bool m_IsAvailable;
    int m_CurrentStreak;

    /// <summary>The number of stages.</summary>
    int _maxStreak;

    /// <summary>On the device's clock, however wrong that is. Empty where it isn't known.</summary>
    DateTime m_EndDate;
    KeptPeriod m_Event;

    Dictionary<string, WinStreakIntroInfo> m_SkinInfoDictionary;

    public string CurrentSkin => m_CurrentSkin;

    public bool IsAvailable() => m_IsAvailable;
    public int GetStreak() => m_CurrentStreak;
    public int GetClampedStreak(int max) => Math.Clamp(m_CurrentStreak, 0, max);
    public void SetStreak(int n) => m_CurrentStreak = Math.Min(n, _maxStreak);

    /// <summary>The event that the player takes part in is over, whatever else runs now.</summary>
    public bool IsOver => m_Event.TimeLeft(m_EndDate) <= TimeSpan.Zero;

    /// <summary>The event begins, or goes on.</summary>
    public void Validate(IWinstreakEventInfo eventInfo)
    {
        if (m_EndDate != default && IsOver)
            FinishEvent();
        m_EndDate = eventInfo.SecondsLeft > 0 ? m_Event.Begin(TimeSpan.FromSeconds(eventInfo.SecondsLeft)) : default;
        m_SkinInfoDictionary ??= [];
        m_IsAvailable = true;
        _maxStreak = eventInfo.Stages.Count;
        m_SkinInfoDictionary.TryAdd(eventInfo.Skin, new WinStreakIntroInfo());
        m_CurrentSkin = eventInfo.Skin;
    }

    public void IncreaseStreak(int n)
    {
        m_CurrentStreak = Math.Clamp(m_CurrentStreak + n, 0, _maxStreak);
        EngineLog.Info($"WINSTREAK EVENT LOG: Current Streak is {m_CurrentStreak}");
    }

    public void DropStreak()
    {
        m_CurrentStreak = 0;
        EngineLog.Info($"WINSTREAK EVENT LOG: Current Streak is dropped and equals {m_CurrentStreak}");
    }

    public void FinishEvent()
    {
        m_CurrentStreak = 0;
        m_EndDate = default;
        m_IsAvailable = false;
        if (IntroOf(m_CurrentSkin) is { } intro)
            intro.MetaPreviewShowed = false;
    }

    public bool StartDialogShowed(string skin) => IntroOf(skin) is { StartDialogShowed: true };
    public bool GetMetaPreviewState(string skin) => IntroOf(skin) is { MetaPreviewShowed: true };
    public void UpdateCurrentSkinDialogState(bool state) => UpdateSkinDialogState(m_CurrentSkin, state);

    public void UpdateSkinDialogState(string skin, bool state)
    {
        if (IntroOf(skin) is { } intro)
            intro.StartDialogShowed = state;
    }

    public void SetSkinMetaPreview(string skin)
    {
        if (IntroOf(skin) is { } intro)
            intro.MetaPreviewShowed = true;
    }

    WinStreakIntroInfo IntroOf(string skin) => skin is null ? null : m_SkinInfoDictionary?.GetValueOrDefault(skin);
}
