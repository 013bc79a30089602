using System;
using System.Collections.Generic;
using System.Linq;

public static class ListStaffs
{
    public static int index<T>(this List<T> list, T obj) => list.IndexOf(obj);

    /// <summary>Sorts by a number, the least first. Equals keep their order. Meant for short lists, and makes no garbage.</summary>
    public static void SortStably<T>(this List<T> list, Func<T, int> number)
    {
        for (var i = 1; i < list.Count; i++)
        {
            var moved = list[i];
            var to = i;
            for (; to > 0 && number(list[to - 1]) > number(moved); to--)
                list[to] = list[to - 1];
            list[to] = moved;
        }
    }

    /// <summary>Runs the action on all items after <paramref name="obj"/> (on all, when it is missing), then removes it.</summary>
    public static void RemoveAndDo<T>(this List<T> list, T obj, Action<T> doWithAbove)
    {
        foreach (var item in list.Skip(list.IndexOf(obj) + 1).ToArray())
            doWithAbove(item);
        list.Remove(obj);
    }

    /// <summary>The same as <see cref="RemoveAndDo"/>: the items after <paramref name="obj"/> stay.</summary>
    public static void RemoveRangeAndDo<T>(this List<T> list, T obj, Action<T> doWithAbove) => RemoveAndDo(list, obj, doWithAbove);
}
