using System;
using System.Collections.Generic;
using System.Linq;

public static class ListStaffs
{
    public static int index<T>(this List<T> list, T obj) => list.IndexOf(obj);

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
