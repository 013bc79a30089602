/*
 * Decides when to ask about notifications and stores the answer in the profile. Each subclass has
 * its own rule for asking and for declining, while the base class handles acceptance. Every answer
 * ends in Finish, which saves, logs and then tells the controller through Mediator. The controller
 * must therefore have set Mediator before an answer comes in.
 */
using System;
using DataManagement;
using Engine;

namespace Game.Services;

/// <summary>When the player is asked whether notifications may be sent, and what an answer leads to.</summary>
public abstract class NotificationPermissionModel : Record
{
    public AnalyticsEvent m_AnalyticsEvent = new();

    public NotificationPermissionModelMediator Mediator { get; set; }
    public bool Initialized => Mediator is not null;

    protected static bool HasAccepted => Profile.UserNotificationsResponceType() == UserResponceType.Accept;
    /// <summary>
    /// The two models that ask repeatedly use this as the index of the next request, not as a plain
    /// count: one answer can move it by several.
    /// </summary>
    protected static int Declines => Profile.GetAllowNotificationsRequestDeclineCount();

    public virtual void ApplyNotificationPermissionRequest()
    {
        Notification.NotificationsAllowed = true;
        Profile.SetNotificationsAccepted();
        Finish(status: 1);
    }

    public abstract void DeclineNotificationPermissionRequest();
    /// <summary>
    /// Counts as a refusal in all three models here.
    /// </summary>
    public virtual void MaybeLater() => DeclineNotificationPermissionRequest();
    public abstract bool NeedToShowNotificationRequest();

    /// <summary>
    /// Saves first and reports last, because the report closes the window and runs the caller's
    /// action, which should find the answer already stored.
    /// </summary>
    protected void Finish(int status)
    {
        DataManager<Repository>.Save();
        SendAnalytics(status);
        Mediator.ResponseReceived();
    }

    void SendAnalytics(int status) =>
        m_AnalyticsEvent.Log(new(Analytics.Event.PUSH_AGREEMENT, new() { [Analytics.Param.CURRENT_LEVEL] = Profile.GameLevel, [Analytics.Param.STATUS] = status }));
}

/// <summary>Asks once.</summary>
public sealed class NotificationPermissionModelA : NotificationPermissionModel
{
    public override bool NeedToShowNotificationRequest() => Initialized && Profile.UserNotificationsResponceType() == UserResponceType.None;

    public override void DeclineNotificationPermissionRequest()
    {
        Profile.SetNotificationsRejected();
        Finish(status: 0);
    }
}

/// <summary>Asks again every so many levels.</summary>
public sealed class NotificationPermissionModelB : NotificationPermissionModel
{
    public int m_RequestStep = 25;
    public int m_FirstRequestLevel = 9;

    /// <summary>
    /// With the default values the question is due from level 9 after no declines, from 34 after
    /// one and from 59 after two.
    /// </summary>
    public override bool NeedToShowNotificationRequest() => !HasAccepted && Profile.GameLevel >= m_FirstRequestLevel + m_RequestStep * Declines;

    public override void DeclineNotificationPermissionRequest()
    {
        // Counts the request levels already reached, so that a late refusal skips those missed.
        // With the defaults, level 40 gives (40 - 9) / 25 + 1 = 2, and the next request comes at
        // 59. The lower bound of 1 prevents division by zero.
        var stepsReached = Profile.GameLevel < m_FirstRequestLevel ? 0 : (Profile.GameLevel - m_FirstRequestLevel) / Math.Max(m_RequestStep, 1) + 1;
        // The larger value wins, so a refusal never brings back a request already passed.
        Profile.DeclineNotificationPermissionRequest(Math.Max(Declines, stepsReached));
        Finish(status: 0);
    }
}

/// <summary>Asks after each of some levels, and then lets the platform ask too.</summary>
public sealed class NotificationPermissionModelUIUpdate : NotificationPermissionModel
{
    public int[] m_RequestsLevels = [];

    /// <summary>
    /// The length check guards the index. The comparison is strict: a request for level 10 is due
    /// from level 11.
    /// </summary>
    public override bool NeedToShowNotificationRequest() => !HasAccepted && Declines < m_RequestsLevels.Length && m_RequestsLevels[Declines] < Profile.GameLevel;

    /// <summary>
    /// Nothing is stored until the platform answers, and its refusal counts as a decline even
    /// though the player pressed apply.
    /// </summary>
    public override void ApplyNotificationPermissionRequest() => NotificationService.RequestAuthorization(result =>
    {
        if (result.Granted)
            base.ApplyNotificationPermissionRequest();
        else
            DeclineNotificationPermissionRequest();
    });

    public override void DeclineNotificationPermissionRequest()
    {
        // The levels must ascend for this search to find the next request. With levels 5, 10 and
        // 20, declining at 11 stores 2, so the next request is due from 21. When none is left, the
        // length is stored and asking ends.
        var next = Array.FindIndex(m_RequestsLevels, level => level > Profile.GameLevel);
        Profile.DeclineNotificationPermissionRequest(next < 0 ? m_RequestsLevels.Length : next);
        Finish(status: 0);
    }
}
