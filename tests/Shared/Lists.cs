namespace Tests;

static class Lists
{
    /// <summary>What a test wrote down since it last asked.</summary>
    public static T[] TakeAll<T>(this List<T> list)
    {
        var all = list.ToArray();
        list.Clear();
        return all;
    }
}
