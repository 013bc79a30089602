using System;
using System.Collections;
using System.Linq;
using Engine;

namespace Game.Delivery;

// Objects out of bundles. One of another type than the expected counts as null.
public sealed partial class AssetBundleManager
{
    /// <summary>From a bundle that is open; fetches nothing.</summary>
    public static bool GetAsset<T>(string bundleName, string objectKey, out T result) where T : class
    {
        result = null;
        if (!TryGetBundle(bundleName, out var bundle))
            EngineLog.Error($"Bundle ref collection doesn't contains bundle [{bundleName}]!");
        if (bundle == null)
            return false;
        if (!bundle.Contains(objectKey))
        {
            EngineLog.Error(Lacks(bundle, bundleName, objectKey));
            return false;
        }
        result = bundle.Load<T>(objectKey);
        return true;
    }

    /// <summary>Opens the bundle if need be. Where a downloaded one lacks the object or is outdated, the one that ships with the game takes its place.</summary>
    public IEnumerator GetAssetAsync<T>(string bundleName, string objectKey, Action<T, bool> onLoadCompleted) where T : class
    {
        if (GetBundle(bundleName) == null)
        {
            _logger.Log($"Bundle [{bundleName}] is in cache: [{BundleIsInCached(bundleName)}];");
            yield return LoadFromDevice(bundleName, null);
        }
        if (GetBundle(bundleName) == null)
        {
            _logger.Log(LogSeverity.Error, $"Bundle with name [{bundleName}] is NULL!");
            onLoadCompleted?.Invoke(null, false);
            yield break;
        }

        var isOutdated = LastCachedVersionString != $"{Globals.AppVersion}" && AssetBundleCustomCacheCleaner.Instance.CheckBundleUpdate(bundleName);
        var (asset, isRead) = ((T)null, false);
        if (!isOutdated)
            yield return Read(bundleName, objectKey, bundle => bundle.Load<T>(objectKey), (found, result) => (asset, isRead) = (found, result));
        if (!isRead)
        {
            if (m_BundlesRefCollection.Remove(BundleNames.Cut(bundleName), out var useless))
                useless?.Unload(withObjects: false);
            yield return LoadFromStreamingAssets(bundleName, null);
            yield return Read(bundleName, objectKey, bundle => bundle.Load<T>(objectKey), (found, result) => (asset, isRead) = (found, result));
        }
        if (!isRead)
            _logger.Log(LogSeverity.Error, Lacks(GetBundle(bundleName), bundleName, objectKey));
        onLoadCompleted?.Invoke(asset, isRead);
    }

    /// <summary>For the caller to run.</summary>
    public static IEnumerator GetAssetRoutine<T>(string bundleName, string objectKey, Action<T, bool> onLoadCompleted) where T : class =>
        Instance.GetAssetAsync(bundleName, objectKey, onLoadCompleted);

    public static void LoadAsset<T>(string bundleName, string objectKey, Action<T, bool> onLoadCompleted) where T : class =>
        Instance.StartRoutine(GetAssetRoutine(bundleName, objectKey, onLoadCompleted));

    /// <summary>All of that type in a bundle that is open.</summary>
    public static void LoadAssets<T>(string bundleName, Action<T[], bool> onLoadCompleted) where T : class =>
        Instance.StartRoutine(Instance.Read(bundleName, null, bundle => bundle.LoadAll<T>().ToArray(), onLoadCompleted));

    /// <summary>An object, with those whose names lie below its own, from a bundle that is open.</summary>
    public static void LoadSubAssets<T>(string bundleName, string objectKey, Action<T[], bool> onLoadCompleted) where T : class =>
        Instance.StartRoutine(Instance.Read(bundleName, objectKey, bundle => bundle.LoadAll(typeof(T), objectKey).OfType<T>().ToArray(), onLoadCompleted));

    /// <summary>Reads beside the frames, if the bundle is open and has the object that is needed.</summary>
    IEnumerator Read<T>(string bundleName, string neededKey, Func<Bundle, T> read, Action<T, bool> onComplete) where T : class
    {
        var bundle = GetBundle(bundleName);
        if (bundle == null || neededKey != null && !bundle.Contains(neededKey))
        {
            onComplete?.Invoke(null, false);
            yield break;
        }
        var reading = World.Beside(() => read(bundle));
        yield return reading;
        // Such as a download that was made for another version of the game.
        if (reading.IsFaulted)
            _logger.Log(LogSeverity.Warning, $"Bundle [{bundleName}] can't be read: {reading.Exception.GetBaseException().Message}");
        onComplete?.Invoke(reading.IsFaulted ? null : reading.Result, !reading.IsFaulted);
    }

    static string Lacks(Bundle bundle, string bundleName, string objectKey) => $"Bundle [{bundle}] with name [{bundleName}] doesn't contains object [{objectKey}]!";
}

/// <summary>Keeps all objects of a bundle at hand, through all scenes.</summary>
public sealed class BundleUnpacker : Component
{
    [NotStored] public Bundle m_Object;
    [NotStored] public EngineObject[] m_Unpacked;

    public static void Create(Bundle bundle)
    {
        if (bundle == null)
        {
            EngineLog.Error("Bundle is null!");
            return;
        }
        var holder = World.Current.Kept.Add(new($"New Unpacker for {bundle.Name}"));
        holder.Add(new BundleUnpacker { m_Object = bundle, m_Unpacked = [.. bundle.LoadAll<EngineObject>()] });
    }
}
