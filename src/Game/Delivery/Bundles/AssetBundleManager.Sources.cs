using System;
using System.Collections;
using System.IO;
using System.Linq;
using Engine;

namespace Game.Delivery;

// The three places that a bundle comes from. Each routine calls its completion exactly once; callbacks may be null.
public sealed partial class AssetBundleManager
{
    const int MostRetries = 3;

    /// <summary>
    /// Brings the bundle in the version of that hash. The service is asked only when the device doesn't have it. To be run by
    /// this manager: others may wait for the end, also when whoever asked is gone.
    /// </summary>
    /// <param name="serverRootDirectory">The service's address.</param>
    /// <param name="bundleName">With its folders.</param>
    /// <param name="hash">With <see cref="BundleNames.NoHash"/> the service has no version to offer, and any on the device will do.</param>
    /// <param name="progressCallback">Each frame of the download.</param>
    /// <param name="completionCallback">Once.</param>
    /// <param name="reload">Also when the bundle is open already.</param>
    public IEnumerator DownloadBundle(string serverRootDirectory, string bundleName, string hash,
        BundleProgressCallback progressCallback, BundleCompletionCallback completionCallback, bool reload = false)
    {
        void End(Bundle bundle)
        {
            completionCallback?.Invoke(bundle, bundle != null);
            DownloadOperationSubject.NotifyOnComplete(bundle, bundle != null);
        }

        // Whoever wants what is on its way already waits for it, and then finds it here or asks in turn.
        while ((reload || GetBundle(bundleName) == null) && LoadingOf(bundleName) is { } other)
        {
            other.OnProgress += progressCallback;
            yield return Wait.While(() => LoadingOf(bundleName) == other);
        }
        if (!reload && GetBundle(bundleName) is { IsDestroyed: false } open)
        {
            progressCallback?.Invoke(1, 0, "");
            End(open);
            yield break;
        }
        hash = BundleNames.ParseHash(hash);
        _logger.Log($"Downloading bundle [{bundleName}]\nserver url: [{serverRootDirectory}];\nhash: [{hash}];");
        if (RefusalOf(serverRootDirectory, bundleName) is var (severity, refusal))
        {
            _logger.Log(severity, refusal);
            End(null);
            yield break;
        }

        var loading = m_BundleLoadingsDictionary[bundleName] = new BundleLoading { OnProgress = progressCallback };
        Bundle bundle = null;
        // In a routine of its own, so that an error there holds up neither this one nor those who wait for it.
        yield return StartRoutine(Bring());
        if (LoadingOf(bundleName) == loading)
            m_BundleLoadingsDictionary.Remove(bundleName);
        if (bundle != null)
        {
            if (hash != BundleNames.NoHash && Cache.RemoveOthers(BundleNames.Cut(bundleName), hash))
                _logger.Log($"Clear other cached version for [{bundleName}]");
            GetBundle(bundleName)?.Unload(withObjects: false);
            m_BundlesRefCollection[BundleNames.Cut(bundleName)] = bundle;
            loading.OnProgress?.Invoke(1, 1, "MB");
        }
        else
            _logger.Log(LogSeverity.Warning, $"Bundle '{bundleName}' is null!");
        End(bundle);
        loading.OnComplete?.Invoke(bundle, bundle != null);

        IEnumerator Bring()
        {
            yield return OpenOwnVersion(bundleName, hash, found => bundle = found);
            if (bundle != null || hash == BundleNames.NoHash)
                yield break;
            yield return Request(serverRootDirectory, bundleName, hash, loading);
            yield return OpenCached(bundleName, hash, found => bundle = found);
        }
    }

    public IEnumerator LoadBundleFromCache(string bundleName, BundleCompletionCallback completionCallback)
    {
        _logger.Log($"Starts to load from cache bundle [{bundleName}]");
        return Load(bundleName, take => OpenCached(bundleName, CachedVersionOf(bundleName), take), (bundle, result) =>
        {
            _logger.Log($"Loading from cache for bundle [{bundleName}] completed with result [{result}].");
            completionCallback?.Invoke(bundle, result);
        });
    }

    /// <summary>Opens the copy that ships with the game.</summary>
    public IEnumerator LoadFromStreamingAssets(string bundleName, BundleCompletionCallback completionCallback) =>
        Load(bundleName, take => OpenShipped(bundleName, take), completionCallback);

    /// <summary>The service's version, else the cached one, else the one that ships with the game.</summary>
    public IEnumerator LoadBundleFromServerOrStreamingAssets(string serverURL, string bundleName,
        BundleProgressCallback progressCallback, BundleCompletionCallback completionCallback)
    {
        _logger.Log($"Start to load asset [{bundleName}]");
        var isLoaded = false;
        var hash = Manifest ? GetHash(bundleName) : BundleNames.NoHash;
        yield return DownloadBundle(serverURL, bundleName, hash, progressCallback, (_, result) => isLoaded = result);
        _logger.Log($"Bundle [{bundleName}] loaded from server: [{isLoaded}];");
        if (!isLoaded)
            _logger.Log(BundleIsInCached(bundleName) ? $"Bundle [{bundleName}] is cached!" : $"Cached version isn't found for: [{bundleName}]");
        yield return LoadFromDevice(bundleName, (bundle, result) =>
        {
            if (!isLoaded)
                progressCallback?.Invoke(1, 0, "");
            completionCallback?.Invoke(bundle, result);
        });
    }

    /// <summary>The cached copy, else the one that ships with the game.</summary>
    public IEnumerator LoadFromDevice(string name, BundleCompletionCallback onComplete)
    {
        if (GetBundle(name) == null && BundleIsInCached(name))
            yield return LoadBundleFromCache(name, null);
        yield return LoadFromStreamingAssets(name, onComplete);
    }

    IEnumerator Load(string name, Func<Action<Bundle>, IEnumerator> open, BundleCompletionCallback onComplete)
    {
        // Of two who open a bundle at the same time, the first one's counts.
        if (GetBundle(name) == null)
            yield return open(opened =>
            {
                if (GetBundle(name) == null)
                    m_BundlesRefCollection[BundleNames.Cut(name)] = opened;
            });
        var bundle = GetBundle(name);
        onComplete?.Invoke(bundle != null ? bundle : null, bundle != null);
    }

    (LogSeverity, string)? RefusalOf(string root, string name) =>
        string.IsNullOrEmpty(root) || string.IsNullOrEmpty(name) ? (LogSeverity.Error, $"Server url [{root}] or bundle name [{name}] is EMPTY!")
        : !BundleNames.IsSafe(name) ? (LogSeverity.Warning, $"Can't load [{name}]! That is no name for a bundle.")
        : !Manifest ? (LogSeverity.Error, $"Can't load [{name}]! Manifest is Null!")
        : null;

    /// <summary>Brings the bundle into the cache, if it can be had whole and with that hash.</summary>
    IEnumerator Request(string root, string name, string hash, BundleLoading loading)
    {
        var file = Manifest ? Manifest.GetBundleUrl(name) : name;
        _logger.Log($"Starts to load [{name}] at url: {file}");
        if (BundleNames.Address(root, file) is not { } address)
        {
            EngineLog.Warning($"Error [{file} doesn't lie below {root}] while downloading [{name}]");
            yield break;
        }
        IErrorHandler retrying = null;
        while (true)
        {
            var request = loading.Request = new BundleRequest(address, BundleNames.Cut(name), hash, Cache).Send();
            while (!request.IsDone)
            {
                loading.OnProgress?.Invoke(request.Progress, 1, "MB");
                yield return null;
            }
            if (request.Result == WebResult.Success)
                break;

            EngineLog.Warning($"Error [{request.Error}] while downloading [{name}]");
            if (!_errorHandlers.TryGetValue(request.ResponseCode, out var handler))
                break;
            retrying = handler;
            yield return handler.HandleError();
            if (!handler.RetryRequestOnError)
                break;
            handler.NextAttempt();
            if (handler.AttemptNumber > MostRetries)
                break;
        }
        retrying?.ClearAttemptsCount();
    }

    /// <summary>Opens that version if the device has it.</summary>
    IEnumerator OpenOwnVersion(string name, string hash, Action<Bundle> take)
    {
        var isAnyGood = hash == BundleNames.NoHash;
        Bundle cached = null;
        yield return OpenCached(name, isAnyGood ? CachedVersionOf(name) : hash, found => cached = found);
        if (cached != null)
        {
            take(cached);
            yield break;
        }
        var path = BundleNames.ShippedPath(name);
        if (File.Exists(path) && (isAnyGood || BundleFile.HashAt(path) == hash))
            yield return OpenShipped(name, take);
    }

    string CachedVersionOf(string name)
    {
        if (ActualBundleIsInCache(name))
            return GetHash(name);
        return BundleIsInCached(name) ? Cache.Versions(BundleNames.Cut(name)).Last() : BundleNames.NoHash;
    }

    IEnumerator OpenCached(string name, string hash, Action<Bundle> take)
    {
        if (!BundleNames.IsSafe(name) || !Cache.Contains(BundleNames.Cut(name), hash))
            yield break;
        yield return Open(Cache.PathOf(BundleNames.Cut(name), hash), take, problem =>
        {
            // Left there, it would be taken for the current version for ever.
            _logger.Log(LogSeverity.Warning, $"The cached bundle [{name}] is dropped: {problem}");
            Cache.Remove(BundleNames.Cut(name));
        });
    }

    IEnumerator OpenShipped(string name, Action<Bundle> take)
    {
        _logger.Log($"Start to load asset: [{name}]");
        var path = BundleNames.ShippedPath(name);
        if (File.Exists(path))
            yield return Open(path, take, problem => _logger.Log(LogSeverity.Error, $"Failed to load bundle: [{name}]! {problem}"));
        else
            _logger.Log(LogSeverity.Warning, $"Failed to load bundle: [{name}]!");
    }

    IEnumerator Open(string path, Action<Bundle> take, Action<string> fail)
    {
        var outside = World.Resources;
        var opening = World.Beside(() => Bundle.Open(path, outside));
        yield return opening;
        if (opening.IsCompletedSuccessfully)
            take(opening.Result);
        else
            fail(opening.Exception.GetBaseException().Message);
    }
}
