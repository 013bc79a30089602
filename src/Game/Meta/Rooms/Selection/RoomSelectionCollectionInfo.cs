using DataManagement;
using Engine;
using Interfaces;
using Meta.Story;
using RorirIzido;

namespace Meta.Rooms;

public delegate void CollectionSelectCallback(RoomType type);

/// <summary>One kind of room in the choice of rooms: its tab, its row, and its tutorial.</summary>
public abstract class RoomSelectionCollectionInfo : RoomCollectionInfo
{
    public RoomSelectionToggle m_Toggle;
    public GameMovieAssetCollection m_GameMovieAssetCollection;

    bool _isOn;
    CollectionSelectCallback _callback;

    public abstract RoomSelectorBase RoomSelector { get; }

    protected static EventDataManager Events => DataManager<EventDataManager>.Data;

    public abstract bool NeedToShowTutorial();

    public virtual bool NeedToShowTutorial(out CTweenQueue tutorialQueue)
    {
        tutorialQueue = null;
        if (m_GameMovieAssetCollection == null || !NeedToShowTutorial())
            return false;
        CorrectGameMovieAssetCollection(ref m_GameMovieAssetCollection);
        tutorialQueue = m_GameMovieAssetCollection.BuildQueue();
        return true;
    }

    /// <summary>Notes that the tutorial was shown.</summary>
    public abstract void SaveData();

    /// <summary>May open a room after the tutorial.</summary>
    public virtual bool RoomSelectorClick(RoomSelectionCallback onClick) => false;

    public void SubscribeOnToggleSelect(CollectionSelectCallback callback)
    {
        _callback = callback;
        m_Toggle.onValueChanged.Add(OnToggleValueChanged);
    }

    public void OnToggleValueChanged(bool isOn)
    {
        if (isOn == _isOn)
            return;
        _isOn = isOn;
        if (isOn)
            _callback?.Invoke(RoomType);
    }

    public void ToggleStatement(bool isOn) => m_Toggle.isOn = _isOn = isOn;

    public void SetIsOnWithoutNotify(bool isOn)
    {
        _isOn = isOn;
        m_Toggle.Set(isOn, sendCallback: false, instant: true);
    }

    public void ShowToggle(bool show) => m_Toggle.Interactable = show;

    protected virtual void CorrectGameMovieAssetCollection(ref GameMovieAssetCollection collection) { }
}

public class StoryRoomCollectionInfo : RoomSelectionCollectionInfo
{
    public RoomSelector m_RoomSelector;

    public override RoomType RoomType => RoomType.Story;
    public override RoomSelectorBase RoomSelector => m_RoomSelector;

    public override bool NeedToShowTutorial() => false;
    public override void SaveData() { }
}

public abstract class BundleRoomCollectionInfo : RoomSelectionCollectionInfo
{
    public RoomSelectorBase m_RoomSelector;
    public RoomType m_RoomType;

    public override RoomType RoomType => m_RoomType;
    public override RoomSelectorBase RoomSelector => m_RoomSelector;
}

public class HolidayRoomCollectionInfo : BundleRoomCollectionInfo
{
    RoomEventConfigInfo _config = new();

    static HolidayEventData Event => Events.GetEvent<HolidayEventData>();

    [Operation] public void SetEventConfig(RoomEventConfigInfo configInfo) => _config = configInfo;

    public override bool NeedToShowTutorial() =>
        Event.NeedToShowTutorial() && Event.GetEventStatement() == HolidayEventData.EventStatement.InProgress && _config.RoomIsAvailable();

    public override void SaveData()
    {
        // Else it would play at every visit, and lead into the holiday's room each time.
        Event.SetTutorialIsShown();
        Event.SetPreviewIsShown(HolidayEventData.EventStatement.InProgress);
        DataManager<EventDataManager>.Save();
    }
}

public class SpecialRoomCollectionInfo : BundleRoomCollectionInfo
{
    static SpecialRoomEventData Event => Events.GetEvent<SpecialRoomEventData>();

    public override bool NeedToShowTutorial() => Event.NeedToShowTutorial() && Event.GetEventStatement() == SpecialRoomEventData.EventStatement.InProgress;
    public override void SaveData() { }

    public override bool RoomSelectorClick(RoomSelectionCallback onClick)
    {
        if (!NeedToShowTutorial())
            return false;
        Event.SetTutorialIsShown();
        Event.SetPreviewIsShown(SpecialRoomEventData.EventStatement.InProgress);
        DataManager<EventDataManager>.Save();
        onClick(RoomType.Special, Event.m_EventIndex);
        return true;
    }

    /// <summary>Points it at the button of the event's card.</summary>
    protected override void CorrectGameMovieAssetCollection(ref GameMovieAssetCollection collection)
    {
        if (RoomSelector[Event.m_EventIndex] is not EmptyPreviewPanel { Card: { } card })
            return;
        foreach (var behaviour in collection)
            if (behaviour.m_Moveis is [.., var last])
                last.SetTarget(card.Button.SceneObject.Children[0]);
    }
}
