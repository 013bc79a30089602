using System;
using System.Collections.Generic;
using DataManagement;
using Engine;
using Game.App;
using Game.Delivery;
using Game.Services;
using Meta.Rooms;

namespace Game.Events;

public sealed class SpecialEventInfoHandler : IEventInfoHandler
{
    public static SpecialRoomEventData Data => RoomEvents.Special;

    public int Index => Data.m_EventIndex;
    public DateTime StartDate => Data.m_StartEventDate;
    public DateTime EndDate => Data.ClosingDate;
    public DateTime CompleteDate => Data.CompleteEventDate;
    public bool IsToBeBegun => !Data.IsBegun;

    public EventStatement GetEventStatement()
    {
        if (!Data.PeekSpecialRoomEventData(out _))
            return EventStatement.NotAvailable;
        // The start of the game does this too, but may not have come to it yet.
        if (BaseRoomCollection.TryGet(RoomType.Special, out var rooms))
            Data.SetAvailableRoomsCount(rooms.Count);
        return (EventStatement)Data.GetEventStatement();
    }
}

/// <summary>The room of the week in the home.</summary>
public class SpecialMetaEventManager : MetaEventManager
{
    public Material m_Grayscale;
    public AnalyticsEvent m_AnalyticsEvent;
    public MetaSceneController m_MetaSceneController;

    // The record may be replaced meanwhile by a copy from the cloud.
    SpecialRoomEventData followed;

    static SpecialRoomEventData Data => RoomEvents.Special;

    public override Currency GetCurrency() => Wallet.GetCurrency<Currency.Bolt>();

    public override void Activate()
    {
        var bolts = (Currency.Bolt)GetCurrency();
        if (bolts.LastEarnedPoints <= 0)
            return;
        ((SpecialEventButtonInterfaceButton)m_InterfacePart).ShowAddedScore(bolts.LastEarnedPoints, 0.3f);
        // At once: this is called again whenever a window closes.
        bolts.ClearLastEarnedPoints();
        DataManager<CurrencyDataManager>.Save();
    }

    public void SendEndAnalytics() => m_AnalyticsEvent?.Log(new(Analytics.Event.GetRoomEndKeyByType(RoomType.Special), new Dictionary<string, object>
    {
        [Analytics.Param.ROOM_ID] = Data.m_EventIndex, [Analytics.Param.REASON] = Analytics.Value.TIME_END,
    }));

    protected override void OnCreated()
    {
        followed = Data;
        followed.OnRoomEnds += SendEndAnalytics;
        base.OnCreated();
    }

    protected override void OnDestroyed()
    {
        followed.OnRoomEnds -= SendEndAnalytics;
        base.OnDestroyed();
    }

    protected override Material Grayscale => m_Grayscale;
    protected override IEventInfoHandler CreateEventInfoHandler() => new SpecialEventInfoHandler();
    protected override int CooldownShowDelay() => 24;
    protected override bool NeedShowTutorial() => Data.NeedToShowTutorial();
    protected override bool NeedShowPreview(EventStatement statement) => Data.NeedToShowPreview((SpecialRoomEventData.EventStatement)statement);

    protected override void SetTutorialIsShown()
    {
        Data.SetTutorialIsShown();
        DataManager<EventDataManager>.Save();
    }

    protected override void SetPreviewIsShown(EventStatement statement)
    {
        Data.SetPreviewIsShown((SpecialRoomEventData.EventStatement)statement);
        DataManager<EventDataManager>.Data.SaveUnmarked();
    }

    protected override IEnumerable<BundleInfo> GetBundlesToLoad() => [Room.PreviewBundle()];

    // The room's card there can download it.
    protected override void OnClickWithoutBundles()
    {
        Progress.SetCurrentRoomType(RoomType.Special);
        DataManager<FurnitureDataManager>.Save();
        m_MetaSceneController.OpenSelectionMenu();
    }
}
