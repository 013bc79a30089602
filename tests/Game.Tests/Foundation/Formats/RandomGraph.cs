using GameCore;

namespace Game.Tests.Foundation.Formats;

/// <summary>Objects that refer to each other at random: again and again, in circles, from all kinds of slots.</summary>
class RandomGraph
{
    readonly Random random;
    readonly List<object> made = [];

    public RandomGraph(int seed)
    {
        random = new Random(seed);
        Root = Make(5);
    }

    public object Root { get; }

    object Any(int depth) => random.Next(3) == 0 && made.Count > 0 ? made[random.Next(made.Count)] : Make(depth);

    object Make(int depth)
    {
        object value = random.Next(depth > 0 ? 17 : 8) switch
        {
            0 => random.Next(),
            1 => $"text {random.Next(5)}",
            2 => new Point(random.Next(9), random.Next(9)),
            3 => (Direction)random.Next(4),
            4 => random.NextSingle(),
            5 => new DateTime(random.NextInt64(DateTime.MaxValue.Ticks), (DateTimeKind)random.Next(3)),
            6 => new[] { random.Next(), random.Next() },
            7 => Small.B,
            8 => new Anything { value = Any(depth - 1), other = Any(depth - 1), number = null, text = Any(depth - 1), list = Any(depth - 1) },
            9 => Several(depth).ToArray(),
            10 => Several(depth).ToList(),
            11 => Several(depth).Select((item, i) => (item, i)).ToDictionary(pair => $"key {pair.i}", pair => pair.item),
            12 => Chain(depth),
            13 => new Holder { shape = new Square(), held = Any(depth - 1), name = "holder", number = random.Next(2) == 0 ? null : 5 },
            14 => new Pair<Holder, object> { first = new Holder { held = Any(depth - 1) }, second = Any(depth - 1) },
            15 => Several(depth).Select(item => new Holder { held = item }).ToList(),
            _ => new WithInterface { shape = new Square { size = 1 }, shapes = [new Circle(), null, null, new Square()] },
        };
        made.Add(value);
        return value;
    }

    List<object> Several(int depth)
    {
        var items = new List<object>();
        for (var count = random.Next(6); count > 0; count--)
            items.Add(random.Next(4) == 0 ? null : Any(depth - 1));
        return items;
    }

    Node Chain(int depth)
    {
        var first = new Node { text = Any(0) as string, many = [] };
        made.Add(first);
        first.next = new Node { also = first.text, again = first, next = Any(depth - 1) as Node };
        first.many.Add(Any(depth - 1) as Node);
        return first;
    }
}
