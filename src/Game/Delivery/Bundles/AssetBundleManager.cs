using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using Engine;
using OvellPlugins.Patterns;
using OvellPlugins.Systems;

namespace Game.Delivery;

public delegate void BundleProgressCallback(float progress, float fileLength, string unit);
public delegate void BundleCompletionCallback(Bundle bundle, bool result);

/// <summary>
/// Owns the bundles on the device: those that ship with the game, those in the cache and those on their way. It outlives
/// all scenes, and so it also runs the loading queues.
/// </summary>
public sealed partial class AssetBundleManager : BehaviourSingleton<AssetBundleManager>, ICoroutineRunner
{
    public const string BUNDLE_CACHED_VERSION_KEY = "bundle_cached_version";

    /// <summary>A download under way.</summary>
    sealed class BundleLoading
    {
        public WebRequest Request;
        public BundleProgressCallback OnProgress;
        public BundleCompletionCallback OnComplete;
    }

    readonly MutableLogger _logger = EngineLog.Logger.WithPrefix("[Asset Bundle Manager]: ").Mutable();

    // By cut name. An unloaded bundle keeps its entry.
    readonly Dictionary<string, Bundle> m_BundlesRefCollection = [];

    // By the name as it was given.
    readonly Dictionary<string, BundleLoading> m_BundleLoadingsDictionary = [];

    readonly Dictionary<long, IErrorHandler> _errorHandlers = [];
    bool _initialized;

    public static string PlatformName => Utility.GetPlatformName();

    /// <summary>The game's version when the last manifest came.</summary>
    public static Version LastCachedVersion => Version.TryParse(LastCachedVersionString, out var version) ? version : new Version(1, 0, 0);

    static string LastCachedVersionString => World.Current.Storage.Values.GetText(BUNDLE_CACHED_VERSION_KEY, "1.0.0");

    public AssetInfoFilter AssetInfoFilter { get; private set; }

    /// <summary>Works in the background, whenever the service can be reached.</summary>
    public ILoadingQueue<IDownloadingOperation> DownloadQueue { get; private set; }

    public IBundlesAsyncOperationSubject DownloadOperationSubject { get; } = new BundlesAsyncOperationSubject();
    public OvellAssetBundleManifest Manifest { get; private set; }

    public DownloadCache Cache => field ??= new(Path.Combine(World.Storage.Folder, "bundles"));

    protected override void OnCreated() => Initialize();

    public void Initialize()
    {
        if (_initialized)
            return;
        _initialized = true;
        SceneObject.SurvivesScenes = true;
        var unique = new UniqueOperationLoadingQueueDecorator<IDownloadingOperation>(new LoadingQueue<IDownloadingOperation>(this));
        DownloadQueue = new WaitForConnectionLoadingQueueDecorator<IDownloadingOperation>(new LoggerLoadingQueueDecorator<IDownloadingOperation>(unique, _logger));
        AssetInfoFilter = new(this);
        Manifest = OvellAssetBundleManifest.LoadManifest();
    }

    protected override void OnDestroyed()
    {
        (DownloadQueue as IDisposable)?.Dispose();
        foreach (var loading in m_BundleLoadingsDictionary.Values)
            loading.Request?.Abort();
    }

    public void AddErrorHandler(IErrorHandler handler) => _errorHandlers.Add(handler.ErrorCode, handler);

    public void EnableDebugMessaging(bool enable)
    {
        if (enable)
            _logger.UnMute();
        else
            _logger.Mute();
    }

    public static void UpdateLastCachedVersion() => World.Current.Storage.Values.Set(BUNDLE_CACHED_VERSION_KEY, $"{Globals.AppVersion}");

    public void SetManifest(OvellAssetBundleManifest manifest) => Manifest = manifest;
    public bool GetManifest(out OvellAssetBundleManifest manifest) => manifest = Manifest;

    public Routine StartCoroutine(IEnumerator routine) => StartRoutine(routine);
    public void StopCoroutine(Routine routine) => routine?.Stop();

    // ---- the bundles that were opened

    /// <summary>Counts as null once it is unloaded.</summary>
    public static Bundle GetBundle(string name) => Instance.m_BundlesRefCollection.GetValueOrDefault(BundleNames.Cut(name));

    public static bool TryGetBundle(string name, out Bundle bundle) => Instance.m_BundlesRefCollection.TryGetValue(BundleNames.Cut(name), out bundle);

    /// <summary>Also true for one that was unloaded since.</summary>
    public bool Contains(string name) => m_BundlesRefCollection.ContainsKey(BundleNames.Cut(name));

    /// <inheritdoc cref="Contains"/>
    public static bool BundleIsLoaded(string name) => Instance.Contains(name);

    public static void UnloadBundle(string name, bool unloadAllLoadedObjects)
    {
        if (!TryGetBundle(name, out var bundle))
            return;
        if (bundle != null)
            bundle.Unload(unloadAllLoadedObjects);

        // The name stays; the bundle would keep its whole file in memory.
        Instance.m_BundlesRefCollection[BundleNames.Cut(name)] = null;
        Instance.m_BundleLoadingsDictionary.Remove(name);
    }

    /// <summary>Nothing is downloaded from then on until a new manifest has come.</summary>
    public static void UnloadBundlesAndClearCache()
    {
        var manager = Instance;
        foreach (var bundle in manager.m_BundlesRefCollection.Values)
            if (bundle != null)
                bundle.Unload(withObjects: true);
        manager.Manifest = null;
        manager.m_BundlesRefCollection.Clear();
        manager.Cache.Clear();
    }

    // ---- the cache

    /// <summary>In any version that counts.</summary>
    public static bool BundleIsInCached(string name) => BundleNames.IsSafe(name) && Instance.Cache.ContainsAny(BundleNames.Cut(name)) && !Instance.IsWithdrawn(name);

    /// <summary>The service no longer offers it, so the copy that ships with the game is the right one.</summary>
    bool IsWithdrawn(string name) => Manifest is { HasArrived: true } && GetHash(name) == BundleNames.NoHash && File.Exists(BundleNames.ShippedPath(name));

    /// <summary>In the version that the manifest names.</summary>
    public bool ActualBundleIsInCache(string name) => BundleNames.IsSafe(name) && Manifest && Cache.Contains(BundleNames.Cut(name), GetHash(name));

    public string GetHash(string name) =>
        Manifest ? Manifest.GetAssetBundleHash(name) : BundleIsInCached(name) ? Cache.Versions(BundleNames.Cut(name))[0] : BundleNames.NoHash;

    public void ClearAllCachedVersions(string name, bool unloadLoadedObjects)
    {
        if (!BundleNames.IsSafe(name))
            return;
        _logger.Log($"Clear cache for bundle [{BundleNames.Cut(name)}]!");
        UnloadBundle(name, unloadLoadedObjects);
        Cache.Remove(BundleNames.Cut(name));
    }

    // ---- downloads under way

    public bool BundleIsLoading(string key) => LoadingOf(key) != null;

    /// <summary>The download then ends as a failed one.</summary>
    public bool AbortBundleLoading(string key)
    {
        LoadingOf(key)?.Request?.Abort();
        return BundleIsLoading(key);
    }

    public void SubscribeOnBundleLoading(string key, BundleProgressCallback progressCallback, BundleCompletionCallback completionCallback)
    {
        if (LoadingOf(key) is not { } loading)
            return;
        loading.OnProgress += progressCallback;
        loading.OnComplete += completionCallback;
    }

    BundleLoading LoadingOf(string key) => m_BundleLoadingsDictionary.GetValueOrDefault(key ?? "");
}
