using System;
using System.Collections;
using Engine;
using Game.Delivery;

namespace GameCore;

/// <summary>Marks the picture that shows a player who is about to give up that a floor is at stake.</summary>
public sealed class TowerOfChampionsLoseWarningObject : Component
{
    public Text m_FloorNumber;
}

/// <summary>Finds a pack of the tower's levels: open already, in the cache, at the service, or among what ships with the game.</summary>
public sealed class TowerOfChampionsLevelLoader
{
    public const string FOLDER = "tower_of_champions";

    readonly AssetBundleManager _bundleManager = AssetBundleManager.Instance;

    /// <summary>May come inside the call that asked, or later.</summary>
    public event Action<LevelData[]> OnLoadLevels;

    /// <summary>The pack is nowhere, or can't be read.</summary>
    public event Action OnLoadFailed;

    public static string BundleOf(string packId) => $"{FOLDER}/{packId}".ToLowerInvariant();

    /// <summary>An id comes from the service, and becomes part of a file's path.</summary>
    public static bool IsPackId(string id) =>
        !string.IsNullOrEmpty(id) && Array.TrueForAll(id.ToCharArray(), sign => char.IsAsciiLetterOrDigit(sign) || sign is '_' or '-');

    /// <param name="callEvent">False only fetches the pack, unless it is open already.</param>
    public void LoadPack(string packId, bool callEvent = true)
    {
        if (!IsPackId(packId))
        {
            EngineLog.Warning($"\"{packId}\" is no name for a pack of the tower.");
            OnLoadFailed?.Invoke();
            return;
        }
        var bundle = BundleOf(packId);
        if (AssetBundleManager.BundleIsLoaded(bundle))
            LoadLevels(bundle, callEvent: true);
        else
            _bundleManager.StartRoutine(Find(bundle, callEvent));
    }

    public void LoadLevels(string bundle, bool callEvent) => AssetBundleManager.LoadAssets<LevelData>(bundle, (levels, result) =>
    {
        if (!result || levels is null)
        {
            OnLoadFailed?.Invoke();
            return;
        }
        Array.ForEach(levels, LevelManager.NumberByName);
        if (callEvent)
            OnLoadLevels?.Invoke(levels);
    });

    public IEnumerator LoadBundleFromCache(bool callEvent, string bundle) => _bundleManager.LoadBundleFromCache(bundle, Reading(bundle, callEvent));

    public IEnumerator LoadFromStreamingAssets(bool callEvent, string bundle) => _bundleManager.LoadFromStreamingAssets(bundle, Reading(bundle, callEvent));

    public IEnumerator DownloadBundleFromServer(bool callEvent, string serverUrl, string bundle) =>
        _bundleManager.DownloadBundle(serverUrl, bundle, _bundleManager.GetHash(bundle), null, Reading(bundle, callEvent), reload: true);

    IEnumerator Find(string bundle, bool callEvent)
    {
        if (_bundleManager.Manifest && AssetBundleManager.BundleIsInCached(bundle))
            yield return LoadBundleFromCache(callEvent, bundle);
        else if (_bundleManager.Manifest && World.Current.IsOnline)
            yield return DownloadBundleFromServer(callEvent, ProjectRemoteSettings.SERVER_ROOT_DIRECTORY, bundle);

        if (!AssetBundleManager.BundleIsLoaded(bundle))
            yield return LoadFromStreamingAssets(callEvent, bundle);
        if (!AssetBundleManager.BundleIsLoaded(bundle))
            OnLoadFailed?.Invoke();
    }

    BundleCompletionCallback Reading(string bundle, bool callEvent) => (_, result) =>
    {
        if (result)
            LoadLevels(bundle, callEvent);
    };
}
