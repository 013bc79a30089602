using Engine;
using GameCore;

namespace Content.Levels;

/// <summary>How one game of a level went.</summary>
/// <param name="Needed">The fewest moves with which the level would have let this game be won; null when it was lost.</param>
/// <param name="IsStuck">It ended for lack of a possible move.</param>
/// <param name="Fault">What must never happen in a game.</param>
sealed record Outcome(int? Needed, bool IsStuck = false, string? Fault = null)
{
    /// <summary>Plays the level in its scene, without boosters.</summary>
    /// <inheritdoc cref="ScenePlayer.MoveOf" path="/param"/>
    public static Outcome Of(LevelData level, ulong seed, float skill = 1)
    {
        string? error = null;
        EngineLog.Written += Note;
        try
        {
            var outcome = Play(new ScenePlayer(level, seed, hurries: true), level.lose_condition.value, skill);
            return (error ?? outcome.Fault) is { } fault ? outcome with { Fault = $"seed {seed}: {fault}" } : outcome;
        }
        catch (InvalidOperationException exception)
        {
            return new(null, Fault: $"seed {seed}: {error ?? exception.Message}");
        }
        finally
        {
            EngineLog.Written -= Note;
        }

        void Note(string message, string trace, LogSeverity severity) =>
            error ??= severity.IsFault() ? $"{message} {trace}" : null;
    }

    static Outcome Play(ScenePlayer player, int limit, float skill)
    {
        // Flasks give moves back, so the one that counts is the move that was made with the fewest left.
        var needed = 0;
        while (!player.IsOver)
        {
            needed = Math.Max(needed, limit - LevelUIPanel.Instance.level_condition.Turns + 1);
            player.Make(player.MoveOf(skill));
        }
        if (player.IsWon)
            return new(needed);
        var starved = LevelCondition.ConditionsCalculator.nodes.Find(goal => !goal.Completed && !Supply.IsLeft(goal.Condition, player.Logic));
        return new(null, player.IsStuck, starved is null ? null : $"nothing is left for the goal {starved.Condition.type}");
    }
}
