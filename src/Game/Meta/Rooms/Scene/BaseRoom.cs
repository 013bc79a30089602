using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Engine;
using Game.Delivery;
using GlobalExtentions;
using Meta.Story;

namespace Meta.Rooms;

/// <summary>The materials that a room may ask its scene for. Content holds the values.</summary>
public enum MaterialSelection
{
    Default = 0, Selection = 1, Skeletal = 2, ObjectFurniture = 3, ObjectRendererTexture = 4, Animation = 5, ObjectFurnitureAnimationMask = 6,
    LightRoom = 7, PaticleRoom = 8, Wind = 9, Cloude = 10,
}

public delegate bool MaterialGetter(MaterialSelection selection_type, out Material material);

/// <summary>A piece of a room, and what has to be bought before it.</summary>
public class FurnitureContainer
{
    public FurnitureShopBase m_FurnitureShop;

    /// <summary>Any one of the lockers is enough.</summary>
    public bool m_VariantLockers;

    public List<FurnitureShopBase> m_Lockers = [];

    public void SetVariantLockers() => m_VariantLockers = !m_VariantLockers;
}

public class FurnitureVariant
{
    public List<FurnitureShopBase> Variants = [];
}

/// <summary>A room as it stands in the scene, with a place for each of its pieces.</summary>
public abstract class BaseRoom : Component
{
    public TextAsset m_Dialogs;

    /// <summary>The names of its pieces.</summary>
    public TextAsset m_Furniture;

    public DialogAsset m_RoomStartDialog;
    public DialogAsset m_RoomEndDialog;

    /// <summary>Brings the pictures of the designs.</summary>
    public AtlasLoaderObject m_AtlasLoader;

    /// <summary>In the order in which they are offered.</summary>
    public FurnitureContainer[] m_Containers = [];

    // For those who make rooms: what the player chose stands in the save.
    public List<ActionVariant> m_Variants = [];
    public bool m_ShowBlockers;

    readonly Dictionary<string, FurnitureShopBase> m_AllShops = [];
    FurnitureClickListener _furnitureClickListener;

    public event Action OnRoomInitializationCompleted;

    /// <summary>Its atlas could not be loaded.</summary>
    public bool LacksPictures => m_AtlasLoader != null && !m_AtlasLoader.DataIsLoaded();

    public DialogAsset GetStartRoomDialog() => m_RoomStartDialog;
    public DialogAsset GetEndRoomDialog() => m_RoomEndDialog;
    public List<FurnitureShopBase> GetAllShops() => [.. m_Containers.Select(container => container.m_FurnitureShop)];
    public int GetIndexOf(FurnitureShopBase shop) => GetAllShops().IndexOf(shop);

    public abstract string[] GetFullSkinsPathes(FurnitureShopBase shop);

    /// <summary>A routine that tells whether all icons of the piece's designs were found, and gives them. A missing one is null.</summary>
    public abstract IEnumerator GetFurnitureIconsRoutine(FurnitureShopBase target_shop, Action<bool, Sprite[]> skins_request);

    public virtual void UnloadAll() => m_AtlasLoader?.UnloadAtlases();

    /// <summary>Shows what the player has bought. May end frames later, when the pictures are there.</summary>
    public void InitializeRoom(
        BundleContainerInfo container, FurnitureClickListener furnitureClickListener, MaterialGetter materialGetter,
        Dictionary<string, FurnitureData> furnitureData, Dictionary<string, FurnitureProductBase> products)
    {
        _furnitureClickListener = furnitureClickListener;
        foreach (var shop in GetAllShops())
        {
            if (products.TryGetValue($"{shop.GetID()}", out var product))
                shop.SetProduct(product);

            // Products outlive the scene, and the save may since have been replaced.
            shop.GetProduct().SetProductState(false);
        }
        if (m_AtlasLoader != null)
            m_AtlasLoader.LoadAtlases(() => OnRoomAtlasLoaded(materialGetter, furnitureData));
        else
            OnRoomAtlasLoaded(materialGetter, furnitureData);
    }

    public void FurnitureSelectionCallbackHandler(FurnitureShopBase shop) => _furnitureClickListener?.SelectFurniture(this, shop);

    public bool TryGetSkinByName(string sprite_name, out Sprite sprite)
    {
        sprite = null;
        return m_AtlasLoader != null && m_AtlasLoader.DataIsLoaded() && m_AtlasLoader.TryGetSprite(sprite_name, out sprite);
    }

    /// <summary>What the player may buy now.</summary>
    public bool GetAllowedShops(BundleContainerInfo container, out List<FurnitureShopBase> shops)
    {
        bool IsBought(FurnitureShopBase shop) => Progress.Contains(container, shop);
        shops = [.. m_Containers
            .Where(piece => piece.m_VariantLockers && piece.m_Lockers.Count > 0 ? piece.m_Lockers.Exists(IsBought) : piece.m_Lockers.TrueForAll(IsBought))
            .Select(piece => piece.m_FurnitureShop)
            .Where(shop => !IsBought(shop) && Progress.EnabledVariant(container, $"{shop.GetID()}"))];
        return shops.Count > 0;
    }

    /// <summary>Whether anything is left to buy, whatever the story's choices hold back.</summary>
    public bool HasAllowedShops(BundleContainerInfo container) => container is not null && m_Containers.Any(piece =>
        !Progress.Contains(container, piece.m_FurnitureShop) && piece.m_Lockers.TrueForAll(locker => Progress.Contains(container, locker)));

    protected override void OnCreated()
    {
        if (m_Dialogs != null)
            TranslationManager.AddFile(m_Dialogs.Text, "dialogs");
        else
            EngineLog.Error($"Dialog file not added on room [{SceneObject}]");
        if (m_Furniture != null)
            TranslationManager.AddFile(m_Furniture.Text, FurnitureProductBase.Table);
        else
            EngineLog.Error($"Furniture file not added on room [{SceneObject}]");
    }

    void OnRoomAtlasLoaded(MaterialGetter materialGetter, Dictionary<string, FurnitureData> furnitureData)
    {
        if (IsDestroyed)
            return;
        m_AllShops.Clear();
        foreach (var shop in GetAllShops())
        {
            if (!m_AllShops.TryAdd($"{shop.GetID()}", shop))
                EngineLog.Error($"{this} has two pieces with the id {shop.GetID()}");
            shop.SetDefaultStatement(TryGetSkinByName, FurnitureSelectionCallbackHandler, materialGetter);
        }
        foreach (var (id, saved) in furnitureData ?? [])
        {
            if (!m_AllShops.TryGetValue(id, out var shop))
                continue;
            shop.SetProductIsBought();
            shop.SetSkin(saved.SkinIndex);
        }
        foreach (var element in SceneObject.FindAll<FurnitureElementBase>(inactiveToo: true).ToList())
            element.FinishTransition();
        foreach (var decoration in SceneObject.FindAll<IInitializeDefaultFurniture>(inactiveToo: true))
            decoration.Initialize(materialGetter);
        foreach (var picture in SceneObject.FindAll<SimpleFurnitureElement>(inactiveToo: true))
        {
            picture.Initialize(TryGetSkinByName, materialGetter);
            picture.SetSprite();
        }
        OnRoomInitializationCompleted?.Invoke();
    }
}
