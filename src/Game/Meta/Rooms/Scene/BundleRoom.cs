using System;
using System.Collections;
using System.Linq;
using Engine;
using Game.Delivery;

namespace Meta.Rooms;

/// <summary>A room that comes in a bundle.</summary>
public class BundleRoom : BaseRoom
{
    public RoomFurnituresBase m_FurnituresAsset;

    /// <summary>Holds the icons of the designs, and what meshes and figures show.</summary>
    public string m_IconsBundleName = "";

    public string m_IconsFolderName = "Assets/Editor default resources/Rooms/Images/Room5/icons";

    Skeleton m_DuplicateSkeletal;

    public RoomFurnituresBase FurnituresAsset => m_FurnituresAsset;
    public string BundleAsset => m_IconsBundleName;

    /// <summary>That bundle; null while it isn't loaded.</summary>
    public Bundle Pictures => AssetBundleManager.GetBundle(m_IconsBundleName);

    /// <summary>Shows the design that a figure had while it fades.</summary>
    public Skeleton DuplicateSkeletal
    {
        get
        {
            if (m_DuplicateSkeletal != null)
                return m_DuplicateSkeletal;
            var duplicate = SceneObject.AddChild("Duplicate skeletal");
            duplicate.Active = false;
            return m_DuplicateSkeletal = duplicate.Add<Skeleton>();
        }
    }

    /// <summary>The room that something stands in.</summary>
    public static BundleRoom Around(Component part)
    {
        var place = part.SceneObject;
        while (place is not null && place.Get<BundleRoom>() is null)
            place = place.Parent;
        return place?.Get<BundleRoom>();
    }

    public override string[] GetFullSkinsPathes(FurnitureShopBase shop) => [.. shop.GetSkinsInfo().Select(icon => $"{m_IconsFolderName}/{icon}.png".ToLowerInvariant())];

    public override IEnumerator GetFurnitureIconsRoutine(FurnitureShopBase target_shop, Action<bool, Sprite[]> skins_request)
    {
        var paths = GetFullSkinsPathes(target_shop);
        var icons = new Sprite[paths.Length];
        foreach (var (index, path) in paths.Index())
        {
            // An open bundle is asked directly: for what it lacks, the manager would close it under the room.
            if (Pictures != null)
                AssetBundleManager.GetAsset(m_IconsBundleName, path, out icons[index]);
            else
                yield return AssetBundleManager.GetAssetRoutine<Sprite>(m_IconsBundleName, path, (icon, _) => icons[index] = icon);
        }
        skins_request(icons.All(icon => icon != null), icons);
    }
}

/// <summary>A room whose icons ship with the game.</summary>
public class Room : BaseRoom
{
    public string m_RoomFolderName = "";

    public override string[] GetFullSkinsPathes(FurnitureShopBase shop) => [.. shop.GetSkinsInfo().Select(icon => $"{m_RoomFolderName}/{icon}")];

    public override IEnumerator GetFurnitureIconsRoutine(FurnitureShopBase target_shop, Action<bool, Sprite[]> skins_request)
    {
        var icons = Array.ConvertAll(GetFullSkinsPathes(target_shop), World.Resources.Load<Sprite>);
        foreach (var icon in icons)
            icon?.Texture.IsKept = true;
        yield return null;
        skins_request(true, icons);
    }
}
