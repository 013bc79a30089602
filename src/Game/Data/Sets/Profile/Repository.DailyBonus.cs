/*
 * Works out when the next daily reward is due and how far the player has come. SetDailyInfo has to
 * be called before Refresh, which takes the hour from it and passes through UpdateServerTime to
 * SetRefreshTime, where the current time and the next change of day are set. The other methods
 * move the date of the last reward against that next change, and DaysPassed measures the distance
 * between the two.
 */
using System;
using System.Globalization;
using Engine;
using Game.Delivery;

partial class Repository
{
    /// <summary>A reward for every day, in rounds of five, with the hour at which a new day begins.</summary>
    [Serializable]
    public class DailyBonus
    {
        const int DaysInRound = 5;

        public bool IsEnabled;
        public bool IsAvailable;
        int m_CurrentReward;
        string m_LastRewardDate;
        DateTime m_ServerTime;
        DateTime m_NextUpdateDate;
        [NonSerialized] public Action UpdateCallback;
        DailyBonusInfo m_Info;

        /// <summary>The day within the round.</summary>
        public int CurrentReward
        {
            get => m_CurrentReward % DaysInRound;
            // Moves within the round and keeps the finished rounds: at 12 visits the day is 2, and
            // setting 4 gives 14.
            set => m_CurrentReward += value - CurrentReward;
        }

        public int ExactNumberOfDailyVisits { get => m_CurrentReward; set => m_CurrentReward = value; }
        public DateTime ServerCurrentTime => m_ServerTime;
        public DateTime NextRewardTime => m_NextUpdateDate;

        public DateTime LastRewardDate
        {
            get
            {
                if (m_LastRewardDate is not null && m_LastRewardDate.StringToDate(out var date))
                    return date;
                // Reading has a side effect here: a missing or unreadable date is replaced by the
                // current server time, which then stays.
                m_LastRewardDate = m_ServerTime.DateToString();
                return m_ServerTime;
            }
            set => m_LastRewardDate = value.DateToString();
        }

        public void SetDailyInfo(DailyBonusInfo info) => m_Info = info;

        /// <summary>
        /// Counts whole days and drops the sign, so a last reward dated after the next change
        /// counts as well.
        /// </summary>
        public int DaysPassed() => Math.Abs((m_NextUpdateDate - LastRewardDate).Days);

        public void PassCurrentDay()
        {
            LastRewardDate = m_NextUpdateDate;
            m_CurrentReward++;
        }

        public void SkipProgress()
        {
            // The earliest possible date has no day before it, and AddDays would throw if no time
            // had been set yet.
            LastRewardDate = m_ServerTime == default ? default : m_ServerTime.AddDays(-1);
            m_CurrentReward = 0;
        }

        public void ResetEvent()
        {
            SkipProgress();
            Refresh();
        }

        public void UnlockDay()
        {
            // Puts the last reward a day beyond the coming change; DaysPassed ignores which of the
            // two is later.
            LastRewardDate = m_NextUpdateDate.AddDays(1);
            Refresh();
        }

        public void Refresh() => UpdateServerTime(m_Info.refresh_time, m_Info.timespan_format);

        /// <summary>Goes by the device's time at once, and by the server's as soon as that is known.</summary>
        public void UpdateServerTime(string refreshTime, string format)
        {
            SetRefreshTime(World.Current.Time.LocalNow, refreshTime, format);
            if (TimeHelper.UseLocalTimeAsNetTime)
            {
                UpdateCallback?.Invoke();
                return;
            }
            TimeHelper.GetServerTime((time, isKnown) =>
            {
                if (isKnown)
                    SetRefreshTime(time, refreshTime, format);
                // Runs even if the server gave no time; the values from the device's clock then
                // remain.
                UpdateCallback?.Invoke();
            });
        }

        /// <exception cref="FormatException">The hour isn't written in that format.</exception>
        public void SetRefreshTime(DateTime time, string refreshTime, string format)
        {
            m_ServerTime = time;
            m_NextUpdateDate = time.Date + TimeSpan.ParseExact(refreshTime, format, CultureInfo.InvariantCulture);
            // With a change at 06:00, 05:00 leads to 06:00 the same day and 07:00 to 06:00 the
            // next. At exactly 06:00 the date stays on the same day.
            if (m_ServerTime > m_NextUpdateDate)
                m_NextUpdateDate = m_NextUpdateDate.AddDays(1);
            EngineLog.Info($"DAILY BONUS LOG: Current UTC Time: {m_ServerTime}");
            EngineLog.Info($"DAILY BONUS LOG: Refresh UTC Time: {m_NextUpdateDate}");
        }
    }
}
