using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Engine;
using Game.Delivery;
using RorirIzido;

namespace Game.App;

public delegate void SceneControllerCallback(int scene, BaseSceneLoader loader);

/// <summary>
/// Every scene has one, on a root object of its own. When the player leaves the scene it stays behind, covers the screen,
/// loads the next scene, and hands over to that one's controller once all is ready.
/// </summary>
public abstract class BaseSceneController : Component, IAsyncOperationSubject
{
    public const int FIRST_VIEW_SCENE_INDEX = 0;
    public const int META_SCENE_INDEX = 1;
    public const int GAME_SCENE_INDEX = 2;
    public const int ROOM_SELECTION_SCENE_INDEX = 3;
    public const int GAME_START_SCENE_INDEX = 4;

    static readonly BackActionHandler BackActionHandler = new();
    static readonly Stack<IBackAction> _backActions = [];
    static SceneControllerCallback OnPreviousSceneDestroyed;
    static BaseSceneController _leaving;

    public int m_GameSceneIndex = GAME_SCENE_INDEX;
    public int m_MetaSceneIndex = META_SCENE_INDEX;

    bool _isLoadingInProgress;

    static BaseSceneController() => World.OnNewWorld(() =>
    {
        _backActions.Clear();
        OnPreviousSceneDestroyed = null;
        _leaving = null;
        Current = null;
        PreviousSceneIndex = null;
        PreviousSceneName = null;
    });

    /// <summary>That of the newest scene.</summary>
    public static BaseSceneController Current { get; private set; }

    public static int? PreviousSceneIndex { get; protected set; }
    public static string PreviousSceneName { get; protected set; }

    /// <summary>From the wish to leave a scene until the next one is the player's.</summary>
    public static bool IsChangingScene => _leaving != null;

    public IAsyncOperationSubject EventProducer { get; } = new AsyncOperationSubject();

    /// <summary>The scene has set itself up, and its managers have all that they need.</summary>
    public bool IsReady => HasStarted && ThisSceneManagersIsReady();

    protected virtual bool HasStarted => true;

    /// <param name="index">-1 before the first change.</param>
    public static bool GetPreviousSceneIndex(out int index)
    {
        index = PreviousSceneIndex ?? -1;
        return true;
    }

    /// <summary>Leaves this scene for another. Only the first wish counts.</summary>
    /// <param name="sceneBuildIndex">The number of the scene to go to.</param>
    /// <param name="loader">Gives what covers the screen meanwhile; null for the usual.</param>
    public void LoadAsync(int sceneBuildIndex, BaseSceneLoader loader = null)
    {
        if (_isLoadingInProgress)
            return;
        (_isLoadingInProgress, _leaving) = (true, this);
        OnPreviousSceneDestroyed -= PreviousSceneIsDestroyed;
        StartRoutine(Leave(LoadLevelAsync(sceneBuildIndex, loader)));
    }

    /// <summary>Nothing is left behind the cover: where no scene comes, the player must not wait for one.</summary>
    IEnumerator Leave(IEnumerator steps)
    {
        var change = StartRoutine(steps);
        yield return change;
        if (change.Failure is { } failure && ReferenceEquals(_leaving, this))
            World.Fail(failure);
    }

    public virtual void ReloadCurrentScene() => LoadAsync(World.ActiveScene.Index);

    public virtual void NotifyOnStart() => EventProducer.NotifyOnStart();
    public virtual void NotifyOnProgress(float progress) => EventProducer.NotifyOnProgress(progress);
    public virtual void NotifyOnComplete(LoadingStatus result) => EventProducer.NotifyOnComplete(result);
    public virtual void Attach(IAsyncOperationObserver observer) => EventProducer.Attach(observer);
    public virtual void Detach(IAsyncOperationObserver observer) => EventProducer.Detach(observer);

    public abstract bool ThisSceneManagersIsReady();

    protected override void OnCreated()
    {
        OnPreviousSceneDestroyed += PreviousSceneIsDestroyed;
        Current = this;
    }

    protected override void OnDestroyed() => OnPreviousSceneDestroyed -= PreviousSceneIsDestroyed;

    protected virtual IEnumerator LoadLevelAsync(int sceneBuildIndex, BaseSceneLoader loader)
    {
        NotifyOnStart();
        OnBeginNextSceneLoading();
        World.Keep(SceneObject);
        var left = World.ActiveScene;
        (PreviousSceneIndex, PreviousSceneName) = (left.Index, left.Name.ToLowerInvariant());

        // The next scene is read while the cover comes; this one stays until nothing of it can be seen any more.
        var loading = LoadSceneOperation(sceneBuildIndex);
        loading.AllowActivation = false;
        yield return ShowSceneEffect(loader);
        World.IsCovered = true;
        yield return World.UnloadScene(left);
        OnUnloadSceneContent(sceneBuildIndex);
        loading.AllowActivation = true;
        while (!loading.IsDone)
        {
            ShowProgress(loading.Progress);
            yield return null;
        }
        if (loading.Failure is { } failure)
            throw failure;

        yield return WaitForScene(sceneBuildIndex);
        ShowProgress(1);
        OnSceneIsReady(loading);
        yield return HideSceneEffect();
        HandOver();
        NotifyOnComplete(LoadingStatus.Succeeded);
    }

    protected IEnumerator WaitForScene(int sceneIndex)
    {
        BaseSceneController next;
        while (!GetSceneControllerAt(sceneIndex, out next))
            yield return null;
        EngineLog.Info($"Base Scene Controller loaded: {next}");
        while (!next.IsReady)
            yield return null;
        // One frame with all that the scene shows, behind the cover: only drawing tells which pictures that needs.
        do
            yield return null;
        while (!World.HasItsPictures);
        World.IsCovered = false;
    }

    /// <summary>Gives the new scene to the player, and ends this controller.</summary>
    protected void HandOver()
    {
        if (ReferenceEquals(_leaving, this))
            _leaving = null;
        SceneObject.Destroy();
        OnPreviousSceneDestroyed?.Invoke(PreviousSceneIndex ?? -1, null);
    }

    protected bool GetSceneControllerAt(int sceneIndex, out BaseSceneController controller)
    {
        controller = World.FindScene(sceneIndex)?.Roots.Select(root => root.Find<BaseSceneController>(inactiveToo: true)).FirstOrDefault(Alive.Is);
        return controller != null;
    }

    protected virtual SceneOperation LoadSceneOperation(int buildIndex) => World.LoadScene(buildIndex);

    protected virtual CTween ShowSceneEffect(BaseSceneLoader loader) => SwitchScenePresenter.Instance?.Activate(loader, isForced: false) ?? CTween.Empty;
    protected virtual CTween HideSceneEffect() => SwitchScenePresenter.Instance?.Deactivate() ?? CTween.Empty;

    protected virtual void OnSceneIsReady(SceneOperation sceneLoadOperation) =>
        EngineLog.Info(string.Create(CultureInfo.InvariantCulture, $"LOAD SCENE TIME: {World.ActiveScene.Age}"));

    protected virtual void ViewProgress(float value) { }
    protected virtual void OnBeginNextSceneLoading() { }
    protected virtual void PreviousSceneIsDestroyed(int index, BaseSceneLoader loader) { }
    protected virtual void OnUnloadSceneContent(int nextSceneIndex) => World.Resources.UnloadUnused();

    void ShowProgress(float progress)
    {
        NotifyOnProgress(progress);
        ViewProgress(progress);
    }

    // ---- the way back

    public static void PushBackAction(IBackAction backAction) => _backActions.Push(backAction);
    public static void ClearBackActions() => _backActions.Clear();
    public static bool BackActionStackIsEmpty() => _backActions.Count == 0;

    /// <summary>For a scene that the player reaches by another way than back: its own steps would lead to itself.</summary>
    protected static void ForgetWaysTo(int scene)
    {
        while (_backActions.TryPeek(out var action) && action is SceneBackAction { SceneIndex: var to } and not MetaSceneBackAction && to == scene)
            _backActions.Pop();
    }

    /// <summary>A second press, while the first is on its way, must not use up the next step.</summary>
    public static void InvokeBackAction()
    {
        if (!IsChangingScene && _backActions.TryPop(out var action))
            BackActionHandler.Handle(action);
    }

    public SceneBackAction BackToSceneAction() => new(World.ActiveScene.Index);
}
