using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using DataManagement;
using Engine;
using Game.Delivery;
using Game.Foundation;
using Game.Ui;
using RorirIzido;

namespace Meta.Rooms;

public delegate void RoomSelectionCallback(RoomType type, int index);
public delegate void LoadBundlePreviewCallback(BundleContainerInfo container, BundleCompletionCallback bundleCompletionCallback);

/// <summary>The row of cards of one kind of room.</summary>
public abstract class RoomSelectorBase : Component
{
    const int PooledCards = 10, CardsBefore = 3, CardsAfter = 4;

    public ClampedScrollRect m_ScrollRect;
    public CanvasGroup m_ScrollRectGroup;

    /// <summary>The template of the card after the last room.</summary>
    public BaseRoomPreviewPanel m_ComingSoon;

    public EmptyPreviewPanel m_PreviewEmpty;

    /// <summary>By the index of their room, in the order of the row. Not every room has one.</summary>
    readonly OrderedDictionary<int, BaseRoomPreviewPanel> _panels = [];

    ObjectPooler<BaseRoomPreviewPanel> _previewPool;

    public event LoadBundlePreviewCallback OnLoadBundlePreviewCallback;
    public event RoomSelectionCallback OnPanelClick;

    public abstract RoomType RoomType { get; }
    public ClampedScrollRect ScrollRect => m_ScrollRect;
    public IReadOnlyDictionary<int, BaseRoomPreviewPanel> Panels => _panels;
    public BaseRoomPreviewPanel this[int index] => _panels.GetValueOrDefault(index);

    /// <summary>Of a room in the row; the card that promises more comes after it.</summary>
    public int LastPlace => Math.Max(_panels.Values.Count(panel => panel is EmptyPreviewPanel) - 1, 0);

    /// <summary>The look of locked rooms.</summary>
    protected abstract Material GrayScale { get; }

    protected abstract BaseRoomPreviewPanel RoomPreviewPanelSample { get; }
    protected static EventDataManager Events => DataManager<EventDataManager>.Data;

    Rectangle Viewport => m_ScrollRect.Viewport;

    /// <summary>One more than the index of the last room to be listed.</summary>
    public abstract int GetRoomsCount(BaseRoomCollection collection);

    public virtual int StartRoomsIndex(BaseRoomCollection collection) => 0;

    /// <summary>The place in the row of that room, or of the next one that is listed, or else of the last.</summary>
    public int PlaceOf(int roomIndex) => Math.Min(_panels.Keys.Count(index => index < roomIndex), LastPlace);

    public IEnumerator Initialize(BaseRoomCollection collection)
    {
        _previewPool = new(PooledCards, RoomPreviewPanelSample);
        Viewport.AnchoredPosition = new(5000, 0);
        BlockRaycast(false);
        m_ScrollRect.OnChildChanged.Add(OnChildrenChanged);
        return GenerateRoomsInfoScreens(collection);
    }

    public void BlockRaycast(bool value) => m_ScrollRectGroup.BlocksPointer = value;

    public void HideFromScreen()
    {
        m_ScrollRectGroup.Alpha = 0;
        Viewport.AnchoredPosition = new(Viewport.Width / 2, 0);
    }

    public CTween SlideToIndex(int index, float time) => CTween.Queue()
        .AppendCallback(() =>
        {
            BlockRaycast(false);
            m_ScrollRect.SetTo(index);
        })
        .Append(Slide(0, CTweenEase.EaseOutQuad, 0, time))
        .AppendCallback(() => BlockRaycast(true));

    public CTween SlideAway(float time) => CTween.Queue().AppendCallback(() => BlockRaycast(false)).Append(Slide(-Viewport.Width / 2, CTweenEase.EaseInQuad, 1, time));

    public void PreviewButtonClick(BaseRoomPreviewPanel panel) => OnPanelClick?.Invoke(RoomType, panel.Index);

    /// <summary>Fills a place with its card at once, and again when the room's picture has come.</summary>
    public void LoadPreviewPanel(BaseRoomCollection collection, BundleContainerInfo roomInfo, int indexRoom, EmptyPreviewPanel emptyPreview, LocalizedString previousRoomName)
    {
        void Fill() => StartRoutine(AddPreviewPanel(collection, roomInfo, indexRoom, emptyPreview, previousRoomName));
        Fill();
        if (!roomInfo.IsLoadBundlePreview)
            OnLoadBundlePreviewCallback?.Invoke(roomInfo, (_, result) =>
            {
                if (result && this != null)
                    Fill();
            });
    }

    protected virtual bool SkipPreview(int index, BundleContainerInfo id) => false;
    protected abstract void ExactPanelInitialization(int index, BaseRoomPreviewPanel panel, BundleContainerInfo container);

    /// <summary>Whether the row ends with the card that promises more.</summary>
    protected virtual bool PromisesMore() => true;

    CTween Slide(float x, CTweenEase ease, float alpha, float time) => CTween.Group(
        CTween.Do(() => Viewport.AnchoredPosition, place => Viewport.AnchoredPosition = place, new Vector2(x, 0), time).Of(this).SetEase(ease),
        CTween.Do(alpha, 1 - alpha, time, value => m_ScrollRectGroup.Alpha = value).Of(this));

    IEnumerator GenerateRoomsInfoScreens(BaseRoomCollection collection)
    {
        var start = StartRoomsIndex(collection);
        var count = GetRoomsCount(collection);
        var row = m_ScrollRect.Content.SceneObject;
        EngineLog.Info($"room type: [{RoomType}]; start_index: [{start}]; count: [{count}];");
        for (var n = start; n < count; n++)
        {
            if (!collection.TryGetRoomInfoAt(n, out BundleContainerInfo room))
                EngineLog.Warning($"Cant get BundleContainerInfo at [{n}] at collection of type [{RoomType}]!");
            else if (SkipPreview(n, room))
                EngineLog.Info($"Skip preview. type: {RoomType}; n: {n}!");
            else
                AddPlace(collection, room, n);
        }
        if (m_ComingSoon != null && PromisesMore())
            _panels.Add(count, Show(m_ComingSoon, row));
        yield return null;
    }

    void AddPlace(BaseRoomCollection collection, BundleContainerInfo room, int index)
    {
        var previous = index > 0 ? collection.GetRoomInfoAt<BundleContainerInfo>(index - 1) : null;
        var place = Show(m_PreviewEmpty, m_ScrollRect.Content.SceneObject);
        place.Name = $"Wrapper [{room}]";
        place.InitilizePreviewEmpty(_previewPool, () => LoadPreviewPanel(collection, room, index, place, previous?.m_RoomName));
        _panels.Add(index, place);
        if (room.IsLoadBundlePreview)
            place.LoadPreview();
    }

    static T Show<T>(T template, SceneObject parent) where T : Component
    {
        var copy = template.SceneObject.Clone(parent);
        copy.Active = true;
        return copy.Get<T>();
    }

    void OnChildrenChanged(int childIndex)
    {
        foreach (var (i, panel) in _panels.Values.Index())
        {
            if (panel is not EmptyPreviewPanel place)
                continue;
            if (i < childIndex - CardsBefore || i > childIndex + CardsAfter)
                place.ResetPreview();
            else if (!place.IsLoad)
                place.LoadPreview();
        }
    }

    IEnumerator AddPreviewPanel(BaseRoomCollection collection, BundleContainerInfo room, int index, EmptyPreviewPanel place, LocalizedString previousRoomName)
    {
        collection.GetPreviewState(index, out var state);
        return room.GetRoomInfo((result, background, owner, name, text, shortText, total, bought) =>
        {
            if (!result)
                return;
            BaseRoomPreviewPanel own = null;
            var isOwn = !place.HoldsOwnCard && room.InstantiateSpecialRoomPreivew(null, out own);
            var card = own ?? place.Card.IfAlive() ?? _previewPool.GetNew();
            card.Name = "Preview panel";
            place.AddPreview(card, isOwn);
            card.InitializePreviewPanel(background, owner, name, text, shortText, GrayScale, place.IsDownloading ? PreviewState.Loading : state,
                room.RewardsCollection, PreviewButtonClick, index, false, previousRoomName is null ? null : (string)previousRoomName, total, bought);
            ExactPanelInitialization(index, card, room);
        });
    }
}
