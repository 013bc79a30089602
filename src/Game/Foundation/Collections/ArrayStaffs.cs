using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

public static class ArrayStaffs
{
    public static T GetRandomElement<T>(this IEnumerable<T> sequence, int? seed = null) => sequence.Random(seed);

    public static T GetRandomElement<T>(this IEnumerable<T> sequence, Func<T, bool> predicate, int? seed = null) =>
        sequence.Where(predicate).Random(seed);

    public static List<T> Mix<T>(this IEnumerable<T> sequence) => LinqExtention.Shuffle(sequence).ToList();

    public static T[] mixArray<T>(this T[] array) => mix2DArray(array);

    public static List<T> mixList2D<T>(this List<T> list) => Mix(list);

    public static T[] mix2DArray<T>(this T[] array, int? seed = null) => LinqExtention.Shuffle(array, seed).ToArray();

    /// <summary>Puts the array itself into random order.</summary>
    public static void Shuffle<T>(this T[] array)
    {
        for (var i = array.Length - 1; i > 0; i--)
        {
            var j = World.Current.Random.Range(0, i + 1);
            (array[i], array[j]) = (array[j], array[i]);
        }
    }
}
