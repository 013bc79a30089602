/*
 * Fills a room card with the story's first room and closes the popup when the card is clicked.
 * Initialize hands its settings to ShowFirstRoom, which starts a coroutine that loads the
 * character, then the room's preview, then the picture of the face, and only then sets up the
 * card.
 */
using System.Collections;
using Engine;
using Game.Delivery;
using Game.Ui;
using Meta.Rooms;
using OvellPlugins.Tweens.Extentions.Coroutines;

namespace Meta.Story;

/// <summary>Shows the card of the story's first room, until it is tapped.</summary>
public class RoomSelectionTutorial : DirectionPopup
{
    public RoomPreviewPanel m_Panel;

    /// <summary>Where the character on the card is kept.</summary>
    public string m_BundleName = "", m_GirlAsset = "";

    public int m_Emotion;
    public LocalizedString m_RoomName = new(), m_RoomDescription = new();
    public Material m_Grayscale;

    /// <summary>Leaves the card as it is when anything is missing.</summary>
    public static void ShowFirstRoom(RoomPreviewPanel card, string bundle, string character, int emotion, string name, string description, Material grayscale,
        BaseRoomPreviewPanel.ClickCallback onClick)
    {
        if (BaseRoomCollection.TryGet(out StoryRoomCollection story) && story.TryGetContainerInfo(0, out var room))
            Coroutines.Play(Load(room));

        IEnumerator Load(BundleContainerInfo room)
        {
            // Filled by the callback of the load; if it is still null after both loads, the
            // routine ends.
            CharacterInfoAsset who = null;
            yield return AssetBundleManager.GetAssetRoutine<CharacterInfoAsset>(bundle, character, (found, _) => who = found);
            yield return room.LoadPreviewFromDevice();
            if (who == null || !who.GetEmotion(emotion, out var face))
                yield break;
            face.WhenLoaded(picture =>
            {
                // The card may have been destroyed while the picture was loading.
                if (card != null)
                    card.InitializePreviewPanel(room.Preview, picture, name, description, description, grayscale, PreviewState.Active, new(), onClick,
                        index: null, startEventRoom: false, previousRoomName: "", productCount: 0, boughtProductCount: 0);
            });
        }
    }

    public override void Initialize()
    {
        base.Initialize();
        // The localized strings become plain ones here, so the card keeps the texts of this
        // moment.
        ShowFirstRoom(m_Panel, m_BundleName, m_GirlAsset, m_Emotion, m_RoomName, m_RoomDescription, m_Grayscale, OnPanelClickCallback);
    }

    public void OnPanelClickCallback(BaseRoomPreviewPanel panel) => ClosePanel();
}
