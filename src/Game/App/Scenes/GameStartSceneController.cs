/*
 * Decides whether this scene plays an event's dialog, the introduction or the conclusion, and then
 * opens the scene at m_MetaSceneIndex. OnCreated picks an event starter and puts up the
 * background, Initialize starts the music and announces an introduction that is due, and
 * StartTheGame plays at most one movie. The starter is kept in a field, so that background and
 * dialog come from the same choice.
 */
using System;
using System.Linq;
using DataManagement;
using Engine;
using MatchAudio;
using Meta.Rooms;
using Meta.Story;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;
using RorirIzido;

namespace Game.App;

/// <summary>Of the scene that tells the story's beginning and end, and the introductions of events.</summary>
public sealed class GameStartSceneController : SimpleSceneController<ManagersController>
{
    public override bool ThisSceneManagersIsReady() => true;
}

public sealed class GameStartManagersController : ManagersController
{
    public int m_MetaSceneIndex = BaseSceneController.META_SCENE_INDEX;
    public MetaMovieBehaviour m_IntroductionTutorial;
    public MetaMovieBehaviour m_ConclusionTutorial;

    /// <summary>A template with an image, behind the story.</summary>
    public IContentLoader m_BackLoader;
    public Transform m_BackParent;
    public SceneEvent m_OnIntroductionInitilize = new();
    public SceneEvent m_OnGameEnd = new();
    public ITrigger m_IntroTrigger;
    public ITrigger m_ConclusionTrigger;
    public ICondition m_IntroCondition;

    /// <summary>The first that is available takes the scene, in place of the story.</summary>
    public IEventDialogStarter[] m_EventDialogStarters = [];

    IEventDialogStarter _currentDialogStarter;

    protected override void OnCreated()
    {
        _currentDialogStarter = m_EventDialogStarters.FirstOrDefault(starter => starter.IsAvailable);
        // At once, so that no frame shows the scene without it.
        if ((_currentDialogStarter?.BackgroundLoader ?? m_BackLoader) is { } loader)
            new BehaviourFactory<Image>(loader, m_BackParent).Create();
    }

    public override void Initialize()
    {
        SceneMusic.Play(MusicType.MetaFon);
        // The trigger is only read here. It is set when the introduction has played to its end.
        if (new GameTriggerPair(m_IntroCondition, m_IntroTrigger).IsDue)
            m_OnIntroductionInitilize.Raise();
    }

    protected override void StartTheGame()
    {
        // An event dialog sets no trigger, so a pending introduction or conclusion stays pending
        // for a later visit. If both are pending, the introduction goes first.
        if (_currentDialogStarter != null)
            PlayAndGoHome(_currentDialogStarter.DialogTween(), null);
        else if (IsToBeShown(m_IntroductionTutorial, m_IntroTrigger))
            PlayAndGoHome(m_IntroductionTutorial.BuildMovie(), m_IntroTrigger.SetTrigger);
        else if (IsToBeShown(m_ConclusionTutorial, m_ConclusionTrigger))
            PlayAndGoHome(m_ConclusionTutorial.BuildMovie(), Conclude);
        else
            OpenScene(m_MetaSceneIndex);
    }

    protected override void EndTheGame() => m_OnGameEnd.Raise();

    /// <summary>
    /// A missing trigger gives null, which does not equal false, so a movie without a trigger is
    /// not shown.
    /// </summary>
    static bool IsToBeShown(MetaMovieBehaviour movie, ITrigger trigger) => movie != null && trigger?.IsTriggered() == false;

    /// <summary>
    /// The callback is the last step of the queue, so a trigger is set only once the movie has been
    /// played through, and before the scene is left.
    /// </summary>
    void PlayAndGoHome(CTweenQueue movie, Action atEnd) => movie.AppendCallback(() =>
    {
        atEnd?.Invoke();
        OpenScene(m_MetaSceneIndex);
    }).Play();

    /// <summary>
    /// Saving comes last, after the trigger and the current room have changed.
    /// </summary>
    void Conclude()
    {
        m_ConclusionTrigger.SetTrigger();
        Progress.SetCurrentRoom(RoomType.Story, 1);
        DataManager<FurnitureDataManager>.Save();
    }
}

/// <summary>Something that is shown once, as soon as its condition holds.</summary>
public readonly record struct GameTriggerPair(ICondition Condition, ITrigger Trigger)
{
    public bool IsDue => Condition?.IsValid() == true && Trigger?.IsTriggered() == false;
}
