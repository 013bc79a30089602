using GameCore;

namespace Content.Levels;

/// <summary>How often the bot is to win a level, in per cent.</summary>
sealed record Band(string Name, int Least, int Most, int Aim)
{
    public static readonly Band
        Lesson = new("lesson", 85, 100, 96),
        Easy = new("easy", 45, 90, 78),
        Normal = new("normal", 45, 90, 68),
        Tower = new("tower", 45, 90, 62),
        Hard = new("hard", 25, 50, 38),
        VeryHard = new("very hard", 10, 30, 20);

    /// <summary>By how many points the rate misses the band.</summary>
    public float Miss(float rate) => Math.Max(Math.Max(Least - rate, rate - Most), 0);
}

/// <summary>A level at its place among all: those of the house from 1 on, and then the floors of the tower.</summary>
sealed record Course(int Place, string Name, LevelText Level, Band Band)
{
    /// <summary>Up to here all levels teach.</summary>
    public const int LastLesson = 10;

    /// <summary>Up to here the first five lives have to do.</summary>
    public const int LastGentle = 30;

    public const int FewestMoves = 15, MostMoves = 35;

    public static IReadOnlyList<Course> All => field ??=
    [
        .. HouseLevels.All.Select(level => new Course(level.Number, $"Level {level.Number}", level, BandOf(level))),
        .. TowerLevels.All.Select(level => new Course(HouseLevels.All.Count + level.Number, $"Floor {level.Number}", level, Band.Tower)),
    ];

    static Band BandOf(LevelText level) => level switch
    {
        { Difficulty: LevelDifficulty.Hard } => Band.Hard,
        { Difficulty: LevelDifficulty.VeryHard } => Band.VeryHard,
        _ when level.Number <= LastLesson || Syllabus.Explained(level).Any() => Band.Lesson,
        _ when level.Number <= LastGentle || HouseLevels.All[level.Number - 2].Difficulty != LevelDifficulty.Normal => Band.Easy,
        _ => Band.Normal,
    };

    /// <summary>A floor is played by somebody who has all levels behind them, and so the rainbow's meter.</summary>
    public LevelData Build(int? moves = null) => (Level with { Number = Band == Band.Tower ? HouseLevels.All.Count : Place, Moves = moves ?? Level.Moves }).Build();
}
