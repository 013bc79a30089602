namespace Content.Levels;

/// <summary>The games of one level: the bot's, and those of a player who moves at random.</summary>
sealed record Measure(Course Course, Outcome[] Bot, Outcome[] Random)
{
    public float Rate => RateOf(Bot, Course.Level.Moves);

    public float RandomRate => RateOf(Random, Course.Level.Moves);

    public float Miss => Course.Band.Miss(Rate);

    public IEnumerable<Outcome> Games => Bot.Concat(Random);

    /// <summary>In per cent, had the level so many moves. The bot plays alike however many are left, so one game tells of all lower limits.</summary>
    public static float RateOf(Outcome[] games, int moves) => games.Length == 0 ? 0 : 100f * games.Count(game => game.Needed <= moves) / games.Length;

    /// <summary>The moves, up to so many, that come closest to what the band aims at.</summary>
    public int BestMoves(int most) => Enumerable.Range(1, most).MinBy(moves => Math.Abs(RateOf(Bot, moves) - Course.Band.Aim));
}
