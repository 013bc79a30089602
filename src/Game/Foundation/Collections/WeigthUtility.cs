using System.Collections.Generic;
using Engine;

public interface IHasWeight
{
    float Weight { get; set; }
}

public static class WeigthUtility
{
    /// <summary>Draws an item with a chance in proportion to its weight; one of weight 0 only when all have 0.</summary>
    public static T SelectItemFromWeightGroup<T>(IList<T> group) where T : IHasWeight
    {
        if (group == null || group.Count == 0)
            return default;
        if (group.Count == 1)
            return group[0];

        var sum = 0f;
        for (var i = 0; i < group.Count; i++)
            sum += group[i].Weight;
        var random = World.Current.Random;
        return sum == 0 ? group[random.Range(0, group.Count)] : ItemAt(group, random.Range(0, sum));
    }

    /// <summary>The item that covers the place, when each lies as long as its weight, one behind the other.</summary>
    static T ItemAt<T>(IList<T> group, float place) where T : IHasWeight
    {
        var found = 0;
        for (var i = 0; i < group.Count; i++)
        {
            if (group[i].Weight <= 0)
                continue;
            found = i;
            place -= group[i].Weight;
            if (place <= 0)
                break;
        }
        return group[found];
    }
}
