using Content.Levels;
using GameCore;

namespace Content.Journeys;

public sealed partial class Journey
{
    ScenePlayer? player;
    int games, towerGames;

    int Turns => World.Find<MainController>() != null && LevelUIPanel.Instance is { level_condition: { } condition } ? condition.Turns : 0;

    void ActInLevel()
    {
        var main = World.Find<MainController>()!;
        var table = main.real_table;
        calmSince = seconds;
        // It ends the last moves' show, and a look at the board.
        if (table.IsPlaying && OneIn(10) && Tap(game.Buttons().Find(control => control.Name == "Skip")))
            return;
        if (main.levelFinished || main.gameFinished || table.imagine is null || table.IsPlaying || table.imagine.IsBusyAnywhere())
        {
            game.Pointer.ClickOn();
            return;
        }
        if (!ReferenceEquals(player?.Table, table))
            BeginGame();
        tries.Clear();
        if (!table.isTutorialShowed)
            player!.FollowStep();
        else if (!player!.IsWon)
            Move(player);
    }

    void BeginGame()
    {
        player = new(game, followsTutorial: false);
        (games, gamesToBreak, errands) = (games + 1, gamesToBreak - 1, 0);
        towerGames += TowerFloor.IsPlayed ? 1 : 0;
        ledger.BeginAnew();
        Record.Add(LevelsWon + 1, isAtTop: IsStreakAtTop);
    }

    void Move(ScenePlayer player)
    {
        if (AnyOf(player.Logic.BuildPossibleChainsMap()) is not { } any)
            return;
        if (player.Table.SpecialAction != SpecialActionType.None)
        {
            Note($"uses the booster at {any.to_move}");
            player.Tap(any.to_move);
            if (player.Table.SpecialAction == SpecialActionType.Swap)
                player.Tap(any.to_move + any.move_direction);
        }
        else if (Skill is not null || !OneIn(20) || !Tap(AnyOf(World.FindAll<AbilityButton>().FindAll(booster => booster.active.Active))))
        {
            Note($"moves, with {Turns} left");
            if (Skill is not null)
                game.Clock.UtcNow += thinking;
            player.BeginMoveOf(Skill ?? 1);
            for (var end = seconds + 5; seconds < end && player.Table != null && !player.IsAtRest;)
            {
                if (Window is null)
                    game.Pointer.ClickOn();
                game.Step(LongFrame);
            }
        }
    }
}
