using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Game.Delivery;

namespace Velmora.BirdCollect;

/// <summary>Loads the pictures of the bird's things: a bundle for each collection, one bundle at a time.</summary>
public static class BirdCollectionBundleManager
{
    sealed class LoadingInfo(string name)
    {
        public readonly string Name = name;
        public BundleCompletionCallback CallbackAction;
    }

    static readonly string[] shipped = ["coll_flowers", "coll_twigs", "coll_leaves", "coll_berries", "coll_nuts"];
    static List<LoadingInfo> queue = [];
    static bool isLoading;

    static BirdCollectionBundleManager() => World.OnNewWorld(() => (queue, isLoading) = ([], false));

    public static string BundleOf(string collectionId) => $"bird_collection/{collectionId}";

    public static void AddLoadingBundle(string collectionId)
    {
        if (Queued(collectionId) is null && AssetBundleManager.GetBundle(BundleOf(collectionId)) == null)
            queue.Add(new(BundleOf(collectionId)));
    }

    /// <summary>The bundle manager does the work, so it goes on when a window closes.</summary>
    public static void StartLoading() => AssetBundleManager.Instance.StartRoutine(AsyncBundleLoadingRoutine());

    static IEnumerator AsyncBundleLoadingRoutine()
    {
        if (isLoading)
            yield break;
        isLoading = true;
        while (queue is [var next, ..])
        {
            ProjectRemoteSettings.GetBundlesDirectory(out var directory);
            Bundle loaded = null;
            yield return AssetBundleManager.Instance.LoadBundleFromServerOrStreamingAssets(directory, next.Name, null, (bundle, _) => loaded = bundle);
            queue.Remove(next);
            next.CallbackAction?.Invoke(loaded, loaded != null);
        }
        isLoading = false;
    }

    /// <summary>Calls back when the thing's bundle is there, and not at all for what can't be had.</summary>
    /// <param name="fullItemName">"collection/item".</param>
    /// <param name="callback">May come after whoever asked is gone.</param>
    public static void GetBundleAsset<T>(string fullItemName, Action<T> callback) where T : class
    {
        if (fullItemName.Split('/') is not [var collection, var item, ..])
            return;
        AddLoadingBundle(collection);
        if (Queued(collection) is not { } waiting)
        {
            GetAssetBundle(AssetBundleManager.GetBundle(BundleOf(collection)), item, callback);
            return;
        }
        waiting.CallbackAction += (bundle, _) => GetAssetBundle(bundle, item, callback);
        StartLoading();
    }

    public static void GetAssetBundle<T>(Bundle bundle, string assetName, Action<T> callback) where T : class
    {
        if (bundle != null && bundle.Load<T>(assetName) is { } asset)
            callback?.Invoke(asset);
        else
            EngineLog.Warning($"The bird's collections have no picture of \"{assetName}\".");
    }

    public static void SetLoadingBundleTopPriority(IEnumerable<string> collectionIds)
    {
        var first = queue.FindAll(entry => collectionIds.Select(BundleOf).Contains(entry.Name));
        queue = [.. Enumerable.Reverse(first), .. queue.Except(first)];
    }

    /// <summary>Lets go of the collections that don't ship with the game; pictures that are shown stay.</summary>
    public static void UnLoadDeafaultAsset()
    {
        foreach (var collection in BirdCollectionHandler.BirdEventData.CollectionDataList.Select(found => found.CollectionName).Except(shipped))
            AssetBundleManager.UnloadBundle(BundleOf(collection), false);
    }

    static LoadingInfo Queued(string collectionId) => queue.Find(entry => entry.Name == BundleOf(collectionId));
}
