/*
 * Lets the home scene play a tutorial when one is due. OnInitialize has to run first, since it
 * makes the handler that the other methods use.
 */
using System.Collections.Generic;
using DataManagement;
using Game.App;

namespace Meta.Story;

/// <summary>Plays the tutorial that is due when the player comes home.</summary>
public class RoomTutorialSceneModule : BaseSceneModuleBehaviour
{
    public const string ROOM_TUTORIAL_KEY = "room_tutorial";

    const int CommitSeconds = 15;

    public List<TutorialSet> m_Sets = [];

    TutorialHandler _tutorialHandler;

    public override string Key => ROOM_TUTORIAL_KEY;

    /// <summary>
    /// Asking can change state: a set that its validators reject gets its trigger set.
    /// </summary>
    public override bool NeedViewModule() => _tutorialHandler.CheckAvailableTutorials();
    public override void ViewModuleOnGameStart() => _tutorialHandler.ShowAvailableTutorial(OnTutorialCompleted);

    protected override void OnInitialize() => _tutorialHandler = new TutorialHandler(m_Sets);

    /// <summary>
    /// Also runs when no set was available.
    /// </summary>
    void OnTutorialCompleted()
    {
        DataBase.CommitChanges(CommitSeconds);
        PopModule();
    }
}
