using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Engine;
using Game.App;
using Game.Ui;
using Meta.Rooms;
using RorirIzido;

namespace Game.Events;

public class MetaEventManagerDictionary : Dictionary<RoomType, MetaEventManager>;

/// <summary>Gives the rooms' events their turn in the home, and leads into their rooms.</summary>
public class RoomEventSceneModuleBehaviour : BaseSceneModuleBehaviour
{
    public MetaEventManagerDictionary m_EventManagers = [];
    public int m_MetaSceneIndex = BaseSceneController.META_SCENE_INDEX;
    public InterfaceController m_InterfaceController;
    public ManagersController m_ManagersController;

    public override string Key => "special_event";

    public override bool NeedViewModule() => m_EventManagers.Values.Any(manager => manager.NeedShowTutorial(out _, out _) || manager.NeedShowPreview());
    public override void ViewModuleOnGameStart() => PopUnless(m_EventManagers.Values.Any(TryShowTutorial));

    public override void Activate()
    {
        foreach (var manager in m_EventManagers.Values)
            manager.Activate();
    }

    public bool TryShowTutorial(MetaEventManager eventManager)
    {
        if (eventManager.NeedShowTutorial(out var movie, out var interfaceTypes))
        {
            m_InterfaceController.SetActiveInterfaces(interfaceTypes);
            CTween.Queue(CTween.Interval(0.2f), movie.BuildQueue()).AppendCallback(PopModule).Play();
            return true;
        }
        if (!eventManager.NeedShowPreview())
            return false;
        eventManager.ShowEventPreview(PopModule);
        return true;
    }

    public void SwitchStoryAndSpecialRoom() => SwitchStoryAnd(RoomType.Special);
    public void SwitchStoryAndHolidayRoom() => SwitchStoryAnd(RoomType.Holiday);

    protected override void OnInitialize()
    {
        m_EventManagers.GetValueOrDefault(RoomType.Special)?.SubscribeOnRoomEnter(GoToSpecialEventRoom, CloseModule, SwitchStoryAndSpecialRoom);
        m_EventManagers.GetValueOrDefault(RoomType.Holiday)?.SubscribeOnRoomEnter(GoToHolidayEventRoom, CloseModule, SwitchStoryAndHolidayRoom);
        foreach (var manager in m_EventManagers.Values)
        {
            manager.Initialize();
            manager.OnStatementChanged += AskForTurn;
        }
    }

    // Another module's turn is not this one's to end; the modules are asked again after it anyway.
    void AskForTurn()
    {
        if (m_ManagersController.IsEmpty)
            PopModule();
    }

    void GoToSpecialEventRoom() => GoTo(RoomType.Special, RoomEvents.Special.m_EventIndex);
    void GoToHolidayEventRoom() => GoTo(RoomType.Holiday, RoomEvents.Holiday.m_Index);
    void CloseModule() => EngineLog.Info($"Close module: [{this}];");

    void SwitchStoryAnd(RoomType kind)
    {
        if (Progress.GetCurrentRoomType() == kind)
            GoTo(RoomType.Story, Progress.GetCurrentRoomIndex(RoomType.Story));
        else
            GoTo(kind, m_EventManagers[kind].GetActiveRoomIndex());
    }

    void GoTo(RoomType kind, int index)
    {
        if (BaseSceneController.IsChangingScene)
            return;
        Progress.SetCurrentRoom(kind, index);
        DataManager<FurnitureDataManager>.Save();
        BaseSceneController.PushBackAction(new MetaSceneBackAction(m_MetaSceneIndex));
        NotifySceneChange(m_MetaSceneIndex);
    }
}
