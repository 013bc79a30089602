/*
 * Holds the saved state of the player's profile and the simple operations on it; the class's other
 * parts work on the fields declared here. Fields marked NonSerialized are caches built again from
 * saved text. Several lists and objects may be null and are made by the first member that needs
 * them, so go through the members rather than the fields. Few members save by themselves, as the
 * UserName getter does when it makes a name; after the plain setters the caller has to see to it.
 */
using System;
using System.Collections.Generic;
using DataManagement;
using Engine;
using Game.Foundation;
using Game.Services;
using GameCore;
using Meta.RemoveProfile;
using Shared;
using Velmora;

/// <summary>The player's profile: the level reached, boosters, name and picture, and all that is said to happen once.</summary>
[Serializable]
public partial class Repository : DataManager<Repository>
{
    // Saves hold these fields in this order.
    public bool m_FirstCapitalReceivedCrystal;
    public bool m_ExtraMovesTutorial;
    public bool m_IsTester;
    public DateTime m_RegistrationDate;
    public bool m_IsFirstLaunch;
    public List<string> m_RegisteredVersions = [];
    /// <summary>
    /// A readable version, so the first call of RegisterVersion with any other one counts as a
    /// change and sets m_RegistrationDateAtVersion.
    /// </summary>
    public string m_LastRegisteredVersion = "0.0.0";
    public DateTime m_RegistrationDateAtVersion;
    public int m_LevelCohortCount;
    public int levelsTryCount;
    public bool m_useTestData;
    /// <summary>
    /// Used by ReadLiveOps only when there are no readable settings; it then supplies the player's
    /// tests.
    /// </summary>
    public VelmABTestData m_ABTestData;
    [NonSerialized] ABTestUserInfo _aBTestUserInfo;
    public string m_TestLiveOpsResponceJsonContainer;
    /// <summary>
    /// Kept as text and parsed by ReadLiveOps; replaced as a whole by SetLiveOpsData.
    /// </summary>
    public string m_LiveOpsResponceJsonContainer;
    [NonSerialized] LiveOpsResponceJsonContainer _liveOpsData;
    public string m_CountryCode;
    public RemoveProfileData m_RemoveProfileDate;
    /// <summary>
    /// May be null; GetTrigger and RemoveTrigger make the list when they need it.
    /// </summary>
    public List<string> m_Triggers;
    public string m_ConversionMediaSource = "organic";
    public int levelsCompletedCount;
    public int interstitialAdsCount;
    public int rewardAdsCount;
    /// <summary>
    /// Set it through LastRewardShownDate, or m_SinceReward isn't started along with it.
    /// </summary>
    public DateTime _lastRewardShownDate;
    public List<string> m_ReadMail = [];
    public BoostersInfo m_Boosters = new();
    public AnaliticsLocalConteiner AnaliticsConteiner = new();
    /// <summary>
    /// Boosters are looked up here by their names to find out whether they are unlimited.
    /// </summary>
    public TimeLimitedManager m_TimeLimitedManager = new();
    public int m_GameLevel;
    /// <summary>
    /// The default value means that no visit is known, and WasAbsentForALongTime then answers
    /// false.
    /// </summary>
    public DateTime m_LastVisitDate;
    /// <summary>
    /// Zero stands for "not set": WasAbsentForALongTime then stores the length that its caller
    /// gives. With these 14 days that argument is ignored.
    /// </summary>
    public TimeSpan m_CritIntervalBetweenVisits = TimeSpan.FromDays(14);

    /// <summary>Not used any more.</summary>
    public DateTime m_LastLevelsUpdate;

    public List<UserProfile.Json.UserAnalyticsEvent> m_DefferedAnalytics = [];
    public List<string> m_AuthenticatedSystems = [];
    public string m_AvatarId;
    public BaseFrameData m_Frame;
    public Dictionary<string, BaseFrameData> m_AvailableFrames;
    public string m_UserName;
    public int m_TestSecondsOffset;
    public int WarningLoseCount;
    public bool InterimRewardsEnable;
    public bool NeedGiveRewards;
    public int RewardLvl;

    /// <summary>The room whose gift is due.</summary>
    public string RewardRoomId;

    public UserResponceType m_UserNotificationsRespnceType;
    /// <summary>
    /// Takes whatever number DeclineNotificationPermissionRequest is given; it isn't counted up
    /// there.
    /// </summary>
    public int m_NotificationsRequestDeclineCount;
    public DailyBonus DailyBonusData = new();
    public bool m_DidTheUserRateUs;
    /// <summary>
    /// Each refusal puts the next request for a rating 25 levels later: none gives level 25, two
    /// give 75.
    /// </summary>
    public int m_RequestDeclineCount;
    KeptPeriod m_SinceReward;

    public Repository() { }
    public Repository(FieldDataRepository repository) : base(repository) { }

    /// <summary>The next level to play.</summary>
    public int GameLevel { get => m_GameLevel; set => m_GameLevel = value; }

    public int LevelTryCount { get => levelsTryCount; set => levelsTryCount = value; }
    public int LevelCompletedCount { get => levelsCompletedCount; set => levelsCompletedCount = value; }
    public int LevelCohortCount { get => m_LevelCohortCount; set => m_LevelCohortCount = value; }
    public bool IsCheckExtraMovesTutorial { get => m_ExtraMovesTutorial; set => m_ExtraMovesTutorial = value; }
    public bool FirstCapitalReceivedCrystal { get => m_FirstCapitalReceivedCrystal; set => m_FirstCapitalReceivedCrystal = value; }
    public string CountryCode { get => m_CountryCode; set => m_CountryCode = value; }
    public DateTime LastRewardShownDate
    {
        get => _lastRewardShownDate;
        set
        {
            _lastRewardShownDate = value;
            // Starts the measured period together with the date, since TimeSinceReward needs both.
            m_SinceReward.Begin();
        }
    }

    public TimeSpan TimeSinceReward
    {
        get
        {
            m_SinceReward.FollowClock(_lastRewardShownDate, longest: TimeSpan.Zero);
            // The period knows only the time left until a date. For a date in the past that is
            // turned round by the minus sign, giving the time since then.
            return -m_SinceReward.TimeLeft(_lastRewardShownDate);
        }
    }

    public int TimeHelperOffset => m_TestSecondsOffset;
    public string ConversionMediaSource => m_ConversionMediaSource;
    public BoostersInfo Boosters => m_Boosters;
    public TimeLimitedManager TimeLimitedManager => m_TimeLimitedManager;

    public static DateTime Now => TimeHelper.Now;

    public void SetTimeHelperOffset(int seconds) => m_TestSecondsOffset = seconds;
    public void SetConversionMediationSource(string source) => m_ConversionMediaSource = source;

    /// <summary>The level that is loaded, else the next one to play.</summary>
    public int GetCurrentLevel() => LevelManager.HasLevel && LevelManager.Data.currentLevel.levelId is > 0 and var id ? id : m_GameLevel;

    public override int[] ComparstionValues() => [m_GameLevel, levelsTryCount];

    // ---- what happens once

    public void SetTrigger(string id)
    {
        // The check also makes the list if it is null, so Add can rely on it. As each id goes in
        // only once, a single Remove is enough to clear it.
        if (!GetTrigger(id))
            m_Triggers.Add(id);
    }

    public bool GetTrigger(string id) => (m_Triggers ??= []).Contains(id);
    public void RemoveTrigger(string id) => (m_Triggers ??= []).Remove(id);

    // ---- mail

    public void AddReaLetter(string letterId) => m_ReadMail.Add(letterId);
    public bool MailIsRead(string letterId) => m_ReadMail.Contains(letterId);
    public void ClearReadMail() => m_ReadMail.Clear();

    /// <summary>A copy; false when it is empty.</summary>
    public bool GetReadMail(out List<string> letters)
    {
        // The caller's list outlives ClearReadMail, and changes to it don't reach the profile.
        letters = [.. m_ReadMail];
        return letters.Count > 0;
    }

    // ---- the ways in which the player has signed in

    public bool GetAuthSystemValue(string key) => (m_AuthenticatedSystems ??= []).Contains(key);

    public void SetAuthSystemValue(string key, bool value)
    {
        (m_AuthenticatedSystems ??= []).Remove(key);
        // The key was taken out just before, so setting true twice doesn't list it twice, and
        // false simply leaves it out.
        if (value)
            m_AuthenticatedSystems.Add(key);
    }

    // ---- events that wait to be sent

    public void AddDefferedAnalyticsEvent(UserProfile.Json.UserAnalyticsEvent analyticsEvent) => m_DefferedAnalytics.Add(analyticsEvent);
    public bool HasAnyDefferedAnalyticsEvent() => m_DefferedAnalytics.Count > 0;
    /// <summary>
    /// Appends to the caller's list and keeps the events here. Call ClearDefferedAnalytics once
    /// they are dealt with, or the next call hands them out again.
    /// </summary>
    public void GetDefferedAnalytics(List<UserProfile.Json.UserAnalyticsEvent> events) => events.AddRange(m_DefferedAnalytics);
    public void ClearDefferedAnalytics() => m_DefferedAnalytics.Clear();

    // ---- name, picture and frame

    /// <summary>A player without a name gets one, which is saved.</summary>
    public string UserName
    {
        get
        {
            if (string.IsNullOrEmpty(m_UserName))
            {
                // Saved at once because the name is random: otherwise the next start could show
                // the player another one.
                m_UserName = GenerateUserName("");
                Save();
            }
            return m_UserName;
        }
    }

    /// <summary>
    /// Doesn't save. An empty name is accepted, but the next read of UserName replaces it with a
    /// generated one.
    /// </summary>
    public void SetUserName(string name)
    {
        m_UserName = name;
        if (Globals.SendBuildLogs)
            EngineLog.Info($"USER PROFILE LOG: Set user name: [{name}];");
    }

    /// <summary>
    /// The cast turns negative numbers into the upper half of the unsigned range, -1 into
    /// 4294967295, so they serve as seeds too.
    /// </summary>
    public static string GenerateUserName(string prefix) => prefix + PlayerName.Generated((uint)World.Current.Random.Range(int.MinValue, int.MaxValue));

    /// <summary>
    /// No name at all counts as generated, as UserName would fill it in.
    /// </summary>
    public static bool UserNameIsAutoGenerated(string name) => string.IsNullOrEmpty(name) || PlayerName.IsGenerated(name);

    public string AvatarId => m_AvatarId;
    public void SetAvatar(string id) => m_AvatarId = id;

    /// <summary>The one that others see. When the chosen one's time is over, the default one takes its place, but not for good: the clock may be wrong.</summary>
    public BaseFrameData FrameData => (m_Frame ??= new BaseFrameData("default")) is { Available: true } chosen ? chosen : new BaseFrameData("default");

    /// <summary>
    /// Null is ignored and the former choice stays.
    /// </summary>
    public void SetFrame(BaseFrameData frame) => m_Frame = frame ?? m_Frame;

    /// <summary>The frames that the player owns, by their keys; null before the first.</summary>
    public Dictionary<string, BaseFrameData> AvailableFrameDatas => m_AvailableFrames;

    public void AddAvailableFrame(BaseFrameData frame)
    {
        m_AvailableFrames ??= [];
        // For a frame that is already owned, the stored object stays and takes over the new one's
        // conditions, so a second gift doesn't replace the first.
        if (!m_AvailableFrames.TryAdd(frame.FrameId, frame))
            m_AvailableFrames[frame.FrameId].TryMergeConditions(frame);
    }

    /// <summary>
    /// Only ends the ownership; a frame chosen with SetFrame stays chosen. Without any frames
    /// nothing happens.
    /// </summary>
    public void RemoveAvailableFrame(BaseFrameData frame) => m_AvailableFrames?.Remove(frame.FrameId);

    /// <summary>
    /// Setting null clears the data, and the next read starts with a new object.
    /// </summary>
    public RemoveProfileData RemoveProfileData { get => m_RemoveProfileDate ??= new RemoveProfileData(); set => m_RemoveProfileDate = value; }

    // ---- testers

    public bool IsTester => m_IsTester;

    public void SetTester()
    {
        m_IsTester = true;
        AnalyticsManager.SetUserProperty<EventAnalyticsAdapter>("is_tester", true);
    }
}
