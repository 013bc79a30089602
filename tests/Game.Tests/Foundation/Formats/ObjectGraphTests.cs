using System.Runtime.Serialization;
using System.Runtime.Serialization.Formatters.Binary;
using System.Text;
using Game.Foundation;

namespace Game.Tests.Foundation.Formats;

public class ObjectGraphTests
{
    static readonly GraphTypes types = new(typeof(ObjectGraphTests).Assembly, typeof(Point).Assembly);

    public static TheoryData<string> SampleNames => [.. Samples.All.Keys];

    [Theory]
    [MemberData(nameof(SampleNames))]
    public void Writes_what_the_genuine_formatter_writes(string name)
    {
        var sample = Samples.All[name]();

        Assert.Equal(Readable(Judge(sample)), Readable(ObjectGraph.Write(sample, types)));
    }

    [Theory]
    [MemberData(nameof(SampleNames))]
    public void Reads_what_the_genuine_formatter_writes(string name)
    {
        var stored = Judge(Samples.All[name]());

        // A file that was written over a longer one keeps its tail.
        Assert.Equal(Readable(stored), Readable(Judge(ObjectGraph.Read([.. stored, 7, 7, 7], types))));
    }

    [Fact]
    public void Agrees_with_the_genuine_formatter_on_random_graphs()
    {
        var seed = Seed.Any();
        for (var i = 0; i < 300; i++)
        {
            var graph = new RandomGraph(seed + i).Root;
            var stored = Judge(graph);

            Assert.True(stored.SequenceEqual(ObjectGraph.Write(graph, types)), $"Written otherwise in round {i}");
            Assert.True(stored.SequenceEqual(Judge(ObjectGraph.Read(stored, types))), $"Read otherwise in round {i}");
        }
    }

    [Fact]
    public void Older_graphs_fill_what_they_know_of_a_class_that_changed()
    {
        var later = new GraphTypes(typeof(Shop).Assembly) { FormerNames = { [typeof(EarlierShop).FullName] = typeof(Shop).FullName } };

        var read = (Shop)ObjectGraph.Read(ObjectGraph.Write(new EarlierShop { name = "corner" }, types), later);

        Assert.Equal("corner 3 7 5 True", read.ToString());
    }

    [Fact]
    public void Only_listed_types_are_written_or_made()
    {
        Assert.Throws<SerializationException>(() => ObjectGraph.Write(new Anything { value = new Unmarked() }, types));
        Assert.Throws<SerializationException>(() => ObjectGraph.Write(new Anything { value = new List<Unmarked>() }, types));
        Assert.Throws<SerializationException>(() => ObjectGraph.Write(new Anything { value = typeof(FileInfo) }, types));
        Assert.Throws<SerializationException>(() => ObjectGraph.Write(new Dictionary<string, int>(StringComparer.OrdinalIgnoreCase), types));
        Assert.Throws<SerializationException>(() => ObjectGraph.Read(Judge(new Anything { value = new StringBuilder("text") }), types));
    }

    [Fact]
    public void What_cannot_be_stored_of_a_player_s_things_does_not_cost_the_rest()
    {
        var stored = ObjectGraph.Write(new WithDelegate { action = () => { }, value = 6, name = "half a letter \ud83d" }, types);

        var read = (WithDelegate)ObjectGraph.Read(stored, types);

        Assert.Null(read.action);
        Assert.Equal((6, "half a letter \ufffd"), (read.value, read.name));
    }

    [Fact]
    public void A_long_chain_needs_no_deep_stack()
    {
        var first = new Node();
        var last = first;
        for (var i = 0; i < 100_000; i++)
            last = last.next = new Node { text = "link" };

        var read = (Node)ObjectGraph.Read(ObjectGraph.Write(first, types), types);

        var length = 0;
        while ((read = read.next) is not null)
            length++;
        Assert.Equal(100_000, length);
    }

    [Fact]
    public void Damaged_graphs_are_refused_without_harm()
    {
        var random = new Random(Seed.Any());
        var graphs = Samples.All.Values.Select(make => ObjectGraph.Write(make(), types)).ToArray();
        var refused = 0;
        for (var i = 0; i < 10_000; i++)
        {
            var graph = Damage(graphs[random.Next(graphs.Length)], random);
            var before = GC.GetAllocatedBytesForCurrentThread();
            try
            {
                ObjectGraph.Read(graph, types, skipUnknown: int.IsOddInteger(i));
            }
            catch (SerializationException)
            {
                refused++;
            }
            catch (Exception other)
            {
                Assert.Fail($"{other.GetType()} in round {i}: {other}");
            }
            var used = GC.GetAllocatedBytesForCurrentThread() - before;
            Assert.True(used < 100_000_000, $"{used:N0} bytes used in round {i}");
        }
        Assert.True(refused > 5_000, $"Only {refused} were refused");
    }

    static byte[] Damage(byte[] graph, Random random)
    {
        var damaged = graph.ToArray();
        for (var times = random.Next(1, 5); times > 0; times--)
        {
            var place = random.Next(damaged.Length);
            switch (random.Next(4))
            {
                case 0:
                    damaged[place] ^= (byte)(1 << random.Next(8));
                    break;
                case 1:
                    damaged[place] = (byte)random.Next(256);
                    break;
                case 2:
                    random.NextBytes(damaged.AsSpan(place, Math.Min(4, damaged.Length - place)));
                    break;
                case 3:
                    damaged = [.. damaged[..place], .. damaged[Math.Min(damaged.Length, place + random.Next(1, 9))..], 0];
                    break;
            }
        }
        return damaged;
    }

    static byte[] Judge(object root)
    {
        using var stream = new MemoryStream();
        new BinaryFormatter().Serialize(stream, root);
        return stream.ToArray();
    }

    static string Readable(byte[] bytes) =>
        string.Concat(bytes.Select(value => value is >= 32 and < 127 and not (byte)'<' ? ((char)value).ToString() : $"<{value:x2}>"));
}
