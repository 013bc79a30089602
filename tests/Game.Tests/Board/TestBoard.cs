using Engine;
using GameCore;
using GameCore.Modules;
using Attribute = GameCore.Attribute;

namespace Game.Tests.Board;

/// <summary>Boards written as text: <c>r g b y o m f</c> gems (the last one a garden's flower), <c>1 2 3 4</c> power-ups, <c>*</c> a rainbow, <c>#</c> a hole, <c>-</c> nothing.</summary>
static class TestBoard
{
    const string Gems = "rgbyomf";

    static readonly Resources content = ContentFolder.Open();

    public static readonly AttributeData Wall = new() { type = AttributeType.Wall, order = 50 };
    public static readonly AttributeData Teleport = new() { type = AttributeType.Teleport, order = -2 };

    /// <summary>Layers of ice: each match takes one off and keeps the gem below from all else.</summary>
    public static readonly AttributeData Ice = new()
    {
        type = AttributeType.Ice,
        order = 20,
        block_drop = true,
        block_player_drag = true,
        blocks_interaction_for_lower_attributes = InteractionType.Collapsed | InteractionType.Bang,
        interaction_info = new()
        {
            pairs =
            [
                new(InteractionType.Collapsed, ReactionType.Decrease),
                new(InteractionType.Roller, ReactionType.Decrease),
                new(InteractionType.OutOfDurability, ReactionType.Destroy),
            ],
        },
    };

    /// <summary>A world with the settings of the core kinds, and of these.</summary>
    public static World NewWorld(params AttributeData[] kinds)
    {
        var world = new World(seed: 11) { Resources = new Resources(content) };
        foreach (var kind in kinds)
            world.Resources.Add($"Attributes/{kind.type}", kind);
        return world;
    }

    public static ImagineTable Of(string text)
    {
        var rows = Rows(text);
        var size = new Point(rows[0].Length, rows.Length);
        var table = Of(EmptyStacks(size), size);
        table.Set(text);
        return table;
    }

    /// <summary>For boards with more in a cell than a sign can say.</summary>
    /// <param name="stacks">Column by column from the left, each from the top.</param>
    public static ImagineTable Of(List<AttributeGroup> stacks, Point size, params IEnumerable<ImagineModule> extra) =>
        new(new TableCarcase(stacks, size), [new PureColorImagineModule(), new BangPowerupImagineModule(), new RainbowImagineModule(), .. extra]);

    public static List<AttributeGroup> EmptyStacks(Point size) =>
        Enumerable.Range(0, size.x * size.y).Select(_ => new AttributeGroup()).ToList();

    public static void Set(this ImagineTable table, string text)
    {
        var rows = Rows(text);
        foreach (var cell in table.listed_table)
        {
            cell.attribute_group.RemoveAttributes();
            if (ElementOf(rows[cell.coordinates.x][cell.coordinates.y]) is { } element)
                cell.attribute_group.AddAttribute(element);
        }
    }

    /// <summary>The board's topmost elements, written in the same way.</summary>
    public static string Text(this ImagineTable table) => string.Join('\n', Enumerable.Range(0, table.size.y).Select(row =>
        string.Join(' ', Enumerable.Range(0, table.size.x).Select(column => SignOf(table[row, column].attribute_group)))));

    public static CollapseStarter[] Drag(Point from, Point direction) =>
        new PossibleChain(from, false) { move_direction = direction }.GetCollapseStarters();

    public static CollapseStarter[] Fire(Point at, string booster = "", StarterType type = StarterType.Default) =>
        [new(at, InteractionType.Bang, booster, type)];

    static string[] Rows(string text) =>
        text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(row => row.Replace(" ", "")).ToArray();

    static Attribute ElementOf(char sign) => sign switch
    {
        '-' => null,
        '#' => new Attribute(AttributeType.Void),
        '*' => new Attribute(AttributeType.Rainbow),
        >= '1' and <= '4' => new Attribute(AttributeType.BangPowerup, (BangType)(sign - '1')),
        _ => new Attribute(AttributeType.PureColor, (PureGemColors)Gems.IndexOf(sign)),
    };

    static char SignOf(AttributeGroup stack) => stack.attributes.FirstOrDefault(element => element.type != AttributeType.Spawner) switch
    {
        null => '-',
        { type: AttributeType.Void } => '#',
        { type: AttributeType.Rainbow } => '*',
        { type: AttributeType.BangPowerup } powerup => (char)('1' + powerup.subtype),
        { type: AttributeType.PureColor } gem => Gems[gem.subtype],
        var other => other.type.ToString()[0],
    };
}
