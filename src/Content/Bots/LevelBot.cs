using Engine;
using GameCore;
using GameCore.Modules;

namespace Content.Levels;

/// <summary>Plays a level without a screen, through the same steps as the game: a test of boards, a measure of levels.</summary>
/// <remarks>It knows the goals of gems and power-ups only: many other kinds need their views, and so a <see cref="ScenePlayer"/>.</remarks>
public sealed class LevelBot
{
    const int MostSteps = 1000;
    const int MostReshuffles = 3;

    readonly ConditionCalculator goals = new();
    readonly int moveLimit;
    readonly List<TutorialObjectBase> tutorial;
    List<PossibleChain> moves;

    public LevelBot(LevelData level)
    {
        level.GetIndex();
        Table = new ImagineTable(level.TableList[level.TargetTableIndex], level.modules.Select(RuleModules.Read));
        goals.nodes.AddRange(Table.Modules.OfType<IWinConditionModule>().SelectMany(module => module.WinConditions)
            .Select(goal => new WinConditionNode(goal)));
        LevelFacts.GoalSubtypes = type => [.. goals.nodes.Where(goal => goal.Condition.type == type).Select(goal => goal.Condition.special)];
        (moveLimit, tutorial) = (level.lose_condition.value, level.Tutorials);
        moves = Table.BuildPossibleChainsMap();
        Reshuffle();
    }

    public ImagineTable Table { get; }
    public int Turns { get; private set; }
    public bool IsWon => goals.nodes.Count > 0 && goals.AllCompleted;

    /// <summary>Nothing can be moved any more, even after reshuffles.</summary>
    public bool IsStuck => moves.Count == 0;

    /// <summary>Plays until the level is won or lost.</summary>
    public bool Play()
    {
        FollowTutorial();
        while (!IsWon && !IsStuck && Turns < moveLimit)
            PlayTurn(ChooseMove());
        return IsWon;
    }

    /// <summary>Makes the moves that the level's tutorial asks for, which are free.</summary>
    /// <returns>What is wrong with the steps that had to be left out.</returns>
    public List<string> FollowTutorial()
    {
        var faults = new List<string>();
        foreach (var step in tutorial.Select(step => step.TutorialData))
            if (step.FindFault(Table) is { } fault)
                faults.Add($"step {step.m_Text.Key}: {fault}");
            else if (step.Action != TutorialData.ActionType.None)
                PlayTurn(new PossibleChain(step.Mover!.Value, step.Partner is null) { move_direction = step.Partner - step.Mover ?? default });
        Turns = 0;
        return faults;
    }

    /// <summary>Any move that there is.</summary>
    public PossibleChain AnyMove() => moves[World.Current.Random.Range(0, moves.Count)];

    /// <summary>The move of a player who looks for what the goals ask, but not ahead.</summary>
    public PossibleChain ChooseMove() => moves.MaxBy(new MoveWorth(Table, goals).Of)!;

    /// <summary>Makes the move and lets the board come to rest.</summary>
    /// <exception cref="InvalidOperationException">It doesn't.</exception>
    public void PlayTurn(PossibleChain move)
    {
        Turns++;
        Collapse(StartersOf(move));
        Table.SetTurn(Turns);
        Table.SetCompletePercent(goals.CompletePercent);
        Table.ResetFinishers();

        for (var steps = 0; StepOn(); steps++)
            if (steps == MostSteps)
                throw new InvalidOperationException($"Turn {Turns} of seed {World.Current.Random.Seed} doesn't come to rest.");

        Table.EndTurn();
        moves = Table.BuildPossibleChainsMap();
        Reshuffle();
    }

    // A plain tap only selects a piece; the second one sets it off.
    static CollapseStarter[] StartersOf(PossibleChain move) => move.Click
        ? [new CollapseStarter(move.to_move, InteractionType.Bang, null, StarterType.Default)]
        : move.GetCollapseStarters();

    /// <returns>False when the board rests.</returns>
    bool StepOn()
    {
        if (Table.StepResult().moves.Count > 0)
            return true;
        if (Table.Collapsable())
            Collapse([]);
        else if (Table.TurnFinishers.Count > 0)
            Count(Table.TurnEnd(new CollapseResult { collapse_type = CollapseResultType.TurnEnd }));
        else
            return false;
        return true;
    }

    void Collapse(CollapseStarter[] starters)
    {
        var scenario = Table.CreateTurnResult(starters);
        Count(scenario.result);
        Table.RainbowSModule?.ChargeQueue.Clear();
    }

    void Count(CollapseResult result)
    {
        foreach (var behaviour in result.behaviours)
        {
            if (behaviour.reaction != ReactionType.Destroy || behaviour.tip == RainbowModule.RainbowCreateKey)
                continue;
            foreach (var goal in goals.nodes)
                if (goal.Condition.type == behaviour.AttributeType && goal.Condition.special == behaviour.performed_attribute.subtype)
                    goal.Current++;
        }
    }

    void Reshuffle()
    {
        for (var tries = 0; moves.Count == 0 && tries < MostReshuffles; tries++)
        {
            Table.PureColorSModule.Rebuild();
            moves = Table.BuildPossibleChainsMap();
        }
    }
}
