using System;
using Game.Delivery;
using Game.Foundation;

partial class Currency
{
    /// <summary>Lives. They come back one by one on the device's clock, and none is spent while they are unlimited.</summary>
    [Serializable]
    public class Live : Currency
    {
        public const int ONE_LIVE_RECOVERY_DURATION = 1800;
        public const int DEFAULT_MAX_LIVE_COUNT = 5;
        public const string LIVE_KEY = "live";

        int m_MaxLiveCount = DEFAULT_MAX_LIVE_COUNT;
        DateTime m_RecoveryNextLiveDate;
        DateTime m_UnlimitedEnding;
        KeptPeriod m_Recovery, m_Unlimited;

        public Live() { }
        public Live(int count) : base(count) { }

        [field: NonSerialized] public event Action OnLiveBecameUnlimited;

        public int MaxLiveCount => m_MaxLiveCount;

        public override int Count
        {
            get => IsUnlimited() ? m_MaxLiveCount : m_Count;
            set
            {
                if (value == m_Count || value < m_Count && IsUnlimited())
                    return;
                value = Math.Clamp(value, 0, m_MaxLiveCount);
                OnCurrencyCountChange.Tell(m_Count, value);
                m_Count = value;
            }
        }

        /// <summary>To the end of unlimited lives, or else to the next one.</summary>
        public TimeSpan TimeToChange => GetUnlimitedRemainingDuration(out var unlimited) ? unlimited : TimeToNextLive;

        TimeSpan TimeToNextLive => m_Recovery.TimeLeft(m_RecoveryNextLiveDate);

        public override string CurrencyLocalizedName() => (LocalizedString)Texts.UiGeneral.Meta.Gold;

        public override void SetCount(int count) => base.SetCount(Math.Clamp(count, 0, m_MaxLiveCount));

        /// <summary>Unlimited lives show the cap, which may be above what the player has: spending must not count down from there.</summary>
        private protected override void Take(int amount)
        {
            if (!IsUnlimited())
                base.Take(amount);
        }

        public bool IsUnlimited() => GetUnlimitedRemainingDuration(out _);

        /// <summary>A higher cap brings the lives by which it is higher.</summary>
        public void SetMaxCount(int maxCount)
        {
            var more = maxCount - m_MaxLiveCount;
            m_MaxLiveCount = maxCount;
            m_Count = more < 0 ? Math.Min(maxCount, Count) : m_Count + more;
        }

        public void SetDefaultMaxCount()
        {
            SetMaxCount(DEFAULT_MAX_LIVE_COUNT);
            UpdateViewedCount();
        }

        public void CheckMaxLiveCount() => m_MaxLiveCount = Math.Max(m_MaxLiveCount, DEFAULT_MAX_LIVE_COUNT);

        /// <summary>Before lives are counted. True when the clock was changed, which has to be saved.</summary>
        public bool FollowClock() =>
            m_Unlimited.FollowClock(m_UnlimitedEnding) | m_Recovery.FollowClock(m_RecoveryNextLiveDate, longest: TimeSpan.FromSeconds(ONE_LIVE_RECOVERY_DURATION));

        public bool LivesIsRecovered() => Count >= m_MaxLiveCount;

        /// <summary>How many lives have come back since the last was counted, and how long the next one takes.</summary>
        /// <returns>Whether the lives are full with them.</returns>
        public bool GetRemainingTimeToRecoverLive(out TimeSpan spanToNearestLive, out int recoveredLives)
        {
            (spanToNearestLive, recoveredLives) = (TimeSpan.Zero, 0);
            if (LivesIsRecovered())
                return true;
            var left = TimeToNextLive.TotalSeconds;
            if (left > 0)
            {
                spanToNearestLive = TimeSpan.FromSeconds(left);
                return false;
            }
            var (further, begun) = Math.DivRem((long)Math.Round(-left), ONE_LIVE_RECOVERY_DURATION);
            recoveredLives = (int)Math.Min(1 + further, int.MaxValue);
            spanToNearestLive = TimeSpan.FromSeconds(ONE_LIVE_RECOVERY_DURATION - begun);
            return Sum(recoveredLives, Count) >= m_MaxLiveCount;
        }

        /// <summary>Whether to remind the player when all lives are back, and in how many seconds.</summary>
        public bool CanSendNotification(out int recoveryTime)
        {
            recoveryTime = 0;
            if (LivesIsRecovered())
                return false;
            var total = TimeToNextLive.TotalSeconds + (m_MaxLiveCount - Count - 1) * ONE_LIVE_RECOVERY_DURATION;
            if (total <= m_Unlimited.TimeLeft(m_UnlimitedEnding).TotalSeconds)
                return false;
            recoveryTime = (int)total;
            return true;
        }

        public void SetRecoveryNextLiveDate() => SetRecoveryNextLiveDate(TimeSpan.FromSeconds(ONE_LIVE_RECOVERY_DURATION));
        public void SetRecoveryNextLiveDate(TimeSpan span) => m_RecoveryNextLiveDate = m_Recovery.Begin(span);

        public bool GetUnlimitedRemainingDuration(out TimeSpan span)
        {
            span = m_Unlimited.TimeLeft(m_UnlimitedEnding);
            return span > TimeSpan.Zero;
        }

        /// <summary>Adds to what is left of an earlier one.</summary>
        /// <param name="value">How long.</param>
        /// <param name="sendCallback">False leaves the counter as it is, until <see cref="ShowUnlimited"/>.</param>
        public void AppendUnlimitedLiveDuration(TimeSpan value, bool sendCallback = true)
        {
            viewedCount ??= m_Count;
            m_UnlimitedEnding = m_Unlimited.Extend(m_UnlimitedEnding, value);
            m_Count = Math.Max(m_Count, Math.Min(DEFAULT_MAX_LIVE_COUNT, m_MaxLiveCount));
            SetRecoveryNextLiveDate(TimeSpan.Zero);
            if (sendCallback)
                ShowUnlimited();
        }

        public void ShowUnlimited()
        {
            UpdateViewedCount();
            OnLiveBecameUnlimited.Tell();
        }
    }
}
