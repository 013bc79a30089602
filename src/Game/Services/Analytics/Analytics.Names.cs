/*
 * Keeps the spellings of events, parameters, fixed values and player properties in one place for
 * the code that reports them. Event names and parameter names are separate groups, and Leaderboard
 * has its own pair of both. Room events are the exception to fixed text, as their names are put
 * together from the room type. Several parameter names differ here yet become one once
 * Analytics.NormalizeParam has cleaned them, so compare the cleaned forms before adding a name.
 */
using Meta.Rooms;

namespace Game.Services;

// The names under which things are reported. The service keeps them as they come: with another spelling, old reports and new ones would part.
public static partial class Analytics
{
    public static class Event
    {
        public const string GET_DAILY = "GetDaily";
        /// <summary>
        /// Raised by AnalyticsBehaviourPlugin when the profile has no first launch registered, with
        /// TIME and USER_ID as its parameters.
        /// </summary>
        public const string FIRST_LAUNCH = "FirstLaunch";
        public const string SKIP_DIALOG = "SkipDialog";
        public const string TASK = "Task";
        public const string PUSH_AGREEMENT = "pushagreement";
        public const string RATE_US = "rate_use";
        public const string NO_HP = "NoHp";
        public const string LEVEL_COMPLETE = "LvlComplete";
        public const string LEVEL_LOSE = "LvlDeath";
        public const string FEED_CAT_POINT = "FeedCatPoint";
        public const string IN_APP_PURCHASE = "InAppPurchase";
        public const string PURCHASER_EVENT = "PurchaseEvent";
        public const string PURCHASER_EVENT_ANALYTICS = "Purchase_";
        public const string LOADING = "loading";
        public const string AD_WATCH = "AdWatch";
        public const string TASK_REFRESH = "TaskRefresh";
        public const string NOVICE_CRYSTAL = "novice_crystal";
        public const string PUSH_PLAY = "push_play";
        public const string PUSH_SAVE = "push_save";
        public const string BANK_OPEN = "open_bank";
        public const string BEGIN_START_EVENT = "BeginStartEvent";
        public const string TASK_START_EVENT = "TaskStartEvent";
        public const string END_START_EVENT = "EndStartEvent";
        /// <summary>
        /// CurrencyLoggerBehaviour sends this name to both the product and the event service; the
        /// product copy has the extra parameter AAB.
        /// </summary>
        public const string BOOSTERS_REACH = "BoostersReach";
        /// <summary>
        /// CurrencyLoggerBehaviour reports earned crystals under this name to the product service,
        /// and under CRYSTALS_REACH to the event service. A change to one has to keep the other in
        /// mind.
        /// </summary>
        public const string COINS_REACH = "CoinReach";
        /// <summary>
        /// The product service's name for spent crystals; the event service gets CRYSTALS_SPEND for
        /// the same spending.
        /// </summary>
        public const string COIN_SPEND = "CoinSpend";
        /// <summary>
        /// Unlike crystals, gold goes to both services under one name, here and in GOLD_SPEND.
        /// </summary>
        public const string GOLD_REACH = "GoldReach";
        public const string GOLD_SPEND = "GoldSpend";
        public const string CRYSTALS_REACH = "CrystalsReach";
        public const string CRYSTALS_SPEND = "CrystalsSpend";
        public const string WINDOW_REGULAR_SALE = "WindowRegularSale";
        public const string CONVERSION_SALE = "WindowConversionSale";
        /// <summary>
        /// The value is what a report contains, so the member can be renamed without touching
        /// reports, but the text cannot.
        /// </summary>
        public const string TOC_SATAGE_COMPLETE = "toc_stage_complete";
        public const string TOC_START = "toc_start";
        public const string TOC_FRAME = "toc_frame";
        public const string DIAMOND_RUN_SHOW = "diamondrun_show";
        public const string DIAMOND_RUN_START = "diamondrun_start";
        public const string DIAMOND_RUN_END = "diamondrun_end";

        /// <summary>
        /// Special gives "SpecRoomStart"; any other type gives its enum name followed by
        /// "RoomStart". Renaming a member of RoomType therefore renames its events too.
        /// </summary>
        public static string GetRoomStartKeyByType(RoomType type) => $"{Prefix(type)}RoomStart";
        /// <summary>
        /// Uses the same prefix as the start key, so that the start and end of one room type can be
        /// matched.
        /// </summary>
        public static string GetRoomEndKeyByType(RoomType type) => $"{Prefix(type)}RoomEnd";

        /// <summary>
        /// An enum value without a name of its own turns into its number here.
        /// </summary>
        static string Prefix(RoomType type) => type == RoomType.Special ? "Spec" : $"{type}";
    }

    /// <summary>
    /// Many of these end in a colon and a space. NormalizeParam strips that ending and turns inner
    /// spaces into underscores, so "Target name: " becomes Target_name; names already written with
    /// underscores, such as "in_death_b1_use", pass unchanged. Letter case is kept, so names that
    /// differ in case stay apart.
    /// </summary>
    public static class Param
    {
        public const string AMOUNT = "amount: ";
        public const string METHOD = "method: ";
        public const string DAY_STREAK = "Day_streak: ";
        public const string AWARD_STREAK = "award_streak: ";
        /// <summary>
        /// Holds different kinds of value: CurrencyLogger gives the product service the time as it
        /// stands and the event service a Unix time stamp.
        /// </summary>
        public const string TIME = "Time: ";
        /// <summary>
        /// A different dictionary key from TIME, yet both are cleaned to Time. One event with both
        /// would end up with two parameters of the same name.
        /// </summary>
        public const string TIME_AGREEMENT = "Time : ";
        /// <summary>
        /// Cleaned to time, in lower case, and so distinct from TIME and TIME_AGREEMENT.
        /// </summary>
        public const string TIME_RATE_US = "time : ";
        public const string DIALOG = "Dailog";
        public const string RATE = "Rate";
        public const string SKIP_BY_BUTTON = "SkipByButton";
        public const string ROOM_ID = "RoomID: ";
        public const string ROOM_KEY = "RoomKey: ";
        public const string REASON = "Reason: ";
        public const string FURNITURE_KEY = "FurnitureKey: ";
        public const string FURNITURE_ID = "FurnitureID: ";
        public const string SKIN_ID = "SkinID: ";
        public const string ROOM_TYPE = "room_type";
        public const string CURRENCY_NAME = "currency_name";
        public const string ROOM_CHANGE_SKIN_TYPE = "change_skin_type";
        public const string ROOM_CHANGE_SKIN_VALUE = "change_skin_value";
        /// <summary>
        /// Cleaned to Level, whereas LEVEL_N becomes Level_N; the two stay separate parameters.
        /// </summary>
        public const string LEVEL_LEGACY = "Level: ";
        public const string STATUS = "status";
        public const string STATUS_LEGACY = "Status: ";
        /// <summary>
        /// Cleaned to status, the same name as STATUS, while STATUS_LEGACY becomes Status with a
        /// capital.
        /// </summary>
        public const string STATUS_RATE_US = "status: ";
        /// <summary>
        /// Cleaned to current_level, which is also the text of CURRENT_LEVEL.
        /// </summary>
        public const string CURRENT_LEVEL_COLON = "current level: ";
        public const string TOC_STAGE = "stage";
        public const string TOC_FRAME_ID = "id_frame";
        public const string TOC_LEVELS_PACK = "level_pack";
        public const string TOC_EVENT_COUNT = "toc_completed";
        public const string TOC = "toc";
        public const string LEVEL_N = "Level №";
        /// <summary>
        /// Cleaned to LevelVersion, which is not the same parameter as LEVEL_VERSION.
        /// </summary>
        public const string LEVEL_VER = "LevelVersion: ";
        public const string IS_FIRST_DEATH = "IsFirstDeath: ";
        public const string SCENE = "Scene: ";
        public const string TARGET_NAME = "Target name: ";
        public const string SPEND_COUNT = "Spend count: ";
        public const string COIN_REWARD = "CoinReward: ";
        public const string TRY_COUNT = "Trying count: ";
        public const string AVEREGE_TIME_SESSION = "Averege timeSession: ";
        public const string AVEREGE_SHUFFLES = "Avereges shuffle count: ";
        public const string REMAINING_TURN = "Remaining turn: ";
        public const string IN_WIN_HUMMER_USE = "InWin hummer use: ";
        public const string IN_WIN_ROCKET_USE = "InWin Rocket use: ";
        public const string IN_WIN_GLOVE_USE = "InWin Glove use: ";
        public const string IN_WIN_B1_USE = "InWin B1 use: ";
        public const string IN_WIN_B2_USE = "InWin B2 use: ";
        public const string IN_WIN_B3_USE = "InWin B3 use: ";
        public const string IN_DEATH_HUMMER_USE = "in_death_hummer_use";
        public const string IN_DEATH_ROCKET_USE = "in_death_rocket_use";
        public const string IN_DEATH_GLOVE_USE = "in_death_glove_use";
        public const string IN_DEATH_B1_USE = "in_death_b1_use";
        public const string IN_DEATH_B2_USE = "in_death_b2_use";
        public const string IN_DEATH_B3_USE = "in_death_b3_use";
        public const string EXTRA_TURN_BUY = "extra_turn_buy";
        public const string CB_USED = "cb_used";
        public const string SPEND_SC_COUNT = "spend_sc_count";
        public const string PURCH_SEQ = "purch_seq";
        public const string IS_FIRST_LOSE = "IsFisrtLose: ";
        public const string STAGE = "Stage";
        /// <summary>
        /// Cleaned to Product_id; EVENT_ANALYTICS_PRODUCT_ID differs from it by the case of its
        /// first letter.
        /// </summary>
        public const string PRODUCT_ID = "Product_id: ";
        public const string EVENT_ANALYTICS_PRODUCT_ID = "product_id";
        public const string IS_FIRST_IAP = "IsFirstIAP: ";
        public const string IS_SECOND_IAP = "IsSecondIAP: ";
        public const string TOTAL_IAP = "TotalIAP: ";
        public const string PAYMENT_AMOUNT = "Payment amount: ";
        public const string LAST_IAP = "LastIAP: ";
        public const string CURRENCY_CODE = "Currency: ";
        /// <summary>
        /// Analytics.Shown looks for this exact text and writes *** in the log in place of the
        /// value. Another spelling of the name would let the account into the log.
        /// </summary>
        public const string USER_ID = "user_id";
        public const string AD_TYPE = "AdType";
        public const string LEVEL_COHORT = "level_cohort";
        public const string LEVEL_VERSION = "level_version";
        public const string CURRENT_LEVEL = "current_level";
        public const string LEVEL_ID = "lvl_id";
        public const string LEVEL_TYPE = "level_type";
        public const string PLACE = "place";
        public const string FIRST_BONUS_ACTIVE = "1st_pay_bonus";
        public const string WINSTREAK_POINTS = "winstreak_points";
        public const string SHUFFLES = "shuffles_count";
        public const string OPEN_SALE = "open_sale";
        /// <summary>
        /// The same text as TOC_STAGE, so the two cannot stand side by side in one event's
        /// dictionary.
        /// </summary>
        public const string DIAMOND_RUN_STAGE = "stage";
        public const string DIAMOND_AUTO_COMPLETE = "auto_complete";
    }

    public static class Value
    {
        public const string WIN = "Win";
        public const string TIME_END = "Time_end";
        /// <summary>
        /// What NoneIfEmpty puts in place of a null or empty text, so that the parameter is still
        /// sent.
        /// </summary>
        public const string NONE = "none";
    }

    /// <summary>
    /// Inside this class, Event and Param mean the nested ones and hide those above. Take care with
    /// names found in both: Leaderboard.Param.PLACE is "place_result", while Param.PLACE is
    /// "place".
    /// </summary>
    public static class Leaderboard
    {
        public static class Event
        {
            public const string INTRO_START = "dcontest_intro_start";
            public const string TABLE_START = "dcontest_table_start";
            public const string TABLE_END = "dcontest_table_end";
        }

        public static class Param
        {
            public const string LEAGUE_START = "league_start";
            public const string LEAGUE_RESULT = "league_result";
            public const string LEVEL_RESULT = "level_result";
            public const string EVENT_TARGET = "dcontest_target_color";
            public const string POINTS = "dcontest_point";
            public const string PLACE = "place_result";
            public const string EVENT_ID = "dcontent_event_id";
        }
    }
}

public static class UserProperties
{
    public const string ATTRIBUTION_ID = "appsflyer_id";
    public const string REGISTRATION_DATE = "registration_date";
    public const string AAB_INDEX = "aab_index";
    public const string AAB_COHORT = "aab_cohort";
    public const string BOOSTERS = "boosters";
    /// <summary>
    /// CurrencyLogger sets this to the crystal balance after crystals are earned or spent.
    /// </summary>
    public const string GEM = "gem";
    /// <summary>
    /// Set in the same way as GEM, from the gold balance.
    /// </summary>
    public const string GOLD = "gold";
    public const string AD_COUNT = "ad_count";
    public const string IS_TESTER = "is_tester";
    public const string NOTIFICATIONS_ENABLED = "notifications_enabled";
    /// <summary>
    /// Masked in the log by Analytics.Shown, as USER_ID is.
    /// </summary>
    public const string USER_DEVICE_ID = "user_device_id";
    public const string PAYING_COHORT = "paying_cohort";
    public const string COMPLETED_TASKS = "completed_tasks";
    public const string COMPLETED_ROOMS = "completed_rooms";
    public const string COMPLETED_LEVELS = "completed_levels";
}
