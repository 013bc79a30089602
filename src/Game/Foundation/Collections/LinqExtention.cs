using System.Collections.Generic;
using System.Linq;
using Engine;

public static class LinqExtention
{
    /// <summary>The items in random order. The order is drawn anew at every walk: copy the result to keep one.</summary>
    // In no namespace, so that it is found before the library's own Shuffle, which draws behind the world's back.
    public static IEnumerable<T> Shuffle<T>(this IEnumerable<T> sequence, int? seed = null)
    {
        var random = Source(seed);
        return sequence.OrderBy(_ => random.Range(0, int.MaxValue));
    }

    /// <summary>One item, each as likely as the others; the type's default when there is none.</summary>
    public static T Random<T>(this IEnumerable<T> sequence, int? seed = null)
    {
        var items = sequence as IList<T> ?? sequence.ToArray();
        return items.Count == 0 ? default : items[Source(seed).Range(0, items.Count)];
    }

    static RandomSource Source(int? seed) => seed is { } value ? new RandomSource((ulong)value) : World.Current.Random;
}
