namespace MatchAudio;

/// <summary>The tracks that the game knows. Used one at a time, despite the values.</summary>
public enum MusicType
{
    Simple = 0,
    Greating = 1,
    /// <summary>Plays on through all scenes around the home.</summary>
    MetaFon = 2,
    /// <summary>Plays in a level.</summary>
    GameFon = 4,
    GameWin = 8,
    GameLose = 16,
    GameAllGoals = 32,
    GameBangDrop = 64,
}
