using GameCore;

#pragma warning disable CS0414 // Only the formats read and write these fields.

namespace Game.Tests.Foundation.Formats;

/// <summary>Small object graphs, each with one or a few of the things that graphs are made of.</summary>
static class Samples
{
    public static readonly Dictionary<string, Func<object>> All = new()
    {
        ["primitives"] = () => new Primitives(),
        ["text as root"] = () => "привет",
        ["number as root"] = () => 5,
        ["empty class"] = () => new Empty(),
        ["points and directions"] = () => new Route
        {
            start = new Point(1, 2), way = Direction.Down, cells = [new(3, 4), new(5, 6)], others = [new(7, 8)],
        },
        ["inherited fields"] = () => new Derived(),
        ["bases of the same name"] = () => new Namesake.Base(),
        ["values in object slots"] = () => new Anything
        {
            value = new Point(1, 2), other = Direction.Left, number = 7, text = 'x', list = new DateTime(2020, 2, 3, 4, 5, 6, DateTimeKind.Local),
        },
        ["objects in object slots"] = () => new Anything
        {
            value = new object(), other = new Dictionary<string, int> { ["a"] = 1 }, number = new[] { "a", null }, text = "a", list = new List<int> { 1, 2, 3 },
        },
        ["optional values"] = () => new Optional { number = 3, point = new Point(1, 2) },
        ["empty slots of all kinds"] = () => new Everything(),
        ["arrays"] = () => new Everything
        {
            bytes = [1, 2, 3],
            letters = ['a', 'ж'],
            prices = [1.5m, -2m],
            dates = [new(2020, 1, 1), default],
            flags = [true, false],
            texts = ["a", null, "a", null, null],
            things = [1, "b", null, Direction.Up, new Point(), new Empty()],
            boxes = [new Empty(), null, new Fuller()],
            rows = [[1, 2], null, []],
            grid = new int[,] { { 1, 2 }, { 3, 4 } },
            points = new Point[,] { { new(1, 2) } },
            optional = [1, null, 3],
        },
        ["many empty elements"] = () => new[] { new object[255], new object[256], new object[257], [null, null, 5, .. new object[297]] },
        ["maps"] = () => new Maps
        {
            byName = new() { ["a"] = new Point(1, 2), ["b"] = new Point(3, 4) },
            byDirection = new() { [Direction.Left] = [1, 2], [Direction.Up] = null },
            byPoint = new() { [new(1, 1)] = "a" },
            bySmall = new() { [Small.B] = true },
            empty = [],
        },
        ["shared objects and cycles"] = () =>
        {
            var text = "shared";
            var first = new Node { text = text, also = text };
            var second = new Node { text = text, next = first, also = "other" };
            first.next = second;
            first.again = second;
            first.many = [first, second, second, first, new Node { next = first }];
            return first;
        },
        ["lists of lists"] = () => new List<List<Dictionary<string, List<Point>>>> { new() { new() { ["a"] = [new(1, 2)] } }, null },
        ["own generics"] = () => new Pair<Pair<int, string>, Small> { first = new() { first = 1, second = "a" }, second = Small.B },
        ["a list with a field"] = () => new Log { new Node { text = "a" }, new Node { text = "b" } },
        ["delegates"] = () => new WithDelegate { value = 5 },
        ["interfaces"] = () => new WithInterface { shape = new Square { size = 3 }, other = new Circle { radius = 1.5f }, shapes = [new Square(), new Circle()] },
    };
}

[Serializable]
class Primitives
{
    public bool flag = true;
    public byte b = 200;
    public sbyte sb = -3;
    public char letter = 'ж';
    public short s = -300;
    public ushort us = 60000;
    public int i = -5;
    public uint ui = 4000000000;
    public long l = long.MinValue;
    public ulong ul = ulong.MaxValue;
    public float f = 1.5f;
    public double d = double.NaN;
    public decimal money = 12.50m;
    public TimeSpan time = TimeSpan.FromDays(8);
    public DateTime local = new(2020, 2, 3, 4, 5, 6, DateTimeKind.Local);
    public DateTime universal = new(2020, 2, 3, 4, 5, 6, DateTimeKind.Utc);
    public string text = "long enough to need two bytes for its length: " + new string('x', 200);
    [NonSerialized] public int scratch = 5;
}

[Serializable] class Empty;
[Serializable] class Fuller : Empty { public int extra = 1; }

[Serializable] class Route { public Point start; public Direction way; public List<Point> cells; public Point[] others; }

[Serializable] class Ancestor { public int open = 1; protected int family = 2; int own = 3; internal int near = 4; }
[Serializable] class Parent : Ancestor { protected int parental = 5; int own = 6; public int Automatic { get; set; } = 7; }
[Serializable] class Derived : Parent { int own = 8; public string name = "d"; }

[Serializable] class Base { int own = 1; protected int shared = 2; }
static class Namesake
{
    [Serializable] public class Base : Middle { int own = 3; }
    [Serializable] public class Middle : Other.Base { int own = 4; }
}
static class Other
{
    [Serializable] public class Base : Formats.Base { int own = 5; }
}

[Serializable] class Anything { public object value, other, number, text, list; }
[Serializable] class Optional { public int? number, none; public Point? point, nowhere; }

[Serializable]
class Everything
{
    public byte[] bytes;
    public char[] letters;
    public decimal[] prices;
    public DateTime[] dates;
    public bool[] flags;
    public string[] texts;
    public object[] things;
    public Empty[] boxes;
    public int[][] rows;
    public int[,] grid;
    public Point[,] points;
    public int?[] optional;
    public IList<Point> some;
    public Empty empty;
    public Dictionary<int, Empty> map;
}

enum Small : byte { A, B }

[Serializable]
class Maps
{
    public Dictionary<string, Point> byName;
    public Dictionary<Direction, List<int>> byDirection;
    public Dictionary<Point, string> byPoint;
    public Dictionary<Small, bool> bySmall;
    public Dictionary<int, int> empty;
}

[Serializable] class Node { public string text, also; public Node next, again; public List<Node> many; }
[Serializable] class Pair<TFirst, TSecond> { public TFirst first; public TSecond second; }
[Serializable] class Log : List<Node> { public List<Node> open = []; }
[Serializable] class WithDelegate { public Action action; public int value; public string name; public Action<int, Point> other; }
interface IShape;
[Serializable] struct Square : IShape { public int size; }
[Serializable] class Circle : IShape { public float radius; }
[Serializable] class WithInterface { public IShape shape, other, none; public IShape[] shapes; }
[Serializable] struct Holder { public IShape shape; public object held; public string name; public int? number; }

class Unmarked;

[Serializable] class EarlierShop { public string name; int price = 3; int gone = 1; protected bool open = true; }
[Serializable] class Place { protected bool open; }
[Serializable]
class Shop : Place
{
    public string name;
    int rooms = 7;
    [NonSerialized] int guests = 5;

    public int price { get; set; } = 1;

    public override string ToString() => $"{name} {price} {rooms} {guests} {open}";
}
