using System;
using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Engine;
using Game.Delivery;
using Game.Services;
using Meta.Rooms;
using Velmora.Notifications;

namespace Game.Events;

public sealed class HolidayEventInfoHandler : IEventInfoHandler
{
    public static HolidayEventData Data => RoomEvents.Holiday;

    public int Index => Data.m_Index;
    public DateTime StartDate => Data.GetData(out var holiday) && holiday.GetDates(out var start, out _) ? start : DateTime.MinValue;
    public DateTime EndDate => Data.GetData(out var holiday) && holiday.GetDates(out _, out var end) ? end : DateTime.MinValue;

    public EventStatement GetEventStatement()
    {
        if (!Data.GetData(out var holiday))
            return EventStatement.NotAvailable;
        // The start of the game does this too, but may not have come to it yet.
        if (Data.UpgradeEventIndex(holiday.index))
            DataManager<EventDataManager>.Data.SaveUnmarked();
        var statement = (EventStatement)Data.GetEventStatement();
        if (!Progress.RoomIsCompleted(RoomType.Holiday, Index))
            return statement;
        NotificationService.CancelNotification<HolidayStartNotificationArgs>();
        NotificationService.CancelNotification<HolidayEndNotificationArgs>();
        NotificationService.CancelNotification<HolidayReminderNotificationArgs>();
        return EventStatement.Completed;
    }
}

/// <summary>The holiday's room in the home.</summary>
public class HolidayMetaEventManager : MetaEventManager
{
    public BundlesReloadingManager m_ReloadManager;

    static HolidayEventData Data => RoomEvents.Holiday;

    public override Currency GetCurrency() => Wallet.GetCurrency<Currency.HolidayCoin>();

    /// <summary>Asks the player first.</summary>
    public void ReloadBundles(Action<bool> completeCallback) => m_ReloadManager.ReloadBundles(GetBundlesToLoad().Where(info => !IsOnDevice(info)), completeCallback);

    protected override IEventInfoHandler CreateEventInfoHandler() => new HolidayEventInfoHandler();
    protected override int CooldownShowDelay() => 48;
    protected override bool NeedShowTutorial() => Data.NeedToShowTutorial();
    protected override bool NeedShowPreview(EventStatement statement) => Data.NeedToShowPreview((HolidayEventData.EventStatement)statement);

    protected override void SetTutorialIsShown()
    {
        Data.SetTutorialIsShown();
        DataManager<EventDataManager>.Save();
    }

    protected override void SetPreviewIsShown(EventStatement statement)
    {
        Data.SetPreviewIsShown((HolidayEventData.EventStatement)statement);
        DataManager<EventDataManager>.Data.SaveUnmarked();
    }

    protected override IEnumerable<BundleInfo> GetBundlesToLoad() =>
    [
        new(ProjectRemoteSettings.SERVER_ROOT_DIRECTORY, HolidayEventConstants.CommonBundleName, HolidayEventConstants.CommonBundleSize, BundleLoadingType.Server),
        Room.PreviewBundle(), Room.RoomBundle(),
    ];

    protected override void OnClickWithoutBundles() => ReloadBundles(success =>
    {
        if (success && !IsDestroyed)
            Initialize();
    });

    protected override void OnBundlesLoaded()
    {
        HolidayIconsProvider.Icon = Icon("icon");
        HolidayIconsProvider.IconBig = Icon("icon_big");
        HolidayIconsProvider.IconSmall = Icon("icon_small");

        Sprite Icon(string name) => Room.previewBundleRoom.IfAlive() is { } bundle && bundle.Contains(name) ? bundle.Picture(name) : null;
    }
}
