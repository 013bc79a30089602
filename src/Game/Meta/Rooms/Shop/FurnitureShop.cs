using DataManagement;
using Engine;
using Meta.Story;
using SceneManagement.Navigation;

namespace Meta.Rooms;

public class FurnitureShop : FurnitureShopBase
{
    /// <summary>Shown on the button and the pad. Its name also chooses the sound of the purchase.</summary>
    public Sprite m_Icon;

    /// <summary>Never plays for the last piece of a room.</summary>
    public DialogAsset m_AfterPurchaseDialogAsset;

    public override Sprite Icon => m_Icon;

    public override string GetAnalyticsKey() => m_Product.ProductNameKey;
    public override void SetIcon(Sprite icon) => m_Icon = icon;
    public override bool GetAfterPurchaseDialog(out DialogAsset dialog) => (dialog = m_AfterPurchaseDialogAsset) != null;
}

/// <summary>Puts a piece into the current room for nothing: for scripted scenes, and for those who make rooms.</summary>
public class FurnitureSceenSelector : Component
{
    public FurnitureShopBase m_TargetFurnitureShop;

    [Operation] public void OnShopSelect(FurnitureShopBase shop) => m_TargetFurnitureShop = shop;

    [Operation]
    public void OnShopSelect(string path)
    {
        if (SceneHierarchyController.TryGetSceneObjectByPath(path, out FurnitureShop shop))
            m_TargetFurnitureShop = shop;
    }

    [Operation]
    public void SelectSceen(int index)
    {
        m_TargetFurnitureShop.SetProductIsBought();
        m_TargetFurnitureShop.SetSkin(index);
        Progress.AddFurniture(m_TargetFurnitureShop, index);
        DataManager<FurnitureDataManager>.Save();
    }
}
