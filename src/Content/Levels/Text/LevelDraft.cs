using Content.Board;
using GameCore;
using GameCore.Modules;
using Attribute = GameCore.Attribute;

namespace Content.Levels;

/// <summary>A level while its text is read: the kinds add their elements, rules and goals to it.</summary>
sealed class LevelDraft
{
    public const StringSplitOptions Tidy = StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries;

    const char Plain = '.', Empty = '-';

    static readonly AttributeType[] inEveryLevel = [AttributeType.PureColor, AttributeType.BangPowerup, AttributeType.Rainbow, AttributeType.Spawner];

    readonly Dictionary<char, string> legend = Kind.All.SelectMany(kind => kind.Signs).ToDictionary();
    readonly Dictionary<Point, List<Attribute>> stacks = [];
    readonly Dictionary<Kind, ImagineModule?> rules = [];
    readonly HashSet<Point> empty = [], closed = [];
    readonly List<Kind> order = [];
    int lastId;

    public LevelDraft(string[] rows, string[] statements)
    {
        var boards = rows.Select(row => row.Replace(" ", "").Split('|')).ToArray();
        Size = new Point(boards[0][0].Length, rows.Length);
        if (Array.FindIndex(boards, row => row.Length != boards[0].Length || row.Any(signs => signs.Length != Size.x)) is >= 0 and var odd)
            throw new FormatException($"row \"{rows[odd]}\" is not as long as the first.");
        foreach (var point in Points)
            stacks[point] = [];
        foreach (var type in inEveryLevel)
            Use(type);

        foreach (var statement in statements.Where(statement => statement.Contains('=')))
            Define(statement);
        for (var board = 0; board < boards[0].Length; board++)
            Place(Points.ToDictionary(point => point, point => boards[point.x][board][point.y]));
        FillUp();
        foreach (var statement in statements.Where(statement => !statement.Contains('=')))
            Obey(statement);
    }

    /// <summary>x: columns, y: rows.</summary>
    public Point Size { get; }

    /// <summary>Column by column, each from the top.</summary>
    public IEnumerable<Point> Points => Enumerable.Range(0, Size.x * Size.y).Select(id => new Point(id % Size.y, id / Size.y));

    public PureColorImagineModule Gems => (PureColorImagineModule)Use(AttributeType.PureColor)!;

    public List<TutorialObjectBase> Tutorial { get; } = [];

    /// <summary>The kinds that the text speaks of, without those that only come with another.</summary>
    public HashSet<Kind> Named { get; } = [];

    public bool Teaches(string key) => Tutorial.Exists(step => step.TutorialData.m_Text.Key == key);

    public bool IsGoal(Kind kind) => rules[kind] is IWinConditionModule { WinConditions.Count: > 0 };

    /// <summary>What lies on a cell so far.</summary>
    public List<Attribute> this[Point point] => stacks[point];

    public IEnumerable<Attribute> Elements(AttributeType type) => Points.SelectMany(point => stacks[point]).Where(element => element.type == type);

    /// <summary>Gives the level the rules of a kind, and of all that it needs.</summary>
    public ImagineModule? Use(AttributeType type)
    {
        var kind = Kind.Of(type);
        if (rules.TryGetValue(kind, out var known))
            return known;
        rules[kind] = RuleWords.Silenced(kind.NewRules());
        foreach (var needed in kind.Needs)
            Use(needed);
        return rules[kind];
    }

    /// <summary>The cell gets no spawner by itself.</summary>
    public void Close(Point point) => closed.Add(point);

    // ---- the board

    void Define(string statement)
    {
        var sides = statement.Split('=', 2, StringSplitOptions.TrimEntries);
        foreach (var sign in sides[0].Replace(" ", ""))
            legend[sign] = sides[1];
    }

    void Place(Dictionary<Point, char> signs)
    {
        empty.UnionWith(Points.Where(point => signs[point] == Empty));
        var placed = Points.Where(point => signs[point] is Plain or Empty).ToHashSet();
        foreach (var start in Points.Where(point => !placed.Contains(point)))
        {
            var sign = signs[start];
            var phrases = legend.GetValueOrDefault(sign) ?? throw new FormatException($"'{sign}' stands for nothing.");
            var (cells, id) = (Touching(start, signs), ++lastId);
            placed.UnionWith(cells);
            foreach (var point in cells)
                foreach (var phrase in phrases.Split('+', Tidy))
                    Say(phrase, words => stacks[point].AddRange(words.Kind.Read(words, new Spot(this, point, sign, id, cells))));
        }
    }

    /// <summary>All cells of one sign that hang together with this one, column by column.</summary>
    Point[] Touching(Point start, Dictionary<Point, char> signs)
    {
        var found = new List<Point> { start };
        for (var i = 0; i < found.Count; i++)
            found.AddRange(Enum.GetValues<Direction>().Select(side => found[i] + Point.FromDirection(side))
                .Where(next => signs.GetValueOrDefault(next) == signs[start] && !found.Contains(next)).ToList());
        return [.. Points.Where(found.Contains)];
    }

    void FillUp()
    {
        foreach (var point in Points.Except(empty).Where(point => !stacks[point].Exists(element => RecordOf(element).fit_slot)))
            stacks[point].Add(new Attribute(AttributeType.PureColor));
        var tops = Points.Where(point => !stacks[point].Exists(element => element.type == AttributeType.Void)).DistinctBy(point => point.y);
        foreach (var point in tops.Except(closed))
            stacks[point].Add(new Attribute(AttributeType.Spawner));
    }

    static AttributeData RecordOf(Attribute element) => Kind.Of(element.type).Records.First(record => record.type == element.type);

    // ---- the statements

    void Obey(string statement)
    {
        switch (statement.Split(':', 2, StringSplitOptions.TrimEntries))
        {
            case ["goal", var goals]:
                foreach (var goal in goals.Split(',', Tidy))
                    Say(goal, AddGoal);
                break;
            case ["order", var kinds]:
                foreach (var kind in kinds.Split(',', Tidy))
                    Say(kind, words => order.Add(words.Kind));
                break;
            case [var head, var step] when head.Split(' ', Tidy) is ["teach", var key]:
                Tutorial.Add(Lesson.Read(key, step, this));
                break;
            case [var kind, var settings]:
                Say($"{kind} {settings}", words => words.Kind.Configure(rules[words.Kind] ?? throw words.Fault("it has no rules"), words, this));
                break;
            default:
                throw new FormatException($"\"{statement}\" is no statement.");
        }
    }

    void AddGoal(Phrase words)
    {
        var goals = rules[words.Kind] as IWinConditionModule ?? throw words.Fault("it can't be a goal");
        var goal = words.Kind.Goal(words, this);
        goals.WinConditions.Add(goal.count > 0 ? goal : throw words.Fault("how many?"));
    }

    void Say(string phrase, Action<Phrase> hear)
    {
        var words = new Phrase(phrase);
        Use(words.Kind.Type);
        Named.Add(words.Kind);
        hear(words);
        words.End();
    }

    // ---- what is stored

    public TableCarcase Layout() => new() { size = Size, listed_table = [.. Points.Select(CellAt)] };

    ImagineCell CellAt(Point point)
    {
        var fromTheTop = stacks[point].OrderByDescending(element => RecordOf(element).order);
        return new(point, new AttributeGroup([.. fromTheTop]));
    }

    public List<SerrializedModule> Modules()
    {
        foreach (var (kind, module) in rules.ToArray())
            if (module is not null)
            {
                RuleWords.KeepToColorsOf(Gems, module);
                kind.Finish(module, this);
            }
        return [.. rules.Keys.OrderBy(order.IndexOf).ThenBy(kind => kind.Type).Select(kind => rules[kind]?.Serrialize() ?? new(kind.Type, ""))];
    }
}

/// <summary>The cell that a phrase is read for.</summary>
/// <param name="Id">From 1 on; the same for cells of one sign that touch, and for no others in the level.</param>
/// <param name="Cells">All cells with that number, column by column: the footprint of a large object.</param>
sealed record Spot(LevelDraft Level, Point Point, char Sign, int Id, Point[] Cells);
