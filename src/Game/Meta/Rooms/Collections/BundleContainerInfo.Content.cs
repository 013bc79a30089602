using System;
using System.Collections;
using System.Collections.Generic;
using DataManagement;
using Engine;
using Game.Delivery;

namespace Meta.Rooms;

public delegate void RoomLoadingCallback(bool result, BaseRoom room);

public delegate void RoomInfoCallback(
    bool result, Sprite background, Sprite apartment_owner, string room_name, string preview_text, string short_preview_text, int products_count, int buyed_products_count);

// What comes out of the room's bundles. All of it is fetched again once its bundle was unloaded.
partial class BundleContainerInfo
{
    Bundle m_PreviewBundleRoom, m_HeroPreviewBundle;
    Sprite spritePreview, spriteApartmentOwnerPreview;
    BaseRoom m_Room;

    public Bundle previewBundleRoom => Loaded(ref m_PreviewBundleRoom, m_PreviewBundleName);
    public Bundle heroPreviewBundle => Loaded(ref m_HeroPreviewBundle, m_HeroPreviewBundleName);
    public bool IsLoadBundlePreview => !string.IsNullOrEmpty(m_PreviewBundleName) && AssetBundleManager.BundleIsLoaded(m_PreviewBundleName);

    public Sprite Preview
    {
        get
        {
            if (spritePreview == null && !string.IsNullOrEmpty(m_Preview))
                spritePreview = previewBundleRoom.Picture(m_Preview);
            return spritePreview;
        }
    }

    public Sprite apartmentOwnerPreview => spriteApartmentOwnerPreview != null || !IsApartmentOwner
        ? spriteApartmentOwnerPreview
        : spriteApartmentOwnerPreview = heroPreviewBundle.Picture(m_ApartmentOwnerPreview);

    /// <summary>A routine that loads the room and puts it into the scene, unless it is there.</summary>
    public IEnumerator GetRoomInstance(RoomLoadingCallback callback)
    {
        if (m_Room == null)
        {
            if (Globals.SendBuildLogs)
                EngineLog.Info($"Room [{m_RoomBundleName}] dont loaded on [{this}]");
            yield return AssetBundleManager.GetAssetRoutine<BundleRoom>(m_RoomBundleName, m_RoomObjectName, (template, isLoaded) =>
            {
                if (isLoaded && template != null)
                    m_Room = template.SceneObject.Clone().Get<BundleRoom>();
                else if (Globals.SendBuildLogs)
                    EngineLog.Info($"Cant load room [{m_RoomBundleName}] on [{this}]");
            });
        }
        callback(m_Room != null, m_Room);
    }

    /// <summary>A routine that opens the bundles of its card, as far as the device has them.</summary>
    public IEnumerator LoadPreviewFromDevice()
    {
        var bundles = AssetBundleManager.Instance;
        foreach (var name in (string[])[m_PreviewBundleName, m_HeroPreviewBundleName])
        {
            if (string.IsNullOrEmpty(name) || AssetBundleManager.BundleIsLoaded(name))
                continue;
            if (AssetBundleManager.BundleIsInCached(name))
                yield return bundles.LoadBundleFromCache(name, null);
            else if (m_LoadingType == BundleLoadingType.Streaming)
                yield return bundles.LoadFromStreamingAssets(name, null);
        }
    }

    /// <summary>A routine that tells what a card shows of the room.</summary>
    public IEnumerator GetRoomInfo(RoomInfoCallback onRoomLoaded)
    {
        this.LoadRoomInfo();
        var background = Preview;
        var owner = apartmentOwnerPreview;
        var text = (string)m_Text;
        if (Globals.SendBuildLogs)
            EngineLog.Info($"BUILD LOG: room [{m_RoomName}] params:\nroom background: [{background != null}]\nroom apartment_owner: [{owner}]\nroom has_preview_text: [{text != ""}]");
        onRoomLoaded?.Invoke(text != "" || !string.IsNullOrEmpty(m_Text.Key), background, owner, m_RoomName, text, m_ShortText, FurnitureCount, BoughtCount);
        yield return null;
    }

    /// <summary>How many of its pieces the player has.</summary>
    public int BoughtCount => Saved?.GetCompletedTasksCount() ?? 0;

    /// <summary>The player finished the room, and an update has brought another piece since.</summary>
    public bool HasNewPiece => Saved is { IsCompleted: true } && BoughtCount < FurnitureCount;

    RoomData Saved => Progress.GetRoomsData(m_RoomType).GetValueOrDefault($"{ID}");

    public IEnumerator GetApartmentOwner(Action<Sprite> on_load)
    {
        on_load?.Invoke(apartmentOwnerPreview);
        yield return null;
    }

    /// <summary>Makes the room's own card, switched off. False for a room without one, and while its bundle isn't loaded.</summary>
    public bool InstantiateSpecialRoomPreivew(Transform parent, out BaseRoomPreviewPanel room_preview_instance)
    {
        room_preview_instance = null;
        if (!IsRoomPreview || !IsLoadBundlePreview || previewBundleRoom.Load<BaseRoomPreviewPanel>(m_RoomPreview) is not { } template)
            return false;
        template.SceneObject.Active = false;
        room_preview_instance = template.SceneObject.Clone(parent?.SceneObject).Get<BaseRoomPreviewPanel>();
        return true;
    }

    public void UnloadObject()
    {
        m_Room = null;
        AssetBundleManager.UnloadBundle(m_RoomBundleName, unloadAllLoadedObjects: true);
    }

    Bundle Loaded(ref Bundle held, string name)
    {
        if (string.IsNullOrEmpty(name))
            EngineLog.Warning($"Not name bundle preview in room {m_RoomName}");
        else if (held == null)
            held = AssetBundleManager.GetBundle(name);
        if (held == null)
            EngineLog.Warning($"Not bundle ({name}) in room {m_RoomName}");
        return held;
    }
}

public static class ExtensionBundleContainerInfo
{
    static readonly HashSet<BundleContainerInfo> m_loadingRoomInfo = [];

    static ExtensionBundleContainerInfo() => World.OnNewWorld(m_loadingRoomInfo.Clear);

    /// <summary>Adds the room's name and descriptions to the texts, once, as soon as its preview bundle is loaded.</summary>
    public static void LoadRoomInfo(this BundleContainerInfo roomInfo)
    {
        if (m_loadingRoomInfo.Contains(roomInfo) || !roomInfo.IsLoadBundlePreview)
            return;
        if (roomInfo.previewBundleRoom.IfAlive()?.Load<TextAsset>(roomInfo.RoomInfoAssetName) is not { } texts)
            return;
        TranslationManager.AddFile(texts.Text, texts.Name);
        m_loadingRoomInfo.Add(roomInfo);
    }
}
