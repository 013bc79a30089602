/*
 * Prepares analytics when the application starts. ExactInitialization sets the permission first,
 * so that the first launch event already obeys it, then initializes the product adapter, records
 * the launch or version in the profile and saves it. The first launch event and the room
 * collection for the property sender come last.
 */
using DataManagement;
using Engine;
using Testing.Extentions;

namespace Game.Services;

/// <summary>Starts the reports, and notes the first launch and each new version.</summary>
public sealed class AnalyticsBehaviourPlugin : ApplicationPlugin
{
    public AnalyticsEvent m_OnInitializationEvent;
    public UserPropertiesSender m_PropertySender;

    public void SetLogPermission(bool isAllowed) => AnalyticsController.Instance.ChangeLogPermission(isAllowed);

    public void LogFirstLaunch() => m_OnInitializationEvent?.Raise(
        new(Analytics.Event.FIRST_LAUNCH, new() { [Analytics.Param.TIME] = TimeHelper.Now, [Analytics.Param.USER_ID] = UserProfile.UserId }));

    protected override void ExactInitialization()
    {
        SetLogPermission(!Utils.PasswordIsActual());
        AnalyticsManager.GetAdapter<ProductAnalyticsAdapter>().Initialize();
        // Kept in a local, because the registration that follows stands between this question and
        // the second use of its answer.
        var isFirst = !Profile.IsFirstLaunchRegistered;
        if (isFirst)
            Profile.RegisterFirstLaunch(TimeHelper.Now);
        else
            Profile.RegisterVersion(TimeHelper.Now, $"{Globals.AppVersion}");
        Profile.SaveUnmarked();
        if (isFirst)
            LogFirstLaunch();
        m_PropertySender.IfAlive()?.SetRoomCollection(RoomCollection);
    }
}
