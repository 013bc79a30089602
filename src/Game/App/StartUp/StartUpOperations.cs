using Game.Delivery;
using Meta.Rooms;
using Testing.Extentions;

namespace Game.App;

public sealed class StartScreenLoadingOperation(StartScreenWizard startScreenWizard, FirstViewSceneController sceneController) : SingleJobOperation(() =>
{
    startScreenWizard.LoadStartScreenImmediately();
    startScreenWizard.Initialize(new StartScreenMediator(sceneController));
});

public sealed class VelmLocalizationWizardLoadingOperation(LocalizationWizard localizationWizard) : SingleJobOperation(() =>
{
    if (Utils.PasswordIsActual())
        TranslationManager.AlwaysUseDeviceLanguage = false;
    localizationWizard.Initilize();
});

public sealed class FirstViewLoadingOperation(FirstViewSceneController sceneController) : SingleJobOperation(sceneController.ConfigureRelatedModules);

/// <summary>Follows each extraction of the collections: they come out of their bundle in the order that they were made in.</summary>
public sealed class RoomOrderOperation(CustomRoomCollection order) : SingleJobOperation(order.UpdateCollection);

public sealed record LoadingStartGameSceneArgs(GameTriggerPair Intro, GameTriggerPair Conclusion);

/// <summary>Loads the home, or the story's scene when its beginning or its end is due. Done when that scene is ready, before Play.</summary>
public sealed class LoadingStartGameSceneOperation(ulong size, BaseSceneController _sceneController, LoadingStartGameSceneArgs _startGameSceneArgs)
    : LoadingOperation, IAsyncOperationObserver
{
    public override string Id => "load_start_game_scene";
    public override ulong Size => size;

    public override void Run()
    {
        _sceneController.Attach(this);
        var isStoryDue = _startGameSceneArgs.Intro.IsDue || _startGameSceneArgs.Conclusion.IsDue;
        _sceneController.LoadAsync(isStoryDue ? BaseSceneController.GAME_START_SCENE_INDEX : BaseSceneController.META_SCENE_INDEX);
    }

    public void OperationStarted() { }
    public void OperationProgressed(float progress) => Progress = progress;
    public void OperationCompleted(LoadingStatus result) => Complete(result);
}
