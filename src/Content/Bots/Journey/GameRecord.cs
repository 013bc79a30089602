using Content.Levels;
using GameCore;

namespace Content.Journeys;

/// <summary>How many games each level took. A level is played until it is won, so all but its last game were lost.</summary>
public sealed class GameRecord
{
    const int First = 20, WallsTold = 8;

    readonly SortedDictionary<int, int> games = [];
    readonly HashSet<int> levelsWithMoreMoves = [];
    int gamesAtTop;

    /// <summary>How often the player had no life, and no way to one.</summary>
    public int Waits { get; set; }

    /// <param name="level">The one that begins.</param>
    /// <param name="isAtTop">It begins with the win streak's highest stage.</param>
    public void Add(int level, bool isAtTop)
    {
        if (level < First || level > HouseLevels.All.Count)
            return;
        games[level] = games.GetValueOrDefault(level) + 1;
        gamesAtTop += isAtTop ? 1 : 0;
    }

    /// <summary>The player has got more moves, for crystals or an interlude.</summary>
    public void AddMoves(int level) => levelsWithMoreMoves.Add(level);

    /// <summary>In the level that the player has not won yet.</summary>
    public int LossesAt(int level) => games.GetValueOrDefault(level);

    public override string ToString()
    {
        if (games.Count == 0)
            return $"no games from level {First} on";
        var all = games.Values.Sum();
        var hard = games.Keys.Where(level => HouseLevels.All[level - 1].Difficulty != LevelDifficulty.Normal).ToList();
        var wonAtOnce = hard.FindAll(level => games[level] == 1);
        var walls = games.Where(level => level.Value > 1).OrderByDescending(level => level.Value).Take(WallsTold).Select(level => $"{level.Key} ({level.Value - 1})");
        return $"""
            from level {First} on: {(float)all / games.Count:0.00} games a level, {Waits} waits for a life, at most {games.Values.Max() - 1} losses in a row
            hard levels won at the first try: {Share(wonAtOnce.Count, hard.Count)}, without more moves {Share(wonAtOnce.Except(levelsWithMoreMoves).Count(), hard.Count)}
            games begun at the top of the win streak: {Share(gamesAtTop, all)}; losses by level: {string.Join(", ", walls)}
            """;

        static string Share(int part, int whole) => whole == 0 ? "none" : $"{100f * part / whole:0} %";
    }
}
