using System;
using DataManagement;
using Game.App;
using Game.Services;
using Game.Shop;
using Game.Ui;
using Meta.Rooms;
using Meta.Story;
using RorirIzido;

namespace Game.Events;

/// <summary>The event for new players, as the remote settings give it.</summary>
public class StartEventRoom : ILiveOpsParams
{
    public string room_id;

    /// <summary>Hours.</summary>
    public int duration_of_event;

    public RoomBalance balanceRoom;
    public NoviceOfferInfo novice_offer = new();

    public StartEventRoom() { }
    public StartEventRoom(NoviceOfferInfo offer) => novice_offer = new(offer);

    public bool Validate() => true;
}

/// <summary>Keeps the event for new players up with its settings, and begins it for the group of its test. It never asks for a turn.</summary>
public class StartEventSceneModuleBehaviour : BaseSceneModuleBehaviour, ILiveOpsImpl, IABTestImpl
{
    public string m_ImplKey = "start_event_room_balance";
    public InterfaceController m_InterfaceController;
    public GameMovieAssetCollection m_Tutorial;
    public InterfaceTypeCollection m_TutorialInterfaces = new();

    ABCohort m_Cohort;

    public StartEventRoom startEventRoom { get; private set; }
    public string ImplKey => m_ImplKey;
    public Type ParametersType => typeof(StartEventRoom);
    public string ABTestKey => "start_event";

    static StartEventData eventData => DataManager<EventDataManager>.Data.GetEvent<StartEventData>();

    public void UpdateParameters(ILiveOpsParams record)
    {
        startEventRoom = record as StartEventRoom;
        if (startEventRoom is not { } room)
            return;
        if (eventData.SetActiveRoom(room.room_id))
            eventData.SetDurationEvent(room.duration_of_event);
        if (room.balanceRoom is not null && BaseRoomCollection.TryGet(RoomType.Special, out var rooms))
            (rooms as BundleRoomCollection)?.UpdateRoomFurniturePrices(room.balanceRoom);
    }

    public void SetDefaultParameters() =>
        UpdateParameters(new StartEventRoom(new(
            new NoviceOfferIteration(TimeSpan.FromHours(24), 13),
            new(TimeSpan.FromHours(18), 17),
            new(TimeSpan.FromHours(12), 21))));

    public void SetABTestCohort(ABCohort cohort) => m_Cohort = cohort;
    public void SetDefaultStatement() => m_Cohort = ABCohort.A1;

    public override bool NeedViewModule() => false;

    public override void ViewModuleOnGameStart()
    {
        m_InterfaceController.SetActiveInterfaces(m_TutorialInterfaces.GetInterfaces());
        CTween.Queue(CTween.Interval(0.2f), m_Tutorial.BuildQueue()).AppendCallback(PopModule).Play();
    }

    protected override void OnCreated()
    {
        LiveOpsPresenter.RegisterImpl(this, true);
        ABTestPresenter.RegisterImpl(this, true);
    }

    protected override void OnInitialize()
    {
        if (m_Cohort == ABCohort.B)
            eventData.StartEvent();
        eventData.UpdateInfoStartEvent();
    }

    protected override void OnDestroyed()
    {
        LiveOpsPresenter.UnregisterImpl(this);
        ABTestPresenter.UnregisterImpl(this);
    }
}
