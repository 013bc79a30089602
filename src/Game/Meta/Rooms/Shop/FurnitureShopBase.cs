using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Engine;
using Meta.Story;

namespace Meta.Rooms;

/// <summary>A place in a room where one piece of furniture can be bought. It shows the placeholder, or the piece in one of its designs.</summary>
public abstract class FurnitureShopBase : Component
{
    /// <summary>Counts where the room's descriptor has no product for the piece.</summary>
    public FurnitureProductBase m_Product = new();

    public string m_ID = "";

    /// <summary>In the world: where its button floats, and where the piece is dropped.</summary>
    public Vector2 m_ButtonPosition;

    public Vector2 m_InfoPadPosition = new(0, 3);
    public List<FurnitureElementBase> m_Furnitures = [];

    /// <summary>One for each design.</summary>
    public string[] m_IconsPath = [];

    // For tools that show the places of a room.
    public Color m_SolidRectColor = new(0, 0, 0, 0.2f);
    public Color m_SolidDiscColor = new(1, 1, 1, 0.1f);

    ProductBase _product;
    BuyFurniturButton m_Button;
    Action<FurnitureShopBase> OnSendInfo, m_OnFurnitureSelection;
    int m_SelectedSkin;

    public abstract Sprite Icon { get; }
    public bool HasID => !string.IsNullOrEmpty(m_ID);
    public Vector3 DragTargetPosition => new(m_ButtonPosition, 0);
    public Vector2 InfoPadPosition => m_InfoPadPosition;
    public int DesignIndex => m_SelectedSkin;

    public abstract string GetAnalyticsKey();
    public abstract void SetIcon(Sprite icon);
    public abstract bool GetAfterPurchaseDialog(out DialogAsset dialog);

    public Guid GetID() => Guid.Parse(m_ID);
    public string[] GetSkinsInfo() => m_IconsPath ?? [];
    public int GetSkinCount() => GetSkinsInfo().Length;
    public float GetCenterPoint() => m_Furnitures.Average(element => element.GetCenterPoint());
    public float GetBottomPoint() => m_Furnitures.Min(element => element.GetBottomPoint());

    /// <inheritdoc cref="FurnitureElementBase.LandingTime"/>
    public float LandingTime => m_Furnitures.Where(element => element.TargetStatement).Select(element => element.LandingTime).DefaultIfEmpty().Max();

    // ---- the product

    public ProductBase GetProduct() => _product ?? m_Product;

    public void SetProduct(ProductBase productBase)
    {
        StopFollowing(GetProduct());
        _product = productBase;
    }

    /// <summary>Marks it as bought without any payment.</summary>
    public void SetProductIsBought() => GetProduct().BuyProduct();

    // ---- its looks

    /// <summary>Shows the placeholder, and follows the product from now on.</summary>
    public void SetDefaultStatement(SkinCallback skinCallback, Action<FurnitureShopBase> selectionCallback, MaterialGetter matGetter)
    {
        var product = GetProduct();
        StopFollowing(product);
        product.OnCheckProduct += OnCheck;
        product.OnBuyProduct += OnBuy;
        m_OnFurnitureSelection = selectionCallback;
        foreach (var element in m_Furnitures)
        {
            element.SetActive(!element.TargetStatement);
            (element as ILoadSkinFurniture)?.SetSkinCallback(skinCallback);
            element.InteractionCallback = OnInteractionCallback;
            element.Initialize(matGetter);
            if (!product.ProductIsBought && !element.TargetStatement)
                element.SetSkin(0);
        }
    }

    /// <summary>A design that an element lacks changes nothing.</summary>
    public void SetSkin(int index)
    {
        var previous = m_SelectedSkin;
        m_SelectedSkin = index;
        if (m_Furnitures.Find(element => !element.SetSkin(index)) is not { } lacking)
            return;
        EngineLog.Error($"Furniture [{lacking}] doesn't contains skin with index [{index}]");
        foreach (var element in m_Furnitures.Where(element => element.TargetStatement))
            element.SetSkin(previous);
        m_SelectedSkin = previous;
    }

    public void ResetSkin()
    {
        foreach (var (index, element) in m_Furnitures.Index())
        {
            element.SetActive(index == 0 && m_Furnitures.Count > 1);
            element.SetSkin(0);
        }
    }

    /// <inheritdoc cref="FurnitureElementBase.PrepareSkins"/>
    public void PrepareSkins() => m_Furnitures.ForEach(element => element.PrepareSkins());

    /// <summary>Shows the piece, bought or not, for its designs to be tried.</summary>
    public virtual void Select()
    {
        foreach (var element in m_Furnitures)
        {
            element.Select();
            element.SetActive(element.TargetStatement);
        }
    }

    public virtual void Deselect() => m_Furnitures.ForEach(element => element.Deselect());
    [Operation] public void HighlightFurniture(float duration) => m_Furnitures.ForEach(element => element.Highlight(duration));
    public void OnInteractionCallback() => m_OnFurnitureSelection?.Invoke(this);

    // ---- its button

    /// <summary>The button is off, and out of sight until it is moved.</summary>
    public void CreateFurnitureBuyButton(string furnitureName, BuyFurniturButton buyButton, Transform canvas, Sprite currencyIcon, Action<FurnitureShopBase> onSendInfo)
    {
        var price = GetProduct().Price.ToString(CultureInfo.InvariantCulture);
        m_Button = BuyFurniturButton.Create(furnitureName, buyButton, canvas, new(-20, -20), Icon, currencyIcon, price, OnBuyButtonClick);
        m_Button.SceneObject.Active = false;
        OnSendInfo = onSendInfo;
    }

    public void MoveTo(Rectangle safeZone, Vector2 position)
    {
        m_ButtonPosition = position;
        if (m_Button != null)
            m_Button.Transform.Position = DragTargetPosition;
    }

    public void DestroyButtonAndRemoveSubscription()
    {
        if (m_Button != null)
            m_Button.SceneObject.Destroy();
        (m_Button, OnSendInfo) = (null, null);
    }

    public void OnBuyButtonClick() => OnSendInfo?.Invoke(this);
    public void ShowFurnitureButton() => m_Button.IfAlive()?.Show();
    public void HideFurnitureButton() => m_Button.IfAlive()?.Hide();

    protected override void OnDestroyed() => StopFollowing(GetProduct());

    void StopFollowing(ProductBase product)
    {
        product.OnCheckProduct -= OnCheck;
        product.OnBuyProduct -= OnBuy;
    }

    void OnCheck(ProductBase product)
    {
        foreach (var element in m_Furnitures)
        {
            element.SetActive(product.ProductIsBought == element.TargetStatement);
            element.SetSkin(0);
        }
    }

    void OnBuy(ProductBase product) => m_Furnitures.ForEach(element => element.SetActive(element.TargetStatement));
}
