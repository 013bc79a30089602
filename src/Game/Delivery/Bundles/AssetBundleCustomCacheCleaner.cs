using System.Collections.Generic;
using OvellPlugins.Patterns;

namespace Game.Delivery;

public sealed class BundleList
{
    public List<string> bundleList = [];
}

/// <summary>By the game's version, written with three numbers.</summary>
public sealed class UpdatedAssetBundleContainer : Dictionary<string, BundleList>;

/// <summary>Names the bundles whose downloaded copies are of no use after an update of the game, until a new manifest has come.</summary>
public sealed class AssetBundleCustomCacheCleaner : BehaviourSingleton<AssetBundleCustomCacheCleaner>
{
    public UpdatedAssetBundleContainer _updatedAssetBundles = [];

    public bool CheckBundleUpdate(string bundleName) => _updatedAssetBundles.TryGetValue($"{Globals.AppVersion}", out var updated) && updated.bundleList.Contains(bundleName);
}
