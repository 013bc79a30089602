/*
 * Shows a room's card and, once the popup is closed, moves the player to that room. IsThere is
 * asked when the frame is built, where it skips the whole frame, and again in Switch. Only a
 * player who is there by then gets done called; for others Switch sets the room, saves and loads
 * the scene, and this movie's wait is left open.
 */
using System;
using DataManagement;
using Engine;
using Game.App;
using Game.Delivery;
using Game.Ui;
using Meta.Rooms;
using RorirIzido;

namespace Meta.Story;

/// <summary>Shows a card, and takes the player to a room once it is closed. The movie goes on only for a player who is there already.</summary>
public class SwitchRoomTutorialFrame : Frame
{
    public BaseSceneController m_MetaManagersController;
    public DirectionPopup m_DirectionPopup;
    public RoomPreviewPanel m_Panel;

    /// <summary>Where the character on the card is kept.</summary>
    public string m_BundleName = "", m_GirlAsset = "";

    public int m_Emotion;
    public LocalizedString m_RoomName = new(), m_RoomDescription = new();
    public Material m_Grayscale;
    public RoomType m_RoomType;
    public int m_RoomIndex;
    [Scene] public int m_SceneIndex = BaseSceneController.META_SCENE_INDEX;

    /// <summary>
    /// Scene, kind and number must all match; the same room number in another scene counts as
    /// elsewhere.
    /// </summary>
    bool IsThere => World.ActiveScene.Index == m_SceneIndex && CurrentRoom.Kind == m_RoomType && CurrentRoom.Number == m_RoomIndex;

    /// <summary>
    /// The card is filled before it opens. The popup has to be active when the wait begins, or the
    /// switch would follow at once.
    /// </summary>
    public override CTween GetFrame() => IsThere ? CTween.Empty : CTween.Queue()
        .AppendCallback(ShowRoom)
        .AppendCallback(OpenWindow)
        .Append(CTween.WaitWhile(() => m_DirectionPopup.IsActive))
        .Append(Await(Switch));

    public override string GetName() => $"Switch room to: [{m_RoomType}, {m_RoomIndex}]";

    public override string FindFault() => m_MetaManagersController == null || m_DirectionPopup == null || m_Panel == null ? "it lacks its card or its scene" : null;

    void ShowRoom() =>
        RoomSelectionTutorial.ShowFirstRoom(m_Panel, m_BundleName, m_GirlAsset, m_Emotion, m_RoomName, m_RoomDescription, m_Grayscale, null);

    [Operation] public void OpenWindow() => m_DirectionPopup.OpenPanel();

    void Switch(Action done)
    {
        // The room may have become the current one while the card was open; then nothing is saved
        // or loaded.
        if (IsThere)
        {
            done();
            return;
        }
        // Set before the load, so that the new scene starts with this room as the current one.
        Progress.SetCurrentRoom(m_RoomType, m_RoomIndex);
        DataManager<FurnitureDataManager>.Save();
        m_MetaManagersController.LoadAsync(m_SceneIndex);
    }
}
