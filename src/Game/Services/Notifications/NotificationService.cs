/*
 * Schedules and cancels notifications through static methods that share one lazily made instance.
 * A kind's type becomes a number in NotificationIdMaster, and the platform adapter passes that
 * number with the content to the device. The adapter is null on a platform without notifications,
 * so each static method that uses it checks for that first. AndroidNotificationPlatformAdapter
 * turns the arguments into a DeviceNotification by its factory and sends it to its channel.
 */
using System;
using Engine;

namespace Game.Services;

public interface INotificationArgs
{
    string Title { get; }
    string Body { get; }

    /// <summary>On the device's clock.</summary>
    DateTime DeliveryTime { get; }

    /// <summary>It comes again every day.</summary>
    bool Reschedule { get; }
}

public sealed record NotificationArgs(string Title, string Body, DateTime DeliveryTime, bool Reschedule) : INotificationArgs;

/// <summary>
/// Granted alone tells the outcome; the texts default to empty, and the Android adapter fills in
/// only Error.
/// </summary>
public sealed record AuthorizationResult(bool Granted, string Error = "", string DeviceToken = "");

public interface INotificationPlatformAdapter
{
    void ScheduleNotification(int id, INotificationArgs args);
    void CancelNotification(int id);
    void RequestNativeAuthorization(Action<AuthorizationResult> callback);
    void CancelAllNotifications();
}

public interface INotificationPlatformFactory
{
    /// <summary>Null on a platform without notifications.</summary>
    INotificationPlatformAdapter CreateAdapter();
}

public interface INotificationFactory<T>
{
    T Create(int id, INotificationArgs args);
}

/// <summary>Hands notifications to the device by their kinds; a new one takes the place of the last of its kind.</summary>
public sealed class NotificationService
{
    static NotificationService instance;

    readonly NotificationIdMaster _idMaster = new();
    /// <summary>
    /// Chosen once per instance, from the world that is current at that moment.
    /// </summary>
    readonly INotificationPlatformAdapter _platformAdapter = new AndroidNotificationPlatformAdapter.Factory().CreateAdapter();
    ILogger _logger = EngineLog.Logger;

    /// <summary>
    /// The adapter holds the device of the world it was made in, so a new world drops the instance
    /// and the next use builds another. A logger given to SetLogger goes with it and must be set
    /// again.
    /// </summary>
    static NotificationService() => World.OnNewWorld(() => instance = null);

    public static NotificationService Instance => instance ??= new();

    /// <summary>Whether this platform shows notifications at all.</summary>
    public static bool IsAvailable => World.Current.Outside.Notifications is not null;

    static INotificationPlatformAdapter Platform => Instance._platformAdapter;

    public static void SetLogger(ILogger logger) => Instance._logger = logger;

    public static void ScheduleNotification<T>(INotificationArgs args) where T : INotificationId
    {
        if (Platform is null)
        {
            Log("Can't schedule notification for current platform! Notification Platform Adapter doesn't exists!", LogSeverity.Warning);
            return;
        }
        var id = Instance._idMaster.GetId<T>();
        // Cancelling has to come first: both calls use the same number, so the reverse order would
        // remove the notification just scheduled.
        Platform.CancelNotification(id);
        Platform.ScheduleNotification(id, args);
        Log($"Notification scheduled:\nId: {id}\nTitle: {args.Title}\nBody: {args.Body}\nDelivery Time: {args.DeliveryTime.DateToString("dd.MM.yyyy HH:mm:ss")}");
    }

    /// <summary>
    /// Without an adapter the whole call is skipped, including the lookup of the number.
    /// </summary>
    public static void CancelNotification<T>() where T : INotificationId => Platform?.CancelNotification(Instance._idMaster.GetId<T>());

    public static void CancelAllNotifications()
    {
        Log("Remove all notifications!");
        Platform?.CancelAllNotifications();
    }

    /// <summary>A platform without notifications never answers.</summary>
    public static void RequestAuthorization(Action<AuthorizationResult> callback) => Platform?.RequestNativeAuthorization(result =>
    {
        // An error is only logged here. The result still goes to the callback, so the caller gets
        // an answer either way.
        if (!string.IsNullOrEmpty(result.Error))
            Log($"Error during authorization! Error: {result.Error}", LogSeverity.Error);
        Log(result.Granted ? "User accept notifications!" : "User decline notifications!");
        callback?.Invoke(result);
    });

    /// <summary>
    /// Reads the logger through Instance, so logging alone can create the service.
    /// </summary>
    static void Log(string message, LogSeverity severity = LogSeverity.Log) => Instance._logger.Log(severity, message);
}

/// <summary>Posts everything to one channel of the device.</summary>
public sealed class AndroidNotificationPlatformAdapter : INotificationPlatformAdapter
{
    readonly INotifications device;
    readonly string _channelId;
    readonly bool _initialized;
    readonly AndroidNotificationsFactory _factory = new();

    /// <summary>
    /// Private, so that instances come from the nested Factory, which has checked that there is a
    /// device. The channel is registered here, before any notification can name it.
    /// </summary>
    AndroidNotificationPlatformAdapter(INotifications device, NotificationChannel channel)
    {
        this.device = device;
        _channelId = channel.Id;
        _initialized = device.Start();
        device.Register(channel);
    }

    public void ScheduleNotification(int id, INotificationArgs args)
    {
        // If the device didn't start, the notification is dropped without an error. Cancelling and
        // asking for permission don't depend on this flag.
        if (_initialized)
            device.Send(id, _factory.Create(id, args), _channelId);
    }

    public void CancelNotification(int id) => device.Cancel(id);
    public void CancelAllNotifications() => device.CancelAll();
    public void RequestNativeAuthorization(Action<AuthorizationResult> callback) => device.RequestAuthorization((isGranted, error) => callback?.Invoke(new(isGranted, error)));

    public sealed class Factory : INotificationPlatformFactory
    {
        /// <summary>
        /// Reads the same property as NotificationService.IsAvailable, so a world without
        /// notifications gives null here and false there.
        /// </summary>
        public INotificationPlatformAdapter CreateAdapter() => World.Current.Outside.Notifications is { } device
            ? new AndroidNotificationPlatformAdapter(device, new("default", "Default Channel", "Generic Notifications", Importance: 4))
            : null;
    }
}

public sealed class AndroidNotificationsFactory : INotificationFactory<DeviceNotification>
{
    /// <summary>
    /// The last argument is the repeat interval: one day for a daily notification, null for one
    /// that comes once.
    /// </summary>
    public DeviceNotification Create(int id, INotificationArgs args) => new(args.Title, args.Body, args.DeliveryTime, args.Reschedule ? TimeSpan.FromDays(1) : null);
}
