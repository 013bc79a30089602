using Content.Levels;
using GameCore;
using Attribute = GameCore.Attribute;

namespace Game.Tests.Board;

/// <summary>What can be done to a cell. A match and a rainbow take red.</summary>
public enum Hit { Match, Splash, Blast, Rainbow, TwoRainbows, Hammer, Torpedo, Rake, Glove, Drag }

/// <summary>One case of a kind's rules, played by pointer in the real scene. Nothing refills the board, so nothing happens by chance.</summary>
sealed class Trial : IDisposable
{
    readonly BoardWatch watch = new();

    /// <summary>Takes a level's text, with "/" between its rows; beside the board a petard keeps it from being shuffled.</summary>
    public Trial(string board, string statements = "")
    {
        var rows = board.Split('/').Select((row, number) => $"{row.Replace("|", ". . . |")} # # {(number == 0 ? '1' : '#')}");
        var level = new LevelText(1, 100, $"{string.Join('\n', rows)}\n\n{statements}").Build();
        foreach (var cell in level.SerrializedTable.listed_table)
            cell.attribute_group.attributes.RemoveAll(element => element is { type: AttributeType.Spawner, special: null });
        Player = watch.Enter(level, 1, board);
        Player.RunFrame = world => world.Step(0.05f);
    }

    public ScenePlayer Player { get; }

    public void Dispose() => watch.Dispose();

    /// <summary>A board on which the phrase's elements are about to be hit.</summary>
    /// <inheritdoc cref="After" path="/param"/>
    public static Trial Before(string phrase, Hit hit, string statements = "", bool isLarge = false)
    {
        var board = hit switch
        {
            Hit.Match => "r g y / b r X",
            Hit.Splash => "b g g / g y X",
            Hit.Blast => "g b y / b 1 X",
            Hit.Rainbow => "* r g / b y X",
            Hit.TwoRainbows => "* * g / b y X",
            Hit.Drag => "g g y / b y X",
            _ => "g b y / b y X",
        };
        return new Trial(isLarge ? $"{board.Replace("/", "# /")} X / # # X X" : board, $"X = {phrase}; {statements}");
    }

    /// <summary>What is left of a phrase's elements after a hit, with what else has come to their cell but gems: "Ice 1 + PureColor".</summary>
    /// <param name="isLarge">It takes two cells by two, from the cell that is hit on; the one below that is looked at.</param>
    public static string After(string phrase, Hit hit, string statements = "", bool isLarge = false)
    {
        var (at, seen) = (new Point(1, 2), new Point(isLarge ? 2 : 1, 2));
        using var trial = Before(phrase, hit, statements, isLarge);
        var before = trial.Stack(seen).ToList();
        _ = hit switch
        {
            Hit.Match => trial.Drag(0, 0, Point.Down),
            Hit.Splash => trial.Drag(1, 0, Point.Up),
            Hit.Blast => trial.SetOff(1, 1),
            Hit.Rainbow or Hit.TwoRainbows => trial.Drag(0, 0, Point.Right),
            Hit.Glove => trial.Use(SpecialActionType.Swap, at, at + Point.Left),
            Hit.Drag => trial.Drag(1, 2, Point.Up),
            _ => trial.Use(Enum.Parse<SpecialActionType>($"{hit}"), at),
        };
        var left = trial.Player.Logic.AttributeTable.SelectMany(stack => stack.attributes).Intersect(before);
        return Describe(left.Union(trial.Stack(seen).Where(element => element.type != AttributeType.PureColor)));
    }

    public Trial Drag(int row, int column, Point direction) => Then(() => Player.Drag(new Point(row, column), direction));

    public Trial SetOff(int row, int column) => Use(SpecialActionType.None, new Point(row, column), new Point(row, column));

    /// <summary>Taps cells with a booster in hand.</summary>
    public Trial Use(SpecialActionType booster, params Point[] cells) => Then(() =>
    {
        Player.Table.SpecialAction = booster;
        foreach (var cell in cells)
            Player.Tap(cell);
    });

    /// <summary>Blasts these cells in one collapse, and no others.</summary>
    public Trial Bang(params Point[] cells) => Then(() => Player.Table.Strike(Player.Logic.PerformAction(InteractionType.Bang, cells), [], []));

    public List<Point> Cells(AttributeType type) => Player.Logic.CellsWith(type).ConvertAll(cell => cell.coordinates);

    /// <summary>Does something, lets the board rest, and sees that it shows what the rules say.</summary>
    public Trial Then(Action act)
    {
        act();
        Player.World.Run(1, 0.05f);
        watch.AssertSettled();
        return this;
    }

    /// <summary>The cell's stack from the top: "Ice 1 + PureColor".</summary>
    public string this[int row, int column] => Describe(Stack(new Point(row, column)));

    public List<Attribute> Stack(Point point) => Player.Logic[point].attribute_group.attributes;

    /// <summary>The progress of the first goal.</summary>
    public static int Progress => LevelCondition.ConditionsCalculator.nodes[0].Current;

    static string Describe(IEnumerable<Attribute> elements) => string.Join(" + ", elements.Select(element => element.type switch
    {
        AttributeType.BangPowerup => $"{element.PowerupSubtype}",
        AttributeType.Balloon when element.SpecialBalloon.Active => $"Balloon {element.durability} tied",
        _ when element.data.most_layers == 1 => $"{element.type}",
        _ => $"{element.type} {element.durability}",
    }));
}
