using System.Collections.Generic;

public interface IHasWeight
{
    float Weight { get; set; }
}

public static class WeigthUtility
{
    /// <summary>Draws an item with a chance in proportion to its weight; one of weight 0 only when all have 0.</summary>
    public static T SelectItemFromWeightGroup<T>(IList<T> group) where T : IHasWeight
    {
        if (group == null || group.Count == 0) return default;
        if (group.Count == 1) return group[0];

        double sum = 0;
        foreach (var item in group)
            sum += item.Weight;
        var random = RandomSource.From(null);
        if (sum == 0) return group[random.Next(group.Count)];

        return ItemAt(group, random.NextDouble() * sum);
    }

    /// <summary>The item that covers the place, when each lies as long as its weight, one behind the other.</summary>
    static T ItemAt<T>(IList<T> group, double place) where T : IHasWeight
    {
        T last = default;
        foreach (var item in group)
        {
            if (item.Weight <= 0) continue;
            last = item;
            place -= item.Weight;
            if (place <= 0) break;
        }
        return last;
    }
}
