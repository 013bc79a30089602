/*
 * Serializes each named sample with both BinaryFormatter and ObjectGraph.Write and requires the
 * same bytes from them. Both outputs pass through Readable first, so that a failed comparison
 * shows text instead of bare numbers.
 */
using System.Runtime.Serialization.Formatters.Binary;
using Game.Foundation;
using GameCore;

namespace Game.Tests.Foundation;

public class ObjectGraphTests
{
    static readonly GraphTypes types = new(typeof(ObjectGraphTests).Assembly, typeof(Point).Assembly);

    /// <summary>What the graph of each sample looks like, by what it is there to show.</summary>
    public static TheoryData<string> SampleNames => [.. Samples.All.Keys];

    [Theory]
    [MemberData(nameof(SampleNames))]
    public void Writes_what_the_genuine_formatter_writes(string name)
    {
        var sample = Samples.All[name]();

        Assert.Equal(Readable(Judge(sample)), Readable(ObjectGraph.Write(sample, types)));
    }

    static byte[] Judge(object root)
    {
        using var stream = new MemoryStream();
        new BinaryFormatter().Serialize(stream, root);
        return stream.ToArray();
    }

    /// <summary>
    /// Printable ASCII stays as it is and other bytes become hex, so 0 gives &lt;00&gt;. The sign
    /// &lt; is written as &lt;3c&gt;, which keeps a literal one from being taken for the start of a
    /// hex code.
    /// </summary>
    static string Readable(byte[] bytes) =>
        string.Concat(bytes.Select(value => value is >= 32 and < 127 and not (byte)'<' ? ((char)value).ToString() : $"<{value:x2}>"));
}
