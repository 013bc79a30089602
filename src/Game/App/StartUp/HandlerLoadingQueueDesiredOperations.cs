using System;
using System.Collections.Generic;
using Game.Delivery;
using Game.Ui;

namespace Game.App;

public interface IHandlerLoadingQueue
{
    bool IsCompleted { get; }

    void LoadingDesiredAssets();
}

public interface ILoadingOperationsConfigurator
{
    /// <param name="failCallback">Called while the queue runs, when it turns out that nobody knows what is needed.</param>
    LoadingQueueStrict<ILoadingOperation> Configure(Action failCallback);
}

/// <summary>Loads what the first scene can't do without. As often as that fails, it tells the player why, and tries again.</summary>
public sealed class HandlerLoadingQueueDesiredOperations(ILoadingOperationsConfigurator _loadingQueueConfigurator, INoInternetWindowManager _noInternetWindowManager)
    : IHandlerLoadingQueue, IAsyncOperationObserver
{
    LoadingQueueStrict<ILoadingOperation> _queue;
    bool _isFailDownload;

    public bool IsCompleted { get; private set; }

    public void LoadingDesiredAssets()
    {
        (IsCompleted, _isFailDownload) = (false, false);
        _queue = _loadingQueueConfigurator.Configure(() => _isFailDownload = true);
        _queue.EventProducer.Attach(this);
        _queue.Run();
    }

    public void OperationStarted() { }
    public void OperationProgressed(float progress) { }

    public void OperationCompleted(LoadingStatus result)
    {
        IsCompleted = result != LoadingStatus.Failed && !_isFailDownload;
        if (IsCompleted)
            return;
        // The list of rooms ships with the game, and so do most rooms: no connection is needed for them.
        if (_isFailDownload || _queue.CurrentOperation is StreamingBundleLoadingOperation)
            _noInternetWindowManager.ShowDamage(LoadingDesiredAssets);
        else
            _noInternetWindowManager.ShowNoInternet(LoadingDesiredAssets);
    }
}

public sealed class LoadingQueueDesiredOperationsConfigurator(
    FirstViewSceneController _sceneController, ICoroutineRunner _coroutineRunner, IdMapLogger _idMapLogger, AssetBundleManager _bundleManager)
    : ILoadingOperationsConfigurator, IAsyncOperationObserver
{
    LoadingQueueStrict<ILoadingOperation> _queue;
    bool _isRetry;

    public LoadingQueueStrict<ILoadingOperation> Configure(Action failCallback)
    {
        var queue = new LoadingQueueStrict<ILoadingOperation>(_coroutineRunner);
        bool TryEnqueueRequired()
        {
            if (!_sceneController.TryGetRequiredContentLoadingOptions(out var required))
                return false;
            _idMapLogger.LogContentLoadingMap(required, ApplicationBootstrapper.CONTENT_MAP_PREFIX, "Initial Required Content", displayOnlyId: false);
            queue.EnqueueRange(required);
            return true;
        }

        // After a failure the manifest may be what is wrong or missing, as after a start without a connection: then it is asked for too.
        if (_isRetry || !TryEnqueueRequired())
        {
            var news = new LoadingQueue<IDownloadingOperation>(_coroutineRunner);
            news.EnqueueRange(News());
            queue.Enqueue(news);
            queue.Enqueue(new SingleJobOperation(() =>
            {
                if (!TryEnqueueRequired())
                    failCallback();
            }));
        }
        _isRetry = true;
        _queue = queue;
        queue.EventProducer.Attach(this);
        return queue;
    }

    public void OperationStarted() { }
    public void OperationCompleted(LoadingStatus result) { }

    // The room itself comes after its cards, and is nearly all that there is to download.
    public void OperationProgressed(float progress)
    {
        if (_queue.CurrentOperation is RemoteBundleLoadingOperation && _queue.Lenght <= 1)
            _sceneController.ViewRequiredProgress(progress);
    }

    IEnumerable<IDownloadingOperation> News() =>
    [
        new RemoteSettingsDownloadingOperation(_coroutineRunner),
        new BundleManifestUpdateOperation(_bundleManager),
        new OptionalOperation(new RoomCollectionDownloadingOperation(_bundleManager)),
        .. _sceneController.GetRoomCollectionsFromBundleLoadingOperation(),
    ];
}
