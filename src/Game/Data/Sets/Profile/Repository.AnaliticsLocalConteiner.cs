/*
 * Records a player's attempts at a level and turns them into analytics events. AddNewTrying begins
 * an attempt; counters are changed by taking a copy with GetCurrentTrying and giving it back
 * through MergeLevelAnalitics. The reports of a win or a loss read the last attempt and totals
 * over the whole list, let AddEvents add the values of game events, and go through PushLevelEvent
 * to two adapters. A win then empties the list, a loss keeps it. Purchases, deaths and the other
 * reports are logged on the event object that the caller passes.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Engine;
using Game.Services;
using GameCore;

partial class Repository
{
    /// <summary>Counts what happens while the player tries a level, and reports it when the level is won or lost.</summary>
    [Serializable]
    public class AnaliticsLocalConteiner
    {
        public const string BOOSTER_ANALYTICS_STATUS_INFINITY = "Infinity";
        public const string BOOSTER_ANALYTICS_STATUS_UNUSED = "false";
        public const string BOOSTER_ANALYTICS_STATUS_USED = "true";
        const int MaxReportedStreak = 3;

        public enum LevelType { Normal = 0, Event = 1, CatsLevel = 2 }

        /// <summary>
        /// Counts purchases across levels; ClearStatistics leaves it alone.
        /// </summary>
        int m_total_iap_count;

        /// <summary>Not used any more.</summary>
        public string LastIAPTime;

        /// <summary>
        /// True until PushDeathEvent has reported once; a win doesn't set it back.
        /// </summary>
        public bool FirstDeath = true;

        /// <summary>Since the last win, oldest first.</summary>
        List<LevelAnalyticsData> m_LevelAttempts = [];

        /// <summary>
        /// True until the first loss is reported, and like FirstDeath not tied to a level.
        /// </summary>
        public bool IsFisrtMatchLose = true;

        /// <summary>Not used any more.</summary>
        public List<LevelAnalitics> AllLevelTry = [];

        /// <summary>The colour to collect, the event and the points of a player who takes part in the contest.</summary>
        public static (string TargetColor, string EventId, int Points) LeaderboardAnalyticsOnLevelComplete() =>
            DataManager<EventDataManager>.Data.TryGetEvent<Game.Events.LeaderboardEventData>(out var contest) && contest.IsCollecting
                ? ($"{(int)contest.GetEventTarget()}", $"{contest.EventIndex}", contest.Points.Count) : ("none", "none", 0);

        public static int TowerOfChampionsAnalyticsOnLevelComplete() => GameCore.TowerFloor.IsPlayed ? 1 : 0;

        // Saves of older versions may hold no list.
        List<LevelAnalyticsData> Attempts => m_LevelAttempts ??= [];

        public int TotalIAPsCount => m_total_iap_count;
        public int AttemptsCount => Attempts.Count;
        public int LevelID => Profile.GameLevel;

        /// <summary>A copy of the running attempt. Give it back with <see cref="MergeLevelAnalitics"/> after a change.</summary>
        public LevelAnalyticsData GetCurrentTrying
        {
            get
            {
                // Reading can change the list: when it is empty an attempt is added, and
                // AttemptsCount goes from 0 to 1.
                if (AttemptsCount == 0)
                    AddNewTrying();
                return Attempts[^1];
            }
        }

        /// <summary>
        /// Begins as Normal; another type comes in through MergeLevelAnalitics.
        /// </summary>
        public void AddNewTrying() => Attempts.Add(new LevelAnalyticsData(LevelType.Normal));

        public void MergeLevelAnalitics(LevelAnalyticsData attempt)
        {
            if (AttemptsCount == 0)
                AddNewTrying();
            // Replaces whatever is last, so no new attempt may be added between taking the copy
            // and giving it back.
            Attempts[^1] = attempt;
        }

        public void CountShuffle()
        {
            // The getter gives a struct copy, so the raised count would be lost without the merge.
            var attempt = GetCurrentTrying;
            attempt.ShuffleCount++;
            MergeLevelAnalitics(attempt);
        }

        public void CountRainbow()
        {
            var attempt = GetCurrentTrying;
            attempt.RainbowUsed++;
            MergeLevelAnalitics(attempt);
        }

        public void ClearStatistics() => m_LevelAttempts = [];
        public void IncreaseIAPCount() => m_total_iap_count++;

        /// <summary>
        /// Use is asked first, so an infinite booster that wasn't used reports false. Whether it is
        /// infinite is asked at the time of the report, not of the use.
        /// </summary>
        public string GetBoosterAnalyticsStatus(LevelAnalyticsData attempt, int index) =>
            !attempt.IsBoosterUsed(index) ? BOOSTER_ANALYTICS_STATUS_UNUSED
            : Profile.Boosters.IsBoosterInfinite(index) ? BOOSTER_ANALYTICS_STATUS_INFINITY
            : BOOSTER_ANALYTICS_STATUS_USED;

        public void PushLevelCompleteEvent(int levelId, string version, AnalyticsEvent analyticsEvent)
        {
            // With no attempts this is a default one: LevelType Normal, numbers 0 and null arrays,
            // which read as unused boosters. Unlike GetCurrentTrying it adds nothing to the list.
            var last = Attempts.LastOrDefault();
            var (targetColor, eventId, points) = LeaderboardAnalyticsOnLevelComplete();
            // The keys go out exactly as written, spelling, colons and spaces included; a changed
            // one would arrive as a different parameter. The session time is the last attempt's,
            // while shuffles appear both as a sum and for the last attempt: attempts with 2 and 3
            // shuffles give 5 and 3. Boosters 0 to 2 are reported as a status, 3 to 5 as a number
            // of uses.
            var parameters = new Dictionary<string, object>
            {
                ["Level №"] = levelId,
                ["LevelVersion: "] = version,
                ["level_type"] = last.LevelType,
                ["CoinReward: "] = last.CoinReward,
                ["Trying count: "] = AttemptsCount,
                ["Averege timeSession: "] = last.SessionTime,
                ["Avereges shuffle count: "] = Attempts.Sum(attempt => attempt.ShuffleCount),
                ["shuffles_count"] = last.ShuffleCount,
                ["Remaining turn: "] = last.RemainingTurn,
                ["InWin B1 use: "] = GetBoosterAnalyticsStatus(last, 0),
                ["InWin B2 use: "] = GetBoosterAnalyticsStatus(last, 1),
                ["InWin B3 use: "] = GetBoosterAnalyticsStatus(last, 2),
                ["InWin hummer use: "] = last.GetUsedBoostersCount(3),
                ["InWin Rocket use: "] = last.GetUsedBoostersCount(4),
                ["InWin Glove use: "] = last.GetUsedBoostersCount(5),
                ["extra_turn_buy"] = last.ExtraTurnBuy,
                ["cb_used"] = last.RainbowUsed,
                ["ads_reward_use"] = last.GetAdsRewardAnalytics(),
                ["dcontest_target_color"] = targetColor,
                ["dcontent_event_id"] = eventId,
                ["dcontest_point"] = points,
            };
            AddEvents(parameters);
            PushLevelEvent(new AnalyticsArgs("LvlComplete", parameters));
            // The win ends the series, so the next level counts its attempts from an empty list.
            ClearStatistics();
        }

        /// <summary>
        /// The list is kept, so attempts add up until the win: two losses and a win report 1, 2 and
        /// 3, if AddNewTrying was called for each attempt.
        /// </summary>
        public void PushLevelFailedEvent(int levelId, string version, AnalyticsEvent analyticsEvent)
        {
            var last = Attempts.LastOrDefault();
            var parameters = new Dictionary<string, object>
            {
                ["Level №"] = levelId,
                ["LevelVersion: "] = version,
                ["level_type"] = last.LevelType,
                ["Trying count: "] = AttemptsCount,
                ["Avereges shuffle count: "] = Attempts.Sum(attempt => attempt.ShuffleCount),
                ["shuffles_count"] = last.ShuffleCount,
                ["Remaining turn: "] = last.RemainingTurn,
                ["IsFisrtLose: "] = IsFisrtMatchLose,
                ["in_death_b1_use"] = GetBoosterAnalyticsStatus(last, 0),
                ["in_death_b2_use"] = GetBoosterAnalyticsStatus(last, 1),
                ["in_death_b3_use"] = GetBoosterAnalyticsStatus(last, 2),
                ["in_death_hummer_use"] = last.GetUsedBoostersCount(3),
                ["in_death_rocket_use"] = last.GetUsedBoostersCount(4),
                ["in_death_glove_use"] = last.GetUsedBoostersCount(5),
                ["extra_turn_buy"] = last.ExtraTurnBuy,
                ["cb_used"] = last.RainbowUsed,
                ["ads_reward_use"] = last.GetAdsRewardAnalytics(),
            };
            AddEvents(parameters);
            PushLevelEvent(new AnalyticsArgs("LvlDeath", parameters));
            // Cleared only after the report, which has to carry true the first time.
            IsFisrtMatchLose = false;
        }

        public void PushIAPEvent(string productId, double productCost, string message, bool isFirstBonusActive, AnalyticsEvent amplitudeEvent)
        {
            // The count before this purchase decides first and second: for the first one it is 0,
            // while TotalIAP already says 1.
            var before = m_total_iap_count;
            IncreaseIAPCount();
            var now = World.Current.Time.LocalNow;
            // LastIAP is in whole days, cut off, so 47 hours give 1. The stored purchase date must
            // still be the earlier one here, or the time would be measured from this purchase.
            // Outside a level the version is the text null, and reading level_type may add an
            // attempt.
            amplitudeEvent.Log(new AnalyticsArgs("InAppPurchase", new Dictionary<string, object>
            {
                ["Time: "] = now.ToInvariantCulture(),
                ["Product_id: "] = productId,
                ["IsFirstIAP: "] = before == 0,
                ["IsSecondIAP: "] = before == 1,
                ["TotalIAP: "] = m_total_iap_count,
                ["Payment amount: "] = (float)productCost,
                ["LastIAP: "] = (now - DataManager<PurchasingDataManager>.Data.m_LastPurchaseDate).Days,
                ["Reason: "] = message,
                ["1st_pay_bonus"] = isFirstBonusActive,
                ["LevelVersion"] = LevelManager.HasLevel ? LevelManager.Data.currentLevel.version : "null",
                ["level_type"] = GetCurrentTrying.LevelType,
            }));
        }

        public void PushDeathEvent(int levelId, AnalyticsEvent analyticsEvent)
        {
            analyticsEvent.Log(new AnalyticsArgs("NoHp", new Dictionary<string, object>
            {
                ["Time: "] = World.Current.Time.LocalNow, ["Level №"] = levelId, ["IsFirstDeath: "] = FirstDeath,
            }));
            FirstDeath = false;
        }

        public void PushBankOpenEvent(string place, AnalyticsEvent analyticsEvent) =>
            analyticsEvent.Log(new AnalyticsArgs("open_bank", new Dictionary<string, object> { ["place"] = place }));

        public void PushFeedCatStageEvent(int stage, AnalyticsEvent analyticsEvent)
        {
            // A null event is accepted here, and nothing is sent.
            if (analyticsEvent is not null)
                analyticsEvent.Log(new AnalyticsArgs("FeedCatPoint", new Dictionary<string, object> { ["Stage"] = stage }));
        }

        /// <summary>
        /// Writes into the caller's dictionary, so it has to run before the report is sent. The
        /// streak is added only when that event is found, toc in either case.
        /// </summary>
        static void AddEvents(Dictionary<string, object> parameters)
        {
            if (DataManager<EventDataManager>.Data.TryGetEvent<WinStreakEventData>(out var winStreak))
                parameters["winstreak_points"] = winStreak.GetClampedStreak(MaxReportedStreak);
            parameters["toc"] = TowerOfChampionsAnalyticsOnLevelComplete();
        }

        /// <summary>
        /// Both adapters get the same arguments object; the log line shows only its key, not the
        /// parameters.
        /// </summary>
        static void PushLevelEvent(AnalyticsArgs args)
        {
            AnalyticsManager.GetAdapter<EngineAnalyticsAdapter>().LogEvent(args);
            AnalyticsManager.LogEvent<EventAnalyticsAdapter>(args);
            EngineLog.Info($"[Analytics]: Log event: {args.Key}");
        }
    }
}
