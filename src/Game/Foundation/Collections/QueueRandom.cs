using System.Linq;

/// <summary>Hands out the numbers from 0 to the length in random order, each once in a round.</summary>
public class QueueRandom
{
    readonly bool remixIfEnds;
    int[] ints;
    int current;

    public QueueRandom(int lenght, bool shuffleIfEnds)
    {
        Langht = lenght;
        remixIfEnds = shuffleIfEnds;
        ints = Enumerable.Range(0, lenght).ToArray();
        ArrayStaffs.Shuffle(ints);
    }

    public int Langht { get; set; }

    public int Next()
    {
        var value = ints[current++ % ints.Length];
        if (remixIfEnds && current % ints.Length == 0)
            ArrayStaffs.Shuffle(ints);
        return value;
    }

    public void Shuffle() => ints = ints.mixArray();
}
