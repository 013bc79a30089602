using Engine;
using Game.App;
using MatchAudio;
using Meta.Story;

namespace Content;

/// <summary>Before the house: where the story begins and ends, and where events are introduced.</summary>
sealed class StoryScene : ScenePlan
{
    const string BackgroundPath = "Backgrounds/OldHouse";

    [Scene(BaseSceneController.GAME_START_SCENE_INDEX, "story")]
    public static IEnumerable<SceneObject> Make()
    {
        var story = new StoryScene();
        Story.StoryMovies.AddTo(story);
        Events.WinStreak.AddTo(story);
        return story.Roots;
    }

    StoryScene() : base(new GameStartManagersController { m_BackLoader = Loader(BackgroundPath) })
    {
        Teller.m_IntroCondition = Arrival.Condition;
        Teller.m_IntroTrigger = Arrival.Trigger;
        Teller.m_ConclusionTrigger = Conclusion.Trigger;
        Teller.m_BackParent = Screen.FullBox("Background").Transform;
        AddController(new GameStartSceneController { m_ManagersController = Teller });
        Dialogs = AddManager(new DialogManager());
        Add(Audio.Music(Tunes.Home, MusicType.MetaFon));
    }

    /// <summary>Told to every new player.</summary>
    public static GameTriggerPair Arrival => new(new ConditionsGroup([]), new RepoTrigger(TutorialKeys.Intro));

    /// <summary>Told when the first room is finished.</summary>
    public static GameTriggerPair Conclusion => new(new SpecificRoomCompletedCondition { m_Expectation = true }, new RepoTrigger("tutorials/conclusion"));

    /// <summary>Takes the two movies, and the introductions of events.</summary>
    public GameStartManagersController Teller => (GameStartManagersController)Managers;

    public DialogManager Dialogs { get; }

    [Asset(BackgroundPath)]
    public static SceneObject OldHouse() => new SceneObject("Old house", new Rectangle()).Wide(Art.Title.HouseOld);
}
