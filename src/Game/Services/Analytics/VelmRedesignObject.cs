using Engine;
using Meta.Rooms;

namespace Game.Services;

/// <summary>Reports how far a new player gets in the first minutes.</summary>
public sealed class VelmRedesignObject : Record
{
    const string Tutorial = "Tutorial";
    const string FirstRoom = "bc8740d7-6a25-44d7-82b1-b7365d622a97";

    public AnalyticsEvent m_AnalyticsEvent = new();
    public string m_EventName = Tutorial;

    public static AnalyticsArgs GetAnalyticsArgsForTutorial(int stage, string eventName) => new(eventName, new()
    {
        ["Tutorial_stage"] = stage,
        ["Room_stage"] = Progress.GetRoomsData(RoomType.Story).TryGetValue(FirstRoom, out var room) ? room.GetCompletedTasksCount() : 0,
        ["Lvl_stage"] = Profile.GameLevel,
    });

    public static AnalyticsArgs GetArgsForTutorialStep(int stage) => GetAnalyticsArgsForTutorial(stage, Tutorial);
    public static void LogFirstSceneOpened() => LogOnce("analytics/first_scene_open", 1);
    public static void LogFirstPlayButtonClick() => LogOnce("analytics/first_play_click", 2);

    [Operation]
    public void SendAnalyticsFor(int stage) => Guard.Run($"analytics for tutorial step {stage}", () => m_AnalyticsEvent.Log(GetAnalyticsArgsForTutorial(stage, m_EventName)));

    static void LogOnce(string trigger, int stage)
    {
        if (Profile.GetTrigger(trigger))
            return;
        Profile.SetTrigger(trigger);
        AnalyticsManager.All.LogEvent(GetArgsForTutorialStep(stage));
    }
}
