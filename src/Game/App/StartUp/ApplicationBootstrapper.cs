using System.Collections;
using System.Linq;
using Engine;
using Game.Delivery;
using Game.Services;
using Game.Ui;
using OvellPlugins.Systems;
using Testing.Extentions;

namespace Game.App;

/// <summary>
/// Takes the game from its first frame to the first scene of play, and then goes. What the service doesn't answer is done without;
/// only the player's own room can hold the start up.
/// </summary>
public sealed class ApplicationBootstrapper : Component
{
    public const string CONTENT_MAP_PREFIX = "<Content map>";
    public const string BOOTSTRAP_MAP_PREFIX = "<Bootstrap map>";

    public LocalizationWizard _localizationWizard;
    public StartScreenWizard _startScreenWizard;
    public FirstViewSceneController _sceneController;
    public AssetBundleManager _bundleManager;
    public Button _skipTutorialButton;
    public SceneObject _console;
    public INoInternetWindowManager _noInternetWindowManager;
    public LostProgressWindow _lostProgressWindow;
    public LockedFolderWindow _lockedFolderWindow;
    public MistakenFileWindow _mistakenFileWindow;

    readonly IdMapLogger _idMapLogger = new(EngineLog.Logger.WithPrefix("[Initialization Map]: "));

    public static bool EnvironmentIsDebug() => Utils.PasswordIsActual() || Utils.IsTestBuild;

    protected override void OnStarted() => InitializeApp();

    public void InitializeApp()
    {
        World.Keep(SceneObject);
        _noInternetWindowManager.Init();
        new EnvironmentHandler(_console, _skipTutorialButton).Handle(EnvironmentIsDebug());
        InitializeBundleManager();
        StartRoutine(Start());
    }

    IEnumerator Start()
    {
        var start = StartRoutine(AppInitializationRoutine());
        yield return start;
        if (start.Failure is { } failure)
            World.Fail(failure);
    }

    void InitializeBundleManager()
    {
        _bundleManager.Initialize();
        _bundleManager.AddErrorHandler(new TooManyRequestsErrorHandler(3));
        _bundleManager.EnableDebugMessaging(true);
        _sceneController.SetBundleManager(_bundleManager);
    }

    IEnumerator AppInitializationRoutine()
    {
        // A step of its own may fail without the others.
        yield return StartRoutine(AppBootstrapperRoutine());
        yield return StartRoutine(GeoPositionController.Instance.LoadGeoPositionInfo());
        yield return StartRoutine(RunQueueWithProgress());
        // By now the cloud has given back what it had.
        _lostProgressWindow.OpenIfDue();
        _lockedFolderWindow.OpenIfDue();
        _mistakenFileWindow.OpenIfDue();

        var required = ConfigureHandlerLoadingQueue();
        required.LoadingDesiredAssets();
        yield return Wait.Until(() => required.IsCompleted);
        yield return StartRoutine(RunAsyncContentLoadingQueue());

        var scene = new LoadingQueue<IWithSizeLoadingOperation>(_bundleManager);
        scene.Enqueue(_sceneController.GetSceneLoadingOperation());
        scene.Run();
        yield return Wait.Until(() => scene.IsDone);
        SceneObject.Destroy();
    }

    /// <summary>All that needs only the device.</summary>
    IEnumerator AppBootstrapperRoutine()
    {
        var logger = EngineLog.Logger.WithPrefix("[Initial Bootstrapper]: ");
        var queue = new LoggerLoadingQueueDecorator<IWithIdLoadingOperation>(new LoadingQueue<IWithIdLoadingOperation>(_bundleManager), logger);
        var setUp = CreateInitializationQueue(logger);
        var warmUp = _sceneController.SettingsAndManifestsWarmUpOperations();
        _idMapLogger.LogContentLoadingMap(setUp, BOOTSTRAP_MAP_PREFIX, "Initialize App", displayOnlyId: true);
        _idMapLogger.LogContentLoadingMap(warmUp, BOOTSTRAP_MAP_PREFIX, "Prewarm Settings and Manifests", displayOnlyId: false);
        queue.EnqueueRange(setUp.Concat(warmUp));
        queue.Run();
        yield return Wait.While(() => queue.IsInProgress);
    }

    IWithIdLoadingOperation[] CreateInitializationQueue(ILogger logger) =>
    [
        new AddressablesInitializer(logger.WithPrefix("<Addressables Initializer> "), false),
        new StartScreenLoadingOperation(_startScreenWizard, _sceneController),
        new VelmLocalizationWizardLoadingOperation(_localizationWizard),
        new EventAnalyticsLoadingOperation(),
        new FirstViewLoadingOperation(_sceneController),
    ];

    /// <summary>
    /// What the service has to say. Out of its reach that waits among the downloads in the background, and this queue is empty. When the
    /// service is silent, what it hasn't been asked yet goes there too.
    /// </summary>
    ILoadingQueue<IDownloadingOperation> GameLoadingQueue()
    {
        var logger = EngineLog.Logger.WithPrefix("[Settings and Manifests Loading]: ");
        var queue = new OverallProgressLoadingQueueDecorator<IDownloadingOperation>(
            new LoggerLoadingQueueDecorator<IDownloadingOperation>(new LoadingQueue<IDownloadingOperation>(_bundleManager), logger));
        var isOnline = WebManager.internetReachability != NetworkReachability.NotReachable;
        var operations = _sceneController.SettingsAndManifestsLoadingOperations(logger, isLate: !isOnline, onSilence: () =>
        {
            _bundleManager.DownloadQueue.EnqueueRange(queue);
            queue.Clear();
        });
        (isOnline ? queue : _bundleManager.DownloadQueue).EnqueueRange(operations);
        return queue;
    }

    IEnumerator RunQueueWithProgress()
    {
        var queue = GameLoadingQueue();
        queue.EventProducer.Attach(_sceneController);
        queue.Run();
        yield return Wait.While(() => queue.IsInProgress);
        queue.EventProducer.Detach(_sceneController);
    }

    HandlerLoadingQueueDesiredOperations ConfigureHandlerLoadingQueue() =>
        new(new LoadingQueueDesiredOperationsConfigurator(_sceneController, _bundleManager, _idMapLogger, _bundleManager), _noInternetWindowManager);

    IEnumerator RunAsyncContentLoadingQueue()
    {
        var operations = _sceneController.GameContentLoadingOperations();
        _idMapLogger.LogContentLoadingMap(operations, CONTENT_MAP_PREFIX, "Async Content", displayOnlyId: false);
        _bundleManager.DownloadQueue.EnqueueRange(operations);
        _bundleManager.DownloadQueue.Run();
        yield break;
    }
}
