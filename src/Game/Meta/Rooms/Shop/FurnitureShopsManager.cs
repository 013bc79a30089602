using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Game.App;
using Game.Services;
using Game.Ui;
using MatchAudio;
using SceneManagement.Navigation;
using Testing.Extentions;

namespace Meta.Rooms;

/// <summary>Owns the room of the home scene, floats buttons over what may be bought next, and has the focus while the pad of a piece is open.</summary>
public partial class FurnitureShopsManager : MetaManager
{
    const int MostButtons = 4;

    /// <summary>What the HUD shows beside the pad, unless the piece's currency has a key of its own.</summary>
    public string[] m_InterfaceKeys = [];

    public InterfaceTypeCollection m_InterfaceCollection = new();
    public List<CurrencyTypeKey> m_CurrencyTypeToKey = [];
    public FurnitureInfoPad m_InfoPad;
    public BuyFurniturButton m_ButtonSample;

    /// <summary>Shows where to drop the piece.</summary>
    public Image m_DragPlace;

    public Rectangle m_ButtonParent;

    /// <summary>Buttons and pad stay inside.</summary>
    public Rectangle m_SaveZone;

    public Camera m_Camera;
    public SoundController m_SelectSound, m_DeselectSound;

    /// <summary>The places that have a button.</summary>
    readonly List<FurnitureShopBase> _shops = [];

    FurnitureCustomizationManager _furnitureCustomizationManager;
    DialogManager _dialogManager;
    IAnalyticsAdapter _analyticsAdapter;
    FurnitureShopBase m_TargetFurnitureShop;
    RoomTaps m_Click;

    /// <summary>Keeps the pad open until the piece is bought: for tutorials.</summary>
    [Operation] public bool EmulationMode { get; set; }

    public IEnumerable<ProductBase> AvailableProducts => _shops.Select(shop => shop.GetProduct());

    public void InjectDependencies(DialogManager dialogManager, FurnitureCustomizationManager furnitureCustomizationManager, IAnalyticsAdapter analyticsAdapter)
    {
        _dialogManager = dialogManager;
        _furnitureCustomizationManager = furnitureCustomizationManager;
        _analyticsAdapter = analyticsAdapter;
    }

    public override void Initialize()
    {
        _furnitureClickListener = new(this);
        m_InfoPad.OnDragEnds += OnInfoPadDragEnds;
        m_InfoPad.SceneObject.Active = m_DragPlace.SceneObject.Active = false;
        m_Click = new(this, m_Camera, SendPopManagerCall, hearsEscape: true);
        LoadFirstRoom();
    }

    // ---- the buttons

    public bool HasUnboughtFurniture() => Room != null && Room.HasAllowedShops(RoomContainer);

    [Operation] public void UpdateRoomStoryInfo() => UpdateRoomStoryInfoIfNeeded();

    /// <summary>Gives buttons to what may be bought now. False when there is nothing.</summary>
    public bool UpdateRoomStoryInfoIfNeeded()
    {
        if (Room == null || !Room.GetAllowedShops(RoomContainer, out var allowed))
            return false;
        foreach (var shop in allowed.Except(_shops).ToList())
        {
            var currency = m_InfoPad.GetCurrencySprite(shop.GetProduct().CurrencyType);
            shop.CreateFurnitureBuyButton($"{shop.Name} (BuyButton)", m_ButtonSample, m_ButtonParent, currency, OnFurnitureShopButtonClick);
            _shops.Add(shop);
            if (_shops.Count >= MostButtons)
                break;
        }
        _shops.Except(allowed).ToList().ForEach(FurnitureShopUnsubscribe);
        RecalculateButtonPositions(_shops);
        return true;
    }

    void FurnitureShopUnsubscribe(FurnitureShopBase shop)
    {
        shop.DestroyButtonAndRemoveSubscription();
        _shops.Remove(shop);
    }

    void RecalculateButtonPositions(List<FurnitureShopBase> shops)
    {
        var places = shops.ConvertAll(shop => new Rect(m_SaveZone.PointToLocal(shop.DragTargetPosition).AsVector2(), m_ButtonSample.Rectangle.Size));
        GlobalExtentions.Math.Extentions.RecalculateRectPositions(10, m_SaveZone.LocalRect, places);
        foreach (var (shop, place) in shops.Zip(places))
        {
            shop.MoveTo(m_SaveZone, m_SaveZone.PointToWorld(new(place.Min, 0)).AsVector2());
            EngineLog.Info($"{shop} move at {place.Min}");
        }
    }

    // ---- the pad

    /// <summary>Opens the pad of the piece with that id, if it has a button.</summary>
    [Operation]
    public void SelectShopBy(string id)
    {
        if (Guid.TryParse(id, out var wanted) && _shops.Find(shop => shop.GetID() == wanted) is { } found)
            OnFurnitureShopButtonClick(found);
    }

    /// <summary>Opens the pad of the place at that path of the scene.</summary>
    [Operation]
    public void OnShopSelect(string path)
    {
        if (SceneHierarchyController.TryGetSceneObjectByPath(path, out FurnitureShop shop))
            OnFurnitureShopButtonClick(shop);
    }

    void OnFurnitureShopButtonClick(FurnitureShopBase targetShop)
    {
        var previous = m_TargetFurnitureShop;
        m_TargetFurnitureShop = targetShop;
        if (Utils.GetToggle(Utils.FastBuy) && TryToBuyFurnitureProduct(RoomContainer, Room, targetShop))
            return;
        if (SendPushManagerCall(this))
            UpdateProductInfo(targetShop);
        else
            m_TargetFurnitureShop = previous;
    }

    void UpdateProductInfo(FurnitureShopBase shop)
    {
        var product = shop.GetProduct();
        m_InfoPad.SetInfo(product.GetLocalizedProductName(), product.Price, product.CurrencyType, shop.Icon);
        shop.PrepareSkins();
    }

    /// <summary>A bought piece was tapped.</summary>
    internal void SelectFurnitureShop(BaseRoom room, FurnitureShopBase shop) => _furnitureCustomizationManager.FurnitureShopSelectionCallback(RoomContainer, room, shop);

    // ---- the focus

    public override Type[] GetInterfaces() => m_InterfaceCollection.GetInterfaces();

    public override string[] GetInterfaceKeys() => KeysFor(m_TargetFurnitureShop);

    /// <summary>Of the HUD's elements, only the counter of what the piece is paid with.</summary>
    internal string[] KeysFor(FurnitureShopBase shop) => CurrencyKeyOf(shop) is { Length: > 0 } key ? [key] : m_InterfaceKeys;

    string CurrencyKeyOf(FurnitureShopBase shop)
    {
        if (shop == null)
            return null;
        var currency = shop.GetProduct().CurrencyType;
        return m_CurrencyTypeToKey.Find(pair => pair.CurrencyType == currency).InterfaceKey;
    }

    [Operation] public void HoldPadOpen() => EmulationMode = true;

    public override void SendPopManagerCall()
    {
        if (EmulationMode)
            return;
        m_DeselectSound.PlayIfAny();
        base.SendPopManagerCall();
    }

    protected override void OnFocus()
    {
        if (m_TargetFurnitureShop != null)
        {
            m_InfoPad.SetPosition(m_SaveZone, m_TargetFurnitureShop.m_ButtonPosition);
            m_InfoPad.Show();
            m_DragPlace.SceneObject.Active = true;
            m_DragPlace.Transform.Position = m_TargetFurnitureShop.DragTargetPosition;
            m_SelectSound.PlayIfAny();
            _shops.ForEach(shop => shop.HideFurnitureButton());
            m_Click.Start();
        }
        base.OnFocus();
    }

    protected override void OnUnfocus()
    {
        // A tutorial must not wait for a pad that a window has pushed aside.
        EmulationMode = m_DragPlace.SceneObject.Active = false;
        m_InfoPad.Hide();
        m_Click.Stop();
    }

    protected override void OnActivate() => _shops.ForEach(shop => shop.ShowFurnitureButton());

    protected override void OnDeactivate()
    {
        _shops.ForEach(shop => shop.HideFurnitureButton());
        m_Click?.Stop();
    }
}

/// <summary>Through which a room tells that a bought piece was tapped.</summary>
public class FurnitureClickListener(FurnitureShopsManager _furnitureShopsManager)
{
    public void SelectFurniture(BaseRoom baseRoom, FurnitureShopBase shop) => _furnitureShopsManager.SelectFurnitureShop(baseRoom, shop);
}
