using Engine;
using Meta.Rooms;

namespace Game.App;

/// <summary>Of the choice of rooms.</summary>
public sealed class RoomSelectionSceneController : SimpleSceneController<RoomSelectionManagersController>
{
    public Button m_BackButton;

    public override bool ThisSceneManagersIsReady() => m_ManagersController.InitializationCompleted;

    protected override void OnCreated()
    {
        base.OnCreated();
        m_ManagersController.Subscribe(() =>
        {
            PushBackAction(new SceneBackAction(ROOM_SELECTION_SCENE_INDEX));
            LoadAsync(m_MetaSceneIndex);
        });

        // Who comes from a finished room may have no way back, and needs one.
        ForgetWaysTo(ROOM_SELECTION_SCENE_INDEX);
        if (BackActionStackIsEmpty())
            PushBackAction(new MetaSceneBackAction(m_MetaSceneIndex));
        m_BackButton.OnClick.Add(InvokeBackAction);
    }
}
