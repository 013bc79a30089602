/*
 * Links the home's buttons to scene changes: to the room selection, back along the stack of back
 * actions, or into a level. OnCreated subscribes the handlers and may empty the stack, which
 * decides what the back button does later. The base class does the loading and sets up the
 * managers.
 */
using Engine;
using Game.Ui;
using MatchAudio;
using Meta.Hud;
using Meta.Rooms;

namespace Game.App;

/// <summary>Of the home: the room that the player furnishes, with its HUD.</summary>
public sealed class MetaSceneController : SimpleSceneController<MetaManagersController>
{
    public int m_RoomSelectionIndex = ROOM_SELECTION_SCENE_INDEX;
    public int m_RoomBackIndex = META_SCENE_INDEX;
    public RoomSelectionButton m_RoomSelectionButton, m_RoomBackButton;
    public StartLevelController m_StartLevelController;
    public InterfaceController m_InterfaceController;
    public FurnitureShopsManager m_FurnitureShopsManager;

    /// <summary>Raised while the room can still be seen.</summary>
    public SceneEvent m_OnLevelStarting = new();

    /// <summary>
    /// A scene without a shops manager has no room to wait for.
    /// </summary>
    public override bool ThisSceneManagersIsReady() => m_FurnitureShopsManager == null || m_FurnitureShopsManager.RoomIsReady;

    [Operation]
    public void OpenSelectionMenu()
    {
        if (IsChangingScene)
            return;
        // Pushed before loading, so that the room selection finds a way back here.
        PushBackAction(new MetaSceneBackAction(m_RoomBackIndex));
        LoadAsync(m_RoomSelectionIndex);
    }

    public void StartTheGame(int index, BaseSceneLoader loader)
    {
        // Locked first, so that no further press comes in while listeners run and the level loads.
        m_InterfaceController.LockInterface(true);
        m_OnLevelStarting.Raise();
        LoadAsync(m_GameSceneIndex, loader);
    }

    // With no way to go back on, as after a restart in the finished house, the button leads to the rooms.
    void GoBack()
    {
        if (BackActionStackIsEmpty())
            OpenSelectionMenu();
        else
            InvokeBackAction();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_StartLevelController.IfAlive()?.SubscribeOnStartLevel(StartTheGame);
        m_RoomSelectionButton.IfAlive()?.Subscribe(OpenSelectionMenu);
        m_RoomBackButton.IfAlive()?.Subscribe(GoBack);
        // In the story room that is still active the way back is dropped, so GoBack opens the
        // selection. With active room 2, entering room 2 clears the stack, while revisiting room 1
        // keeps it.
        if (Progress.m_CurrentRoomType == RoomType.Story && Progress.GetCurrentRoomIndex(RoomType.Story) == Progress.GetActiveRoomIndex(RoomType.Story))
            ClearBackActions();
    }

    protected override void ViewProgress(float value) => SwitchScenePresenter.Instance?.SetSliderValue(value);

    protected override void OnUnloadSceneContent(int nextSceneIndex)
    {
        base.OnUnloadSceneContent(nextSceneIndex);
        // On the way to any other scene the track is left playing.
        if (nextSceneIndex == m_GameSceneIndex)
            SceneMusic.Stop(MusicType.MetaFon);
    }
}
