using GameCore;
using GameCore.Modules;
using Attribute = GameCore.Attribute;

namespace Content.Levels;

/// <summary>A level as its designer writes it.</summary>
/// <remarks>
/// Each line of the board is a row, each sign a cell; blanks don't count:
/// <c>.</c> a gem of any colour, <c>#</c> a hole, <c>r g b y o m</c> a gem that keeps its colour at the start,
/// <c>1 2 3 4</c> a power-up of that strength, <c>*</c> a rainbow.
/// </remarks>
public sealed record LevelText(int Number, int Moves, string Board)
{
    static readonly PureGemColors[] allColors =
        [PureGemColors.Red, PureGemColors.Green, PureGemColors.Blue, PureGemColors.Yellow, PureGemColors.Orange, PureGemColors.Magenta];

    /// <summary>The gems that come; their weights are equal.</summary>
    public PureGemColors[] Colors { get; init; } = allColors;

    /// <summary>How many gems of a colour to collect.</summary>
    public (PureGemColors Color, int Count)[] Gems { get; init; } = [];

    /// <summary>How many power-ups of a strength to blow up.</summary>
    public (BangType Strength, int Count)[] Powerups { get; init; } = [];

    public LevelDifficulty Difficulty { get; init; }

    /// <summary>The record that the game plays.</summary>
    public LevelData Build()
    {
        var rows = Board.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(row => row.Replace(" ", "")).ToArray();
        if (rows.FirstOrDefault(row => row.Length != rows[0].Length) is { } odd)
            throw new FormatException($"Level {Number}: row \"{odd}\" is not as long as the first.");

        var size = new Point(rows[0].Length, rows.Length);
        var table = new TableCarcase { size = size, listed_table = [] };
        var locked = new List<Point>();
        for (var column = 0; column < size.x; column++)
        {
            var isOpenAbove = false;
            for (var row = 0; row < size.y; row++)
            {
                var sign = rows[row][column];
                var stack = new List<Attribute> { ElementOf(sign) };
                if (sign != '#' && !isOpenAbove)
                {
                    stack.Add(new Attribute(AttributeType.Spawner));
                    isOpenAbove = true;
                }
                if (colorSigns.Contains(sign))
                    locked.Add(new Point(row, column));
                table.listed_table.Add(new ImagineCell(new Point(row, column), new AttributeGroup(stack.ToArray())));
            }
        }

        return new LevelData
        {
            Name = $"Level {Number}",
            levelId = Number,
            Size = size,
            SerrializedTable = table,
            lose_condition = new LoseCondition(LoseLimit.Turns, Moves),
            Difficulty = Difficulty,
            modules = Modules(locked, hasHoles: Board.Contains('#')),
        };
    }

    const string colorSigns = "rgbyom";

    Attribute ElementOf(char sign) => sign switch
    {
        '.' => new Attribute(AttributeType.PureColor, Colors[0]),
        '#' => new Attribute(AttributeType.Void),
        '*' => new Attribute(AttributeType.Rainbow),
        >= '1' and <= '4' => new Attribute(AttributeType.BangPowerup, (BangType)(sign - '1')),
        _ when colorSigns.Contains(sign) => new Attribute(AttributeType.PureColor, allColors[colorSigns.IndexOf(sign)]),
        _ => throw new FormatException($"Level {Number}: '{sign}' stands for nothing."),
    };

    List<SerrializedModule> Modules(List<Point> locked, bool hasHoles)
    {
        var gems = new PureColorImagineModule { locked_colors = locked };
        gems.win_conditions.AddRange(Gems.Select(goal => new WinCondition(AttributeType.PureColor, goal.Count, (int)goal.Color)));
        gems.generation_rule.curves[0].weigths = allColors.Select(color => Colors.Contains(color) ? 10f : 0f).ToList();

        var powerups = new BangPowerupImagineModule();
        powerups.WinConditions.AddRange(Powerups.Select(goal => new WinCondition(AttributeType.BangPowerup, goal.Count, (int)goal.Strength)));

        List<SerrializedModule> modules = [gems.Serrialize(), powerups.Serrialize(), new(AttributeType.Rainbow, "")];
        if (hasHoles)
            modules.Add(new(AttributeType.Void, ""));
        return modules;
    }
}
