using System.Numerics;
using Engine;
using Game.App;
using GameCore;

namespace Content.Levels;

/// <summary>Plays the game's own scene with a pointer, as a person would: for tests and measurements.</summary>
public sealed partial class ScenePlayer
{
    public const float Frame = 1 / 60f;

    const float HurriedFrame = 0.25f, LongestWait = 120;

    readonly Pointer pointer;
    bool hasTurnEnded;

    /// <summary>In a world that has nothing but the level's scene. Who hurries takes long frames, and reads no pictures.</summary>
    /// <param name="prepare">Runs before the level is set up.</param>
    public ScenePlayer(LevelData level, ulong seed, bool hurries = false, Action? prepare = null)
    {
        RunFrame = world => world.Step(hurries ? HurriedFrame : Frame);
        World = new World(seed: seed) { Resources = ContentFolder.Open(), IsUnwatched = hurries };
        pointer = new(() => World, Step);
        LevelManager.StartAt(level);
        Look.Show(World, "Game");
        prepare?.Invoke();
        Table = Watch(World.Find<RealTable>()!);
        for (; !TakesMoves; Step())
            if (World.Time.Now > LongestWait)
                throw new InvalidOperationException($"{level.Name} doesn't begin.");
        FollowTutorial();
    }

    /// <summary>Plays the level that the whole game is in, or on its way to.</summary>
    /// <param name="game">It takes the steps.</param>
    /// <param name="followsTutorial">False leaves the level's tutorial at the step where it is.</param>
    public ScenePlayer(HeadlessGame game, bool followsTutorial = true)
    {
        (World, RunFrame, pointer) = (game.World, _ => game.Step(), game.Pointer);
        game.WaitForScene(BaseSceneController.GAME_SCENE_INDEX, limit: 120);
        Table = Watch(game.WaitFor<RealTable>());
        game.WaitUntil(() => TakesMoves);
        if (followsTutorial)
            FollowTutorial();
    }

    bool TakesMoves => Table.imagine is not null && !Table.IsPlaying;

    RealTable Watch(RealTable table)
    {
        table.OnTurnEnd += () => hasTurnEnded = true;
        table.NoPossibleMoves += () => IsStuck = true;
        return table;
    }

    public World World { get; }
    public RealTable Table { get; }
    public ImagineTable Logic => Table.imagine;

    /// <summary>Runs one frame of the world; who measures or draws puts its own in.</summary>
    public Action<World> RunFrame { get; set; }

    /// <summary>Whether no turn plays and nothing on the board moves.</summary>
    public bool IsAtRest => hasTurnEnded && !Table.IsPlaying && !Logic.IsBusyAnywhere();

    /// <summary>Nothing can be moved any more, even after reshuffles.</summary>
    public bool IsStuck { get; private set; }

    public bool IsWon => LevelCondition.ConditionsCalculator is { nodes.Count: > 0, AllCompleted: true };

    /// <summary>The level takes no further move: it is won, or lost by its moves, by a clock or because nothing can be moved.</summary>
    public bool IsOver => IsWon || IsStuck || hasTurnEnded && LevelUIPanel.Instance.level_condition.CheckLose();

    /// <summary>Begins any possible move; power-ups beside each other go first, together.</summary>
    public void BeginAny()
    {
        var moves = Logic.BuildPossibleChainsMap();
        var combined = moves.FindAll(move => IsSpecial(move.to_move) && IsSpecial(move.to_move + move.move_direction));
        var from = combined.Count > 0 ? combined : moves;
        if (from.Count > 0)
            Begin(from[World.Random.Range(0, from.Count)]);
    }

    /// <summary>Plays for the goals, until they are reached or the level is lost.</summary>
    /// <inheritdoc cref="Make" path="/exception"/>
    public bool Play()
    {
        while (!IsOver)
            Make(BestMove());
        return IsWon;
    }

    /// <summary>Makes the move, and waits until the board is at rest or the level won.</summary>
    /// <exception cref="InvalidOperationException">The board doesn't come to rest.</exception>
    public void Make(PossibleChain move)
    {
        BeginExactly(move);
        for (var end = World.Time.Now + LongestWait; !IsWon && !IsStuck && !IsAtRest && !(IsOver && !Logic.IsBusyAnywhere()); Step())
            if (World.Time.Now > end)
                throw new InvalidOperationException($"A turn of seed {World.Random.Seed} doesn't come to rest.");
    }

    /// <summary>The move of an attentive player.</summary>
    public PossibleChain BestMove() => ShuffledMoves().MaxBy(new MoveWorth(Logic, LevelCondition.ConditionsCalculator).Of)!;

    public PossibleChain AnyMove() => ShuffledMoves().First();

    /// <param name="skill">How often the player finds the best move, from 0 to 1. Else it is any.</param>
    public PossibleChain MoveOf(float skill) => skill >= 1 || World.Random.Range(0f, 1f) < skill ? BestMove() : AnyMove();

    IEnumerable<PossibleChain> ShuffledMoves() => Logic.BuildPossibleChainsMap() is { Count: > 0 } moves
        ? LinqExtention.Shuffle(moves)
        : throw new InvalidOperationException("The board waits for a move, and there is none.");

    public void BeginBest() => BeginMoveOf(skill: 1);

    /// <inheritdoc cref="MoveOf" path="/param"/>
    public void BeginMoveOf(float skill) => BeginExactly(MoveOf(skill));

    bool IsSpecial(Point point) => Logic[point].attribute_group.HasAttributes(AttributeType.BangPowerup, AttributeType.Rainbow);

    /// <summary>Begins a move with the pointer; a power-up is sometimes set off where it stands.</summary>
    public void Begin(PossibleChain move) =>
        BeginExactly(!move.Click && Logic[move.to_move].attribute_group.HasPowerup && World.Random.Range(0, 3) == 0 ? new(move.to_move, powerup: true) : move);

    void BeginExactly(PossibleChain move)
    {
        hasTurnEnded = false;
        if (move.Click)
            pointer.DoubleClick(PixelOf(move.to_move));
        else
            Drag(move.to_move, move.move_direction);
    }

    public void Tap(Point cell) => pointer.Click(PixelOf(cell));

    public void Drag(Point cell, Point direction) => pointer.Drag(PixelOf(cell), PixelOf(cell + direction), frames: 3);

    /// <summary>Lets time pass until the board is at rest, or the level over.</summary>
    /// <returns>The seconds that it took; no more than the limit.</returns>
    public float Settle(float limit)
    {
        var start = World.Time.Now;
        while (!IsAtRest && !IsOver && World.Time.Now - start < limit)
            Step();
        return (float)(World.Time.Now - start);
    }

    public void Step() => RunFrame(World);

    // Counted from the first cell, for a drag may end beside the board.
    Vector2 PixelOf(Point cell) => World.Camera.WorldToScreen(Table[0, 0].Transform.PointToWorld(cell.ToVector3() * Table.CellSize));
}
