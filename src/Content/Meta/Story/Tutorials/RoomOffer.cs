/*
 * Makes the window that offers the first room, built around the story room's card, and the bundled
 * portrait that it shows.
 */
using Content.Rooms;
using Engine;
using Game.Delivery;
using Meta.Story;

namespace Content.Story;

/// <summary>The card of the first room by itself, for a movie that asks the player to come there.</summary>
static class RoomOffer
{
    public const string Path = "Windows/RoomOffer";

    /// <summary>
    /// The name under which the portrait is bundled and by which the window asks for it; the bundle
    /// name has to agree in both places too.
    /// </summary>
    const string Host = "Tamsin's portrait";

    [Bundled]
    static IEnumerable<BundledObject> Portrait() =>
    [
        new(EnvironmentVariables.ROOM_COLLECTION_BUNDLE_NAME, Host, () => new CharacterInfoAsset
        {
            CharacterName = Texts.UiGeneral.Main.Character.TamsinOvell,
            Emotions = [new EmotionReference { m_Avatar = Art.Characters.PortraitTamsin }],
        }),
    ];

    [Asset(Path)]
    static SceneObject Window()
    {
        var offer = Frame.Bare(new RoomSelectionTutorial
        {
            m_BundleName = EnvironmentVariables.ROOM_COLLECTION_BUNDLE_NAME,
            m_GirlAsset = Host,
            m_Grayscale = RoomMaterials.Grey(),
            m_RoomName = Texts.Tutorial.Home.FirstRoom,
            m_RoomDescription = Texts.Tutorial.Home.FirstRoomText,
        });
        offer.m_Panel = RoomCards.Story(offer.SceneObject);
        // Switched on here, so that the card shows whatever state RoomCards.Story leaves it in.
        offer.m_Panel.SceneObject.Active = true;
        return offer.SceneObject;
    }
}
