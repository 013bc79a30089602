namespace Engine;

public sealed record NotificationChannel(string Id, string Name, string Description, int Importance);

/// <param name="FireTime">On the device's clock.</param>
public sealed record DeviceNotification(string Title, string Text, DateTime FireTime, TimeSpan? RepeatInterval);

/// <summary>Reminders that the device shows while the game is closed.</summary>
public interface INotifications
{
    /// <summary>False when none can be shown.</summary>
    bool Start();

    /// <summary>Takes the place of a channel with the same id.</summary>
    void Register(NotificationChannel channel);

    /// <summary>Takes the place of a notification with the same id.</summary>
    void Send(int id, DeviceNotification notification, string channelId);

    void Cancel(int id);

    /// <summary>Those that wait and those that are shown.</summary>
    void CancelAll();

    /// <summary>Answers whether the player allows them, and with an error's text if there was one.</summary>
    void RequestAuthorization(Action<bool, string> answer) => answer(true, "");
}
