using System.Collections;
using Engine;
using Game.Services;
using Meta.Rooms;

namespace Game.Delivery;

public interface IRoomCollectionAssetLoader
{
    /// <summary>Null until it has been extracted.</summary>
    BaseRoomCollection RoomCollection { get; }

    IDownloadingOperation GetCollectionFromBundleLoadingOperation(AssetBundleManager bundleManager);
}

/// <summary>Takes one collection of rooms into use, each time that it is extracted, with the rooms of the player's group.</summary>
public sealed class RoomCollectionAssetLoader : IRoomCollectionAssetLoader, IABTestImpl, IAsyncOperationObserver
{
    readonly string _objectName;
    ABCohort _cohort;
    BundleRoomCollection _collection;
    ExtractRoomCollectionFromBundleOperation _extraction;

    public RoomCollectionAssetLoader(string objectName)
    {
        _objectName = objectName;
        ABTestPresenter.RegisterImpl(this, true);
    }

    public string ABTestKey => BuiltInABTestInfo.ROOMS_REDESIGN;
    public BaseRoomCollection RoomCollection => _collection;

    public void SetDefaultStatement() => SetABTestCohort(ABCohort.A1);

    public void SetABTestCohort(ABCohort cohort)
    {
        _cohort = cohort;
        _collection.IfAlive()?.SetCohort(cohort);
    }

    /// <summary>Always the same operation, which can run again.</summary>
    public IDownloadingOperation GetCollectionFromBundleLoadingOperation(AssetBundleManager bundleManager)
    {
        _extraction ??= new(bundleManager, EnvironmentVariables.ROOM_COLLECTION_BUNDLE_NAME, _objectName);
        _extraction.EventProducer.Attach(this);
        return _extraction;
    }

    public void OperationStarted() { }
    public void OperationProgressed(float progress) { }

    public void OperationCompleted(LoadingStatus result)
    {
        if (result == LoadingStatus.Failed)
            return;
        _collection = _extraction.Collection;
        _collection.Initialize();
        _collection.SetCohort(_cohort);
    }
}

/// <summary>Falls back on the collection that ships with the game when the downloaded one is of no use, or was made for another version.</summary>
public sealed class ExtractRoomCollectionFromBundleOperation(AssetBundleManager _bundleManager, string _bundleName, string _objectName) : LoadingOperation
{
    public override string Id => $"{_bundleName} <{_objectName}>";
    public IAsyncOperationSubject EventProducer { get; } = new AsyncOperationSubject();
    public BundleRoomCollection Collection { get; private set; }

    public override void Run()
    {
        Restart();
        Run(_bundleManager, Extract());
    }

    IEnumerator Extract()
    {
        EventProducer.NotifyOnStart();
        BundleRoomCollection found = null;
        IEnumerator Read() => _bundleManager.GetAssetAsync<BundleRoomCollection>(_bundleName, _objectName, (asset, _) => found = asset?.Validate() == true ? asset : null);
        yield return Read();
        if (found == null || !found.IsForThisGame)
        {
            EngineLog.Info($"The downloaded [{_bundleName}] is of no use, or was made for another version: the game's own takes its place.");
            AssetBundleManager.UnloadBundle(_bundleName, unloadAllLoadedObjects: false);
            yield return _bundleManager.LoadFromStreamingAssets(_bundleName, null);
            yield return Read();
        }
        EventProducer.NotifyOnProgress(1);
        if (found != null)
            Collection = found;
        else
            EngineLog.Error($"Can't load room collection with name: {_bundleName}");
        Complete(found != null);
        EventProducer.NotifyOnComplete(Status);
    }
}
