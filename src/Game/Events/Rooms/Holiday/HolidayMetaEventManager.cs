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
    public DateTime StartDate => Data.GetData(out var holiday) && holiday.holiday_range.GetStartDate(out var start) ? start : DateTime.MinValue;
    public DateTime EndDate => Data.GetData(out var holiday) && holiday.holiday_range.GetEndDate(out var end) ? end : DateTime.MinValue;

    public EventStatement GetEventStatement()
    {
        if (!Data.GetData(out var holiday)) return EventStatement.NotAvailable;
        // The start of the game does this too, but may not have come to it yet.
        if (Data.UpgradeEventIndex(holiday.index)) DataManager<EventDataManager>.Save();
        var statement = (EventStatement)Data.GetEventStatement();
        if (!DataManager<FurnitureDataManager>.Data.RoomIsCompleted(RoomType.Holiday, Index)) return statement;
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

    public override Currency GetCurrency() => DataManager<CurrencyDataManager>.Data.GetCurrency<Currency.HolidayCoin>();

    /// <summary>Asks the player first.</summary>
    public void ReloadBundles(Action<bool> completeCallback) => m_ReloadManager.ReloadBundles(BundlesToLoad().Where(info => !IsOnDevice(info)), completeCallback);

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
        DataManager<EventDataManager>.Save();
    }

    protected override IEnumerable<BundleInfo> BundlesToLoad() =>
    [
        new(ProjectRemoteSettings.SERVER_ROOT_DIRECTORY, HolidayEventConstants.CommonBundleName, HolidayEventConstants.CommonBundleSize, BundleLoadingType.Server),
        Room.PreviewBundle(), Room.RoomBundle(),
    ];

    protected override bool ValidateBundles() => IsOnDevice(Room.PreviewBundle()) && (EventStatement != EventStatement.InProgress || IsOnDevice(Room.RoomBundle()));

    protected override void OnClickWithoutBundles() => ReloadBundles(success =>
    {
        if (success && !IsDestroyed) Initialize();
    });

    protected override void OnBundlesLoaded()
    {
        (HolidayIconsProvider.Icon, HolidayIconsProvider.IconBig, HolidayIconsProvider.IconSmall) = (Icon("icon"), Icon("icon_big"), Icon("icon_small"));

        Sprite Icon(string name) => Room.previewBundleRoom is { } bundle && bundle.Contains(name) ? bundle.Picture(name) : null;
    }
}

/// <summary>The coin of the holiday that is near or runs, once the home has read it from its bundle.</summary>
public static class HolidayIconsProvider
{
    static HolidayIconsProvider() => World.OnNewWorld(() => Icon = IconBig = IconSmall = null);

    // A picture goes with its bundle.
    public static Sprite Icon { get => field != null ? field : null; set; }
    public static Sprite IconBig { get => field != null ? field : null; set; }
    public static Sprite IconSmall { get => field != null ? field : null; set; }
}

/// <summary>Shows that coin; until it is known, the picture that it was made with.</summary>
public class HolidayCurrencyIcon : Component
{
    public Image m_Icon;

    protected override void OnEnabled() => m_Icon.Sprite = HolidayIconsProvider.IconSmall ?? m_Icon.Sprite;
}

public class HolidayButtonInterfaceButton : RoomEventButton
{
    public SpriteLoaderFromBundle _iconLoader;

    public override void ActivateButton(bool activate, Action onClick)
    {
        base.ActivateButton(activate, onClick);
        if (activate && AssetBundleManager.TryGetBundle(_iconLoader._bundleNameProvider.Get(), out var bundle) && bundle?.Contains(_iconLoader._nameProvider.GetName()) == true
            && _iconLoader.Load(out var icon))
            SetIcon((Sprite)icon);
    }
}

public class ViewHolidayCoinPanel : RoomEventCoinPanel<Currency.HolidayCoin>
{
    protected override RoomType RoomType => RoomType.Holiday;
}
