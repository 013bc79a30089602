/*
 * Describes a room by its texts, picture, rewards and ID, and tells a card what to show of it.
 * GetRoomInfo is the routine that gathers this: it first runs the abstract GetApartmentOwner, then
 * reports everything through one callback. BundleRoomContainer answers with a picture and a panel
 * template held in its own fields.
 */
using System;
using System.Collections;
using Engine;
using Game.Delivery;
using Rewards;

namespace Meta.Rooms;

/// <summary>How older content described a room. <see cref="BundleContainerInfo"/> has taken its place.</summary>
public abstract class BaseRoomContainer : Record
{
    public delegate void InfoCallback(bool result, Sprite background, Sprite apartment_owner, string room_name, string container_name, string preview_text);

    public LocalizedString m_RoomName = new();
    public LocalizedString m_RoomNotification = new();
    public RewardCollection m_Rewards;
    public RoomType m_RoomType;
    public string m_ID = "";
    public Sprite m_Sprite;
    public LocalizedString m_Text = new();

    public LocalizedString RoomName => m_RoomName;
    public LocalizedString RoomNotification => m_RoomNotification;
    public Sprite Preview => m_Sprite;
    public LocalizedString Text => m_Text;
    public bool HasID => !string.IsNullOrEmpty(m_ID);

    public RewardCollection GetRewards() => m_Rewards;
    public string GetLocalizedRoomNotification() => m_RoomNotification;
    public RoomType GetRoomType() => m_RoomType;
    /// <summary>
    /// Guid.Parse throws on the empty string that m_ID starts with, so check HasID first.
    /// </summary>
    public Guid GetID() => Guid.Parse(m_ID);
    /// <summary>
    /// Replaces an ID that is already there, so anything stored under the old one no longer
    /// matches.
    /// </summary>
    public void GenerateID() => m_ID = $"{Guid.NewGuid()}";

    public virtual bool InstantiateSpecialRoomPreivew(Transform parent, out BaseRoomPreviewPanel room_preview_instance)
    {
        room_preview_instance = null;
        return false;
    }

    public virtual string GetLocalizedName() => m_RoomName;
    /// <summary>
    /// Takes the key of the name and not its displayed text, unlike GetLocalizedName.
    /// </summary>
    public virtual string GetAnalyticsKey() => m_RoomName.Key;
    public abstract IEnumerator GetApartmentOwner(Action<Sprite> on_load);

    public IEnumerator GetRoomInfo(InfoCallback on_room_loaded)
    {
        Sprite owner = null;
        // The owner's picture arrives through the callback, so this routine has to run before
        // owner is read below.
        yield return GetApartmentOwner(picture => owner = picture);
        string text = m_Text;
        if (Globals.SendBuildLogs)
            EngineLog.Info($"BUILD LOG: room [{m_RoomName}] params:\nroom background: [{m_Sprite != null}]\nroom apartment_owner: [{owner}]\nroom has_preview_text: [{text != ""}]");
        // The result needs both a picture and a text; a missing owner doesn't count. With a sprite
        // but an empty text it is false, yet the sprite and the name are still passed.
        on_room_loaded?.Invoke(m_Sprite != null && text != "", m_Sprite, owner, GetLocalizedName(), Name, text);
    }
}

public class BundleRoomContainer : BaseRoomContainer
{
    public string m_BundleName = "";
    public string m_ObjectName = "";
    public BaseRoomPreviewPanel m_RoomPreivew;
    public Sprite m_ApartmentOwnerPreview;

    public BaseRoomPreviewPanel RoomPreivew => m_RoomPreivew;
    public Sprite ApartmentOwnerPreview => m_ApartmentOwnerPreview;

    public string GetBundleName() => m_BundleName;
    public string GetObjectName() => m_ObjectName;

    /// <summary>
    /// When IfAlive yields null the rest of the chain is skipped, so nothing is cloned and the
    /// result is false.
    /// </summary>
    public override bool InstantiateSpecialRoomPreivew(Transform parent, out BaseRoomPreviewPanel room_preview_instance) =>
        (room_preview_instance = m_RoomPreivew.IfAlive()?.SceneObject.Clone(parent?.SceneObject).Get<BaseRoomPreviewPanel>()) != null;

    public override IEnumerator GetApartmentOwner(Action<Sprite> on_load)
    {
        // The picture is held already, so the callback runs in the routine's first step, before
        // the yield.
        on_load?.Invoke(m_ApartmentOwnerPreview);
        yield return null;
    }
}

public class RoomContainer : BaseRoomContainer
{
    public override IEnumerator GetApartmentOwner(Action<Sprite> on_load) => throw new NotImplementedException();
}

public class FakeRoomContainer : BaseRoomContainer
{
    public override IEnumerator GetApartmentOwner(Action<Sprite> on_load) => throw new NotImplementedException();
}
