using Engine;
using Game.App;
using GameCore;
using Meta.Rooms;
using static Game.App.BaseSceneController;
using static Game.Data.PlayerData;

namespace Content.Journeys;

/// <summary>
/// A player of the whole game. It keeps no plan: it asks the game how things stand, does one thing by pointer, and asks again. So it finds
/// its way through windows that it has never heard of, and on from wherever the <see cref="Monkey"/> has left it.
/// </summary>
public sealed partial class Journey(HeadlessGame game)
{
    /// <summary>Seconds of game time: with the same thing on the screen, and without a level won or a piece bought.</summary>
    const float LongestStandstill = 60, LongestDetour = 3600;

    /// <summary>While the player only watches, frames are those of a slow machine.</summary>
    const float LongFrame = 0.05f;

    const int ActionsKept = 30, TowerGames = 6;

    readonly Random chance = new((int)game.Seed);
    readonly Queue<string> actions = [];
    readonly Ledger ledger = new();
    Monkey.Absence? absence;
    Watch standstill, detour;
    double seconds;
    int goal;

    /// <summary>Gets a line for each level, and what a player might frown at.</summary>
    public Action<string> Tell { get; init; } = _ => { };

    /// <summary>Tells every action too.</summary>
    public bool IsVerbose { get; init; }

    public bool HasMonkey { get; init; }

    /// <summary>Never ends the game for a break.</summary>
    public bool KeepsGameOpen { get; init; }

    public static int LevelsWon => Profile.GameLevel - 1;

    /// <summary>Of the story.</summary>
    public static int Pieces => PiecesIn(RoomType.Story);

    static int PiecesIn(RoomType kind) => Progress.GetRoomsData(kind).Values.Sum(room => room.GetCompletedTasksCount());

    World World => game.World;

    /// <summary>Plays until that level is won and its coins are spent. After the last one it goes on into the tower.</summary>
    /// <exception cref="GameFault">An error was logged, the books don't add up, or the player is stuck.</exception>
    public void PlayTo(int level)
    {
        goal = Math.Min(level, Levels.HouseLevels.All.Count);
        var monkey = HasMonkey ? new Monkey(game, NoteMonkey, ledger.FindDebt) : null;
        game.AfterFrame += () =>
        {
            seconds += World.Time.RealDelta;
            if (ledger.FindFault(isMeant: HasMonkey || !game.Pointer.IsClickingOn) is { } fault)
                throw game.Fault(fault);
            DrawBackdrop();
            monkey?.Meddle();
        };
        try
        {
            Launch();
            var isFromTheStart = LevelsWon < 1;
            while (!hasArrived)
                TakeTurn();
            if (isFromTheStart && Skill is null && !LevelManager.Data.CanGetNextLevel() && game.Service is not null)
                DemandEverything();
            if (!HasMonkey && !KeepsGameOpen)
                LookBack();
            game.Quit();
        }
        catch (Exception fault)
        {
            var what = fault is GameFault ? fault.Message : game.Fault($"{fault}").Message;
            throw new GameFault($"{string.Join('\n', actions)}\n{what}");
        }
    }

    void TakeTurn()
    {
        try
        {
            if (World.IsQuitting)
                Launch();
            if (absence is { } gone)
            {
                absence = null;
                GoAway(gone.Time, gone.Closes);
            }
            var sight = Sight();
            if (standstill.Of((sight, Said(), Turns, LevelsWon, Pieces, errands), seconds) > LongestStandstill)
                throw game.Fault($"nothing could be done for a minute at {sight}");
            if (detour.Of((LevelsWon, Pieces, towerGames, Skill is null ? 0 : games), seconds) > LongestDetour)
                throw game.Fault("hours of play have led nowhere");
            NoteMilestones();
            if (LookAt(sight))
                return;
            Act();
            Wait(0.15f);
        }
        catch (Monkey.Crash)
        {
            game.Drop();
            Launch();
        }
        catch (Monkey.Absence gone)
        {
            absence = gone;
        }
    }

    void Act()
    {
        if (World.Find<StartScreenView>() is { } porch && Tap(porch._playButton) || game.Scene < 0)
        {
            calmSince = seconds;
            return;
        }
        if (game.Scene != META_SCENE_INDEX)
            windowsInARow.Clear();
        if (game.FollowGuidance() || AnswerWindow())
        {
            calmSince = seconds;
            return;
        }
        switch (game.Scene)
        {
            case META_SCENE_INDEX:
                ActAtHome();
                break;
            case GAME_SCENE_INDEX:
                ActInLevel();
                break;
            case ROOM_SELECTION_SCENE_INDEX:
                ChooseRoom();
                break;
            case GAME_START_SCENE_INDEX:
                game.TapAt(World.ScreenSize / 2);
                break;
        }
    }

    void Launch()
    {
        game.Launch();
        Note("starts the game");
        // Else every run would deal the same boards.
        World.Random.Seed = (ulong)chance.NextInt64();
        standstill = default;
        windowsInARow.Clear();
    }

    void Wait(float time)
    {
        for (var end = seconds + time - 0.001; seconds < end;)
            game.Step(LongFrame);
    }

    /// <summary>False when it is out of reach.</summary>
    bool Tap(Component? part)
    {
        if (part == null || game.PixelOf(part.SceneObject) is not { } pixel)
            return false;
        Note($"taps {part.SceneObject.Parent?.Name}/{part.Name}");
        game.TapAt(pixel);
        return true;
    }

    bool OneIn(int cases) => chance.Next(cases) == 0;

    T? AnyOf<T>(IReadOnlyList<T> things) => things.Count == 0 ? default : things[chance.Next(things.Count)];

    void Note(string action)
    {
        actions.Enqueue($"{seconds,9:0.0} s  {Sight()}: {action}");
        if (IsVerbose)
            Tell(actions.Last());
        if (actions.Count > ActionsKept)
            actions.Dequeue();
    }

    /// <summary>What the monkey is about to click away was met.</summary>
    void NoteMonkey(string action)
    {
        NoteMilestones();
        Note(action);
    }

    /// <summary>Tells for how long something has been as it is.</summary>
    struct Watch
    {
        object? state;
        double since;

        public double Of(object now, double time)
        {
            if (!now.Equals(state))
                (state, since) = (now, time);
            return time - since;
        }
    }
}
