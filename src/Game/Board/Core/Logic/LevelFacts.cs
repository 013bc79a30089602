using System;
using System.Collections.Generic;
using Engine;

namespace GameCore;

/// <summary>What the rules ask of the game around the board. A test fills it in; a new world begins with the game's own answers.</summary>
public static class LevelFacts
{
    static readonly float[] powerupCoefficients = new GameDefines().powerup_coef;

    static LevelFacts() => World.OnNewWorld(Reset);

    /// <summary>Tutorials, gifts and boosters come first: moves don't count yet.</summary>
    public static Func<bool> IsLevelOpening { get; set; }

    /// <summary>As things stand, no further move is asked for.</summary>
    public static Func<bool> IsLevelDecided { get; set; }

    /// <summary>The goals are reached and the final sequence runs.</summary>
    public static Func<bool> IsLevelDone { get; set; }

    /// <summary>The level's opening tutorials still run: a rainbow may only come where they leave room.</summary>
    public static bool IsRainbowTutorial { get; set; }

    /// <summary>The number of the player's current level.</summary>
    public static Func<int> GameLevel { get; set; }

    /// <summary>The colours or subtypes that the level's goals of a kind ask for.</summary>
    public static Func<AttributeType, IReadOnlyList<int>> GoalSubtypes { get; set; }

    /// <summary>How much more each strength of power-up charges the rainbow, with one further entry for a raised one.</summary>
    public static Func<float[]> PowerupCoefficients { get; set; }

    /// <summary>Told of every rainbow that the meter bought.</summary>
    public static Action RainbowPlaced { get; set; }

    /// <summary>Told of every reshuffle.</summary>
    public static Action BoardShuffled { get; set; }

    static void Reset()
    {
        IsLevelOpening = IsLevelDecided = IsLevelDone = () => false;
        IsRainbowTutorial = false;
        GameLevel = () => Profile.GameLevel;
        GoalSubtypes = _ => [];
        PowerupCoefficients = () => powerupCoefficients;
        RainbowPlaced = () => Profile.AnaliticsConteiner.CountRainbow();
        BoardShuffled = () => Profile.AnaliticsConteiner.CountShuffle();
    }
}
