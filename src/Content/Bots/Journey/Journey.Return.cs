using Content.Rooms;
using Meta.Rooms;
using static Game.App.BaseSceneController;
using static Game.Data.PlayerData;

namespace Content.Journeys;

// Once all is played, the player looks at a finished room again, and comes home by its button as by a new start of the game.
public sealed partial class Journey
{
    bool isHomeCalm;

    static int StoryRoom => Progress.GetActiveRoomIndex(RoomType.Story);

    void LookBack()
    {
        if (StoryScene.Conclusion.IsDue)
            throw game.Fault("what follows the first room would be told again at every start");
        foreach (var wayHome in StoryRoom == 0 ? [] : (Action[])[PressBackHome, StartAnew])
        {
            VisitFinishedRoom();
            wayHome();
            ComeToRest();
            if ((Progress.GetCurrentRoomType(), Progress.GetCurrentRoomIndex(RoomType.Story)) != (RoomType.Story, StoryRoom))
                throw game.Fault($"the way home, {wayHome.Method.Name}, has led to {Sight()}");
        }
    }

    void VisitFinishedRoom()
    {
        Note("visits a finished room");
        game.OpenChoice();
        game.FollowAllGuidance();
        game.TapCard(House.Rooms.Where(room => room.Kind == RoomType.Story).ElementAt(StoryRoom - 1));
        game.WaitForScene(META_SCENE_INDEX);
        ComeToRest();
    }

    void PressBackHome()
    {
        Note("goes back home");
        game.OpenChoice();
        game.Tap("Back home");
        game.WaitForScene(META_SCENE_INDEX);
    }

    void StartAnew() => GoAway(TimeSpan.Zero, closes: true);

    /// <summary>Whatever comes up on the way is met as ever.</summary>
    void ComeToRest()
    {
        for (isHomeCalm = false; !isHomeCalm;)
            TakeTurn();
    }
}
