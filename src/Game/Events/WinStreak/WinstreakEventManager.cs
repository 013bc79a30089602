/*
 * Connects the win streak at home to the live-ops service, to the order of the scene's modules and
 * to an introductory dialog. The scene module registers the manager, the service hands settings to
 * UpdateParameters, and valid ones reach Initialize, which builds a presenter from the loaders of
 * the skin they name. The module later asks the manager whether a preview is possible and passes
 * PopModule as what to do on closing. The dialog starter works apart from the manager and goes by
 * the skin in the saved event data.
 */
using System;
using DataManagement;
using Engine;
using Game.App;
using Game.Services;
using Meta.Hud;
using Meta.Story;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;
using RorirIzido;
using Velmora.UI;

namespace Game.Events;

/// <summary>Sets the win streak up at home, with the first settings that come while none runs.</summary>
public class WinstreakEventManager : Component, ILiveOpsImpl
{
    public const string WIN_STREAK_ORDER_KEY = "win_streak";

    public WinstreakEventModel m_Model;
    public WinStreakSceneLoader m_SceneLoader;
    public MetaSceneController m_SceneController;
    public Transform m_ViewParent, m_ButtonParent, m_ProgressShieldTransform;
    public StartLevelController m_StartLevelController;
    public int m_GameSceneIndex = BaseSceneController.GAME_SCENE_INDEX, m_GameStartSceneIndex = BaseSceneController.GAME_START_SCENE_INDEX;

    WinStreakPresenter presenter;
    CTween waitForStart;

    public string ImplKey => WinstreakEventInfo.EventKey;
    public Type ParametersType => typeof(WinstreakEventInfo);

    public void StartInitialization() => LiveOpsPresenter.RegisterImpl(this, updateParameters: true);

    public void UpdateParameters(ILiveOpsParams liveOpsParams)
    {
        // Settings of another type, or with an empty start date, are dropped without a message and
        // leave the presenter as it is.
        if (liveOpsParams is IWinstreakEventInfo eventInfo && eventInfo.Validate())
            Initialize(eventInfo);
    }

    public void SetDefaultParameters() { }

    public bool IsPreviewEnabled() => presenter is { CanBePreviewed: true };
    /// <summary>
    /// Without a presenter onClose is not called, so a caller that waits for it must ask
    /// IsPreviewEnabled first.
    /// </summary>
    public void Preview(Action onClose) => presenter?.Preview(onClose);

    protected override void OnDestroyed()
    {
        // The object may be destroyed before StartInitialization has registered it.
        if (LiveOpsPresenter.IsImplRegistered(this))
            LiveOpsPresenter.UnregisterImpl(this);
        presenter?.Dispose();
        waitForStart?.Destroy(false);
    }

    void Initialize(IWinstreakEventInfo eventInfo)
    {
        if (presenter is { IsOver: false })
            return;
        // The home may stay open until then.
        waitForStart?.Destroy(false);
        if (eventInfo.SecondsToStart > 0)
        {
            // SecondsToStart counts one second extra: for a start 10 seconds away the timer runs
            // 11, after which the value is about 0 and the repeated call sets no new timer.
            waitForStart = new CTween.RealTimer((float)eventInfo.SecondsToStart, 1) { OnComplete = () => Initialize(eventInfo) };
            waitForStart.Play();
        }
        // An unknown skin leaves the presenter absent or over, so later settings can still start
        // the event.
        if (!m_Model.GetSkinContainer(eventInfo.Skin, out var skin))
        {
            EngineLog.Error($"Can't find Skin Container for skin [{eventInfo.Skin}]!");
            return;
        }
        var views = new BehaviourFactory<IWinstreakView>(skin.ViewLoader, m_ViewParent);
        var buttons = new BehaviourFactory<IMenuButton>(skin.ButtonLoader, m_ButtonParent);
        var shields = new BehaviourFactory<IWinStreakReward>(skin.ProgressShieldLoader, m_ProgressShieldTransform);
        presenter = new(m_Model, eventInfo, views, buttons, shields,
            m_SceneController, m_GameSceneIndex, m_GameStartSceneIndex, m_SceneLoader, m_StartLevelController);
        presenter.Initialize();
    }
}

public class WinStreakSceneModuleBehaviour : BaseSceneModuleBehaviour
{
    public WinstreakEventManager m_WinstreakManager;

    public override string Key => WinstreakEventManager.WIN_STREAK_ORDER_KEY;

    public override bool NeedViewModule() => m_WinstreakManager.IsPreviewEnabled();
    public override void ViewModuleOnGameStart() => m_WinstreakManager.Preview(PopModule);

    protected override void OnInitialize() => m_WinstreakManager.StartInitialization();
}

/// <summary>The talk before the house that introduces one look of the event.</summary>
[Stored]
public class WinStreakDialogStarter : IEventDialogStarter
{
    public ITrigger m_EventTrigger;
    public string m_EventSkin = "";
    public MetaMovieBehaviour m_WinStreakIntroTutorial;
    public IContentLoader m_BackgroundLoader;

    public bool IsAvailable =>
        !m_EventTrigger.IsTriggered()
        && m_EventSkin == WinstreakEventModel.Saved.CurrentSkin
        && !WinstreakEventModel.Saved.StartDialogShowed(m_EventSkin);

    public IContentLoader BackgroundLoader => m_BackgroundLoader;

    /// <summary>
    /// Nothing is marked until the movie has played, so IsAvailable can hold until then. The state
    /// is saved for the current skin, which IsAvailable has matched with m_EventSkin.
    /// </summary>
    public CTweenQueue DialogTween() => m_WinStreakIntroTutorial.BuildMovie().AppendCallback(() =>
    {
        m_EventTrigger.SetTrigger();
        WinstreakEventModel.Saved.UpdateCurrentSkinDialogState(true);
        DataManager<EventDataManager>.Save();
    });
}
