using System;
using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Engine;
using Game.App;
using Game.Delivery;
using Meta.Hud;

namespace Meta.Rooms;

// Loading the room that the player is in.
partial class FurnitureShopsManager
{
    /// <summary>A room that has got a new id takes along what was bought under the old one.</summary>
    public struct DataTransferPath
    {
        public string InvalidID, ValidID;
    }

    public class RoomCollectionInfoDicitionary : Dictionary<RoomType, RoomCollectionInfo>;

    public class SelectionMaterial : Dictionary<MaterialSelection, Material>;

    public List<ButtonRoomInfo> m_ButtonRoomInfo = [];
    public InterimRewardManager m_InterimRewardManager;
    public ProgressBarWizard m_ProgressBarWizard;
    public RoomCollectionInfoDicitionary m_RoomCollectionInfoDicitionary = [];
    public SelectionMaterial m_SelectionMaterialDict = [];
    public List<DataTransferPath> m_TransferDataList = [];
    public List<RoomBalanceLiveOpsManager> m_BalanceManagers = [];

    FurnitureClickListener _furnitureClickListener;
    bool hasFallenBack;

    /// <summary>The scene need not wait any longer: the room stands, or none can be had.</summary>
    public bool RoomIsReady { get; set; }

    /// <summary>Something of the rooms is missing, and the player should be told.</summary>
    public bool NeedToUpdateBundles { get; set; }

    /// <summary>A room that ships with the game can't be read.</summary>
    public bool IsRoomDamaged { get; private set; }

    public BundleContainerInfo RoomContainer { get; set; }
    public BaseRoom Room { get; set; }

    /// <summary>Calls back at once; never for a kind that the scene doesn't know.</summary>
    public void GetRoomCollection(RoomType type, Action<BaseRoomCollection, bool> callback) => m_RoomCollectionInfoDicitionary.GetValueOrDefault(type)?.GetCollection(callback);

    public bool TryGetMaterial(MaterialSelection kind, out Material material) => m_SelectionMaterialDict.TryGetValue(kind, out material);

    protected override void OnDestroyed()
    {
        m_InfoPad.OnDragEnds -= OnInfoPadDragEnds;
        if (Room is not null)
        {
            Room.OnRoomInitializationCompleted -= OnRoomInitializationCompleted;
            Room.UnloadAll();
            Room.SceneObject.Destroy();
        }
        RoomContainer?.UnloadObject();
    }

    void LoadFirstRoom()
    {
        if (!m_RoomCollectionInfoDicitionary.ContainsKey(Progress.GetCurrentRoomType()))
        {
            Progress.SetCurrentRoomType(RoomType.Story);
            DataManager<FurnitureDataManager>.Save();
        }
        LoadRoomOf(Progress.GetCurrentRoomType());
    }

    void LoadRoomOf(RoomType type)
    {
        if (m_RoomCollectionInfoDicitionary.TryGetValue(type, out var source))
            source.GetCollection(OnRoomsCollectionLoadingCompleted);
        else
            GoOnWithoutRoom($"The scene knows no rooms of the kind {type}!");
    }

    void OnRoomsCollectionLoadingCompleted(BaseRoomCollection collection, bool result)
    {
        if (!result)
        {
            GoOnWithoutRoom("Trouble with room collection loading!");
            return;
        }
        if (collection is not BundleRoomCollection || !collection.TryGetCurrentRoomInfo(out BundleContainerInfo info))
        {
            if (Globals.SendBuildLogs)
                EngineLog.Error("Can't get current room container!");
            SetToDefault();
            return;
        }
        StartRoutine(info.GetRoomInstance((isLoaded, room) =>
        {
            if (!isLoaded)
            {
                IsRoomDamaged |= info.m_LoadingType == BundleLoadingType.Streaming;
                if (Globals.SendBuildLogs)
                    EngineLog.Error($"Cant load room: [{info}];\nFull bundle is cached: [{AssetBundleManager.Instance.ActualBundleIsInCache(info.RoomBundleName)}]");
                SetToDefault();
                return;
            }
            NeedToUpdateBundles |= info.RoomType == RoomType.Story && collection.Count < 2;
            SetActualRoom(info, room);
        }));
    }

    /// <summary>Tries the first room of the story instead, once.</summary>
    void SetToDefault()
    {
        NeedToUpdateBundles = true;
        if (hasFallenBack)
        {
            GoOnWithoutRoom("The first room can't be shown either!");
            return;
        }
        hasFallenBack = true;
        BaseSceneController.PushBackAction(new MetaSceneBackAction(BaseSceneController.META_SCENE_INDEX));
        BaseSceneController.PushBackAction(new SceneBackAction(BaseSceneController.ROOM_SELECTION_SCENE_INDEX));
        Progress.SetCurrentRoom(RoomType.Story, 0);
        DataManager<FurnitureDataManager>.Save();
        LoadRoomOf(RoomType.Story);
    }

    void GoOnWithoutRoom(string reason)
    {
        EngineLog.Error(reason);
        NeedToUpdateBundles = RoomIsReady = true;
    }

    void SetActualRoom(BundleContainerInfo roomCont, BaseRoom roomInst)
    {
        (Room, RoomContainer) = (roomInst, roomCont);
        var saved = Progress.GetFurnitureDatas(roomCont);
        if (saved.Count == 0)
            saved = TransferredFurniture();

        m_ButtonRoomInfo.ForEach(button => button.Init(roomCont));
        m_InterimRewardManager.Initialize(roomCont);
        m_InterimRewardManager.ProgressBar.InitBar(roomCont, m_InterimRewardManager.IsInterimRewardsEnable);
        m_ProgressBarWizard.IfAlive()?.Follow(roomCont);
        m_BalanceManagers.Find(prices => prices.RoomType == roomCont.RoomType)?.Initilize();

        Room.OnRoomInitializationCompleted += OnRoomInitializationCompleted;
        Room.InitializeRoom(roomCont, _furnitureClickListener, TryGetMaterial, saved, new(roomCont.GetAllProducts()));
        UpdateRoomStoryInfoIfNeeded();
    }

    Dictionary<string, FurnitureData> TransferredFurniture()
    {
        var (type, id) = (RoomContainer.RoomType, $"{RoomContainer.ID}");
        if (m_TransferDataList.Find(path => path.ValidID == id).InvalidID is not { } formerId)
            return [];
        var places = Room.GetAllShops().ConvertAll(shop => $"{shop.GetID()}");
        var kept = Progress.GetRoomData(type, formerId).Where(piece => places.Contains(piece.Key)).ToDictionary();

        // The start of the game may have made an empty record for the room already.
        if (!Progress.PushRoomData(type, id, RoomContainer.KeyAnalytics, kept, started: kept.Count > 0, completed: kept.Count == places.Count))
        {
            var record = Progress.GetRoomData(RoomContainer);
            foreach (var (piece, data) in kept)
                record.CopyFurnitureData(piece, data);
            if (kept.Count > 0)
                record.StartRoom();
            if (kept.Count == places.Count)
                record.CompleteRoom();
        }
        DataManager<FurnitureDataManager>.Save();
        return kept;
    }

    void OnRoomInitializationCompleted()
    {
        EngineLog.Info($"[Furniture Shop Manager] Room {Room} initialized!");
        Room.OnRoomInitializationCompleted -= OnRoomInitializationCompleted;
        NeedToUpdateBundles |= Room.LacksPictures;
        RoomIsReady = true;
    }
}
