using System;
using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Engine;
using Game.App;
using Game.Services;
using Game.Ui;
using MatchAudio;

namespace Meta.Rooms;

/// <summary>Lets the player try the designs of a piece in the room: when it is bought, and whenever it is tapped later.</summary>
public partial class FurnitureCustomizationManager : MetaManager, IABTestImpl
{
    public class InterfacesAABDict : Dictionary<ABCohort, InterfaceTypeCollection>;

    public class ABTestDesignBehaviourDictionary : Dictionary<ABCohort, DesignBehaviourController>;

    public class TypedDesignBehaviourDictionary : Dictionary<RoomType, ABTestDesignBehaviourDictionary>;

    const int CommitSeconds = 15;

    public InterfacesAABDict m_InterfaceCollection = [];
    public string[] m_InterfaceKeys = [];
    public Camera m_Camera;
    public SoundController m_SelectSound, m_DeselectSound, m_ApplySound, m_PreviewSound;
    public FurnitureEffects m_Effects;

    /// <summary>What a design costs. The first one stands in for all that are missing.</summary>
    public TypedDesignBehaviourDictionary m_DesignBehaviourDictionary = [];

    public AnalyticsEvent m_AnalyticsEvent;
    public SceneEvent m_OnFurnitureSelected = new();

    FurnitureShopsManager _furnitureShopsManager;
    IDesignBehaviourController _designBehaviourController;
    RoomTaps taps;

    /// <summary>A design is being tried, and neither kept nor given up yet.</summary>
    bool isUndecided;

    public FurnitureShopBase SelectedFurniture { get; private set; }
    public BaseRoom CurrentRoom { get; private set; }
    public BundleContainerInfo CurrentRoomContainer { get; private set; }

    /// <summary>The design that the piece had before.</summary>
    public int CurrentDesignIndex { get; private set; } = -1;

    /// <summary>The piece is not paid for yet.</summary>
    public bool IsFirstPurchase { get; private set; }

    public ABCohort DesignCohort { get; private set; }
    public string ABTestKey => "paid_design";

    public IDesignBehaviourController DesignBehaviourController => _designBehaviourController ??=
        m_DesignBehaviourDictionary.GetValueOrDefault(Progress.GetCurrentRoomType())?.GetValueOrDefault(DesignCohort)
        ?? m_DesignBehaviourDictionary.Values.FirstOrDefault()?.Values.FirstOrDefault();

    ClickSystem ClickSystem => taps.Clicks;

    public void InjectDependencies(FurnitureShopsManager furnitureShopsManager) => _furnitureShopsManager = furnitureShopsManager;

    public override void Initialize()
    {
        taps = new(this, m_Camera, FindSelection);
        m_ResetButton.OnClick.Add(ResetButtonClick);
        m_CloseButton.OnClick.Add(CloseButtonClick);
        m_FurnitureInterface.SceneObject.Parent.Rectangle.SizeChanged += KeepPieceInSight;
        if (HasOutline)
            m_MaxOutlineValue = m_Outline.GetOutlineWidth();
        ABTestPresenter.RegisterImpl(this, updateCohort: true);
        CloseInterface();
    }

    public void SetDefaultStatement() => SetABTestCohort(ABCohort.A1);

    public void SetABTestCohort(ABCohort cohort)
    {
        _designBehaviourController?.View.ClearOnApplyListener();
        DesignCohort = cohort;
        _designBehaviourController = null;
        if (DesignBehaviourController is not { } behaviour)
            return;
        behaviour.Initilize();
        behaviour.View.ClearOnApplyListener();
        behaviour.View.onApply.Add(ApplyButtonClick);
    }

    public override Type[] GetInterfaces()
    {
        var interfaces = m_InterfaceCollection.GetValueOrDefault(DesignCohort) ?? m_InterfaceCollection.Values.FirstOrDefault();
        return interfaces?.GetInterfaces() ?? [];
    }

    public override string[] GetInterfaceKeys() => m_InterfaceKeys;

    protected override void OnActivate() => taps.Start();
    protected override void OnDeactivate() => taps?.Stop();

    protected override void OnDestroyed()
    {
        if (taps is not null)
            ABTestPresenter.UnregisterImpl(this);
        StopTweens();
    }

    // ---- choosing a piece

    void FindSelection()
    {
        var hits = ClickSystem.GetAll2D().Select(shape => shape.Get<IInteractible>()).OfType<IInteractible>().ToList();
        if (hits.Count == 0)
            FindSelectionObject();
        else if (HasTarget())
            TapTarget(hits);
        else
        {
            var top = hits.OrderByDescending(hit => hit.SortingOrder).ThenBy(hit => hit.ZOrder).First();
            if (top.IsInteractible)
                top.InteractionCallback?.Invoke();
        }
    }

    void FindSelectionObject()
    {
        if (ClickSystem.GetAll() is [var hit, ..])
            hit.Collider.Get<ViewPanelRoom>()?.Interactible(hit);
    }

    public void FurnitureShopSelectionCallback(BundleContainerInfo roomCont, BaseRoom room, FurnitureShopBase element)
    {
        SelectFurnitureElement(roomCont, room, element, isFirst: false);
        SendPushManagerCall(this);
    }

    /// <summary>Says what is to be changed; the caller then gives this manager the focus.</summary>
    public void SelectFurnitureElement(BundleContainerInfo roomCont, BaseRoom room, FurnitureShopBase element, bool isFirst)
    {
        SelectedFurniture = element;
        CurrentRoom = room;
        CurrentRoomContainer = roomCont;
        IsFirstPurchase = isFirst;
        if (element == null)
            return;
        CurrentDesignIndex = element.DesignIndex;
        m_InterfaceKeys = _furnitureShopsManager.KeysFor(element);
        element.PrepareSkins();
        m_SelectSound.PlayIfAny();
        if (isFirst)
            return;

        // So the way back to it never costs anything.
        Progress.SetFurnitureSkinIndex(roomCont, element, CurrentDesignIndex);
        DataManager<FurnitureDataManager>.Save();
    }

    // ---- trying, keeping, giving up

    void TryDesign(int index)
    {
        if (!isUndecided || index == SelectedFurniture.DesignIndex)
            return;
        SetFurnitureSkin(index);
        m_PreviewSound.PlayOneShotIfAny();
        m_Effects.IfAlive()?.Celebrate(SelectedFurniture);
    }

    void SetFurnitureSkin(int index)
    {
        if (index == SelectedFurniture.DesignIndex)
            return;
        PreviewPrice(index);
        m_Buttons.ElementAtOrDefault(SelectedFurniture.DesignIndex)?.ShowFrame(false);
        m_Buttons.ElementAtOrDefault(index)?.ShowFrame(true);
        SelectedFurniture.SetSkin(index);
    }

    void PreviewPrice(int index) =>
        DesignBehaviourController?.PreviewDesign(SelectedFurniture.GetID(), CurrentRoomContainer.RoomType, index, CurrentRoomContainer, free: IsFirstPurchase);

    void ApplyButtonClick()
    {
        if (!isUndecided)
            return;
        m_OnFurnitureSelected.Raise();
        m_ApplySound.PlayIfAny();
        if (IsFirstPurchase && !Progress.Contains(CurrentRoomContainer, SelectedFurniture))
            ConfirmPurchase();
        else if (SelectedFurniture.DesignIndex == CurrentDesignIndex)
            Leave();
        else
            PayForDesign(CurrentRoomContainer, CurrentRoom, SelectedFurniture, SelectedFurniture.DesignIndex);
    }

    void ConfirmPurchase()
    {
        var piece = SelectedFurniture;
        _furnitureShopsManager.PurchaseConfirmation(new(CurrentRoomContainer, CurrentRoom, piece, piece.DesignIndex));
        if (isUndecided && !piece.GetProduct().ProductIsBought)
            CloseButtonClick();
    }

    // The answer may come after a window or an advert has taken the focus, and with it the design that was tried.
    void PayForDesign(BundleContainerInfo info, BaseRoom room, FurnitureShopBase piece, int design)
    {
        DataBase.SaveTogether(() =>
        {
            var behaviour = DesignBehaviourController;
            behaviour.TrySetDesign(piece.GetID(), info.RoomType, design, info, (result, value) =>
            {
                EngineLog.Info($"design behaviour result is {result}");
                if (!result)
                {
                    if (isUndecided)
                        SetFurnitureSkin(CurrentDesignIndex);
                    return;
                }
                if (piece.DesignIndex != design)
                    piece.SetSkin(design);
                Progress.SetDesignTutorialShown();
                Progress.SetFurnitureSkinIndex(info, piece, design);
                DataManager<FurnitureDataManager>.Save();
                if (isUndecided)
                    Leave();
                SendAnalytics(info, room, piece, behaviour.ChangeType, value);
                DataBase.CommitChanges(CommitSeconds);
            });
        });
    }

    void ResetButtonClick() => CloseButtonClick();

    void CloseButtonClick()
    {
        if (!isUndecided)
            return;
        m_DeselectSound.PlayIfAny();
        SendPopManagerCall();
    }

    /// <summary>Keeps what is shown.</summary>
    void Leave()
    {
        isUndecided = false;
        SendPopManagerCall();
    }

    /// <summary>However the focus is lost, nothing stays in the room that the save doesn't hold.</summary>
    void GiveUpUnlessKept()
    {
        var product = SelectedFurniture.GetProduct();
        if (IsFirstPurchase && !product.ProductIsBought)
        {
            product.CheckProduct();
            _furnitureShopsManager.PurchaseInProgress = false;
            SetFurnitureSkin(CurrentDesignIndex);
        }
        else if (isUndecided && !IsFirstPurchase)
            SetFurnitureSkin(CurrentDesignIndex);
        isUndecided = IsFirstPurchase = false;
    }

    void SendAnalytics(BundleContainerInfo info, BaseRoom room, FurnitureShopBase piece, DesignChangeType payment, int value) => m_AnalyticsEvent.Log(new("TaskRefresh", new()
    {
        ["RoomKey: "] = info.KeyAnalytics,
        ["RoomID: "] = Progress.GetCurrentRoomIndex(info.RoomType),
        ["FurnitureKey: "] = piece.GetAnalyticsKey(),
        ["FurnitureID: "] = room.GetIndexOf(piece),
        ["SkinID: "] = piece.DesignIndex,
        ["spend_sc_count"] = piece.GetProduct().Price,
        ["currency_name"] = piece.GetProduct().CurrencyType.Name,
        ["change_skin_type"] = $"{payment}",
        ["change_skin_value"] = value,
    }));
}
