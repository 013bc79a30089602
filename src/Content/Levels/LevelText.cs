using GameCore;

namespace Content.Levels;

/// <summary>A level as its designer writes it.</summary>
/// <remarks>
/// <code>
/// # . . . #  |  . . . . .
/// . B B r .  |  . i i . .
/// . 2 - . .  |  . . . . .
///
/// B = block 2 gold; i = ice + chain 2
/// gems: red green blue yellow 5
/// glass: weight 4; glass: after 10 weight 0
/// goal: block, red 20
/// </code>
/// First the board: a line is a row, a sign is a cell, blanks don't count. Further boards beside it, behind a bar, lie on the same cells.
/// Always known are <c>.</c> nothing special, <c>-</c> no gem, <c>#</c> a hole, <c>r g b y o m</c> a gem that keeps its colour at the
/// start, <c>1 2 3 4</c> a power-up and <c>*</c> a rainbow. A cell that nothing fills gets a gem, and every column a spawner at its top.
/// <para>After an empty line follow statements, parted by lines or semicolons:</para>
/// <list type="bullet">
/// <item><c>A B = phrase + phrase</c>: what signs stand for. A phrase begins with a word of a kind, whose entry knows the rest.
/// Cells of one sign that touch are one large object.</item>
/// <item><c>kind: words</c>: the kind's rules; see <see cref="RuleWords"/> for what comes and comes back.</item>
/// <item><c>goal: phrase, phrase</c>: without a number, all that the board begins with.</item>
/// <item><c>order: kind, kind</c>: these come last among the level's modules, and their goals on the panel, in this order.</item>
/// <item><c>teach key: step</c>: the next step of the level's tutorial; see <see cref="Lesson"/>. New kinds and boosters need none: see <see cref="Syllabus"/>.</item>
/// </list>
/// </remarks>
public sealed record LevelText(int Number, int Moves, string Board)
{
    /// <summary>The gems that come, with equal weights, unless the text says which.</summary>
    public PureGemColors[] Colors { get; init; } = Enum.GetValues<PureGemColors>()[..^1];

    /// <summary>How many gems of a colour to collect.</summary>
    public (PureGemColors Color, int Count)[] Gems { get; init; } = [];

    /// <summary>How many power-ups of a strength to blow up.</summary>
    public (BangType Strength, int Count)[] Powerups { get; init; } = [];

    public LevelDifficulty Difficulty { get; init; }

    /// <summary>Statements that count as the first and the last of the text.</summary>
    internal string[] Before { get; init; } = [];

    internal string[] After { get; init; } = [];

    /// <summary>The record that the game plays.</summary>
    /// <exception cref="FormatException">The text makes no sense.</exception>
    public LevelData Build() => Named(() =>
    {
        var level = Draft();
        var layout = level.Layout();
        return new LevelData
        {
            Name = $"Level {Number}",
            levelId = Number,
            Size = layout.size,
            SerrializedTable = layout,
            lose_condition = new LoseCondition(LoseLimit.Turns, Moves),
            Difficulty = Difficulty,
            modules = level.Modules(),
            Tutorials = level.Tutorial,
        };
    });

    /// <inheritdoc cref="Build"/>
    internal LevelDraft Read() => Named(Draft);

    /// <summary>A fault says in which level it is.</summary>
    T Named<T>(Func<T> read)
    {
        try
        {
            return read();
        }
        catch (FormatException fault)
        {
            throw new FormatException($"Level {Number}: {fault.Message}", fault);
        }
    }

    LevelDraft Draft()
    {
        var lines = Board.Trim().Split('\n', StringSplitOptions.TrimEntries);
        var rows = lines.TakeWhile(line => line != "").ToArray();
        string[] statements =
        [
            $"gems: {string.Join(' ', Colors).ToLowerInvariant()}",
            .. Gems.Select(goal => $"goal: {goal.Color} {goal.Count}".ToLowerInvariant()),
            .. Powerups.Select(goal => $"goal: {goal.Strength} {goal.Count}".ToLowerInvariant()),
            .. Before,
            .. lines.Skip(rows.Length).SelectMany(line => line.Split(';', LevelDraft.Tidy)),
            .. After,
        ];
        return new LevelDraft(rows, statements);
    }
}
