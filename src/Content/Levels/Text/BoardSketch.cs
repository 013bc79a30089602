using Engine;
using GameCore;

namespace Content.Levels;

/// <summary>Writes the text of a level by chance: the kinds strew their elements over it. Its gems are red, green, blue and yellow.</summary>
sealed class BoardSketch(RandomSource random, int rows, int columns)
{
    const string SpareSigns = "ABCDEFGHIJKLMNOPQRSTUVWXYZacdefhijklnpqstuvwxzαβγδεζηθικλμνξπρστυφχψωБГДЖЗИЛПФЦЧШЩЭЮЯ";

    /// <summary>What fills the cells, and what lies over or under that.</summary>
    readonly Dictionary<Point, char> filled = [], added = [];

    /// <summary>Cells that take nothing more.</summary>
    readonly HashSet<Point> taken = [];

    readonly List<string> legend = [], statements = [];

    public RandomSource Random => random;
    public int Rows => rows;
    public int Columns => columns;

    /// <summary>The word of one of the board's colours.</summary>
    public string AnyColor => Phrase.ColorWords[random.Range(0, 4)];

    public string AnyOf(params string[] words) => words[random.Range(0, words.Length)];

    /// <summary>Puts so many single elements on the board, as far as there is room. Covers also come to lie on pieces of other kinds.</summary>
    public void Scatter(int count, Func<string> phrase)
    {
        for (var i = 0; i < count; i++)
        {
            var words = phrase();
            var isCover = !RecordOf(words).fit_slot;
            var places = Points.Where(point => point.x > 0 && (isCover ? !taken.Contains(point) && !added.ContainsKey(point) : IsFree(point))).ToList();
            if (places.Count > 0)
                Put(words, places[random.Range(0, places.Count)]);
        }
    }

    /// <summary>The cells of a free oblong below the top row, column by column; none when there is no room.</summary>
    public Point[] FindRoom(int height, int width)
    {
        var rooms = Points.Where(corner => corner.x > 0)
            .Select(corner => Enumerable.Range(0, height * width).Select(i => corner.Plus(i % height, i / height)).ToArray())
            .Where(room => room.All(IsFree)).ToList();
        return rooms.Count == 0 ? [] : rooms[random.Range(0, rooms.Count)];
    }

    public bool IsFree(Point point) => point.x < rows && point.y < columns && !filled.ContainsKey(point) && !added.ContainsKey(point);

    /// <summary>Puts one object on these cells, which have room for it.</summary>
    public void Put(string phrase, params Point[] cells)
    {
        if (cells.Length == 0)
            return;
        var (sign, record) = (SpareSigns[legend.Count], RecordOf(phrase));
        legend.Add($"{sign} = {phrase}");
        foreach (var cell in cells)
            (record.fit_slot ? filled : added)[cell] = sign;
        if (cells.Length > 1 || record is { fit_slot: true, floating_attribute: false })
            taken.UnionWith(cells);
    }

    /// <summary>Adds a statement: "glass: weight 3".</summary>
    public void Say(string statement) => statements.Add(statement);

    public override string ToString()
    {
        var board = Enumerable.Range(0, rows).Select(row => $"{Row(filled, row)}  |  {Row(added, row)}");
        return string.Join('\n', [.. board, "", string.Join("; ", legend), "gems: red green blue yellow", .. statements]);
    }

    IEnumerable<Point> Points => Enumerable.Range(0, rows * columns).Select(i => new Point(i % rows, i / rows));

    string Row(Dictionary<Point, char> signs, int row) =>
        string.Join(' ', Enumerable.Range(0, columns).Select(column => signs.GetValueOrDefault(new Point(row, column), '.')));

    static AttributeData RecordOf(string phrase) => new Phrase(phrase).Kind.Records[0];
}
