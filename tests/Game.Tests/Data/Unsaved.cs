/*
 * Compares each live data set with the copy that DataBase gives back for its type, and tells every
 * difference as a line of text with its path. Find starts the walk and Differences goes down
 * through dictionaries, lists and fields, adding to the path as it goes. An empty result means
 * that nothing would be lost. Visited objects are not remembered, so the walk relies on data
 * without cycles.
 */
using System.Collections;
using System.Reflection;
using DataManagement;
using Game.Foundation;

namespace Game.Tests.Data;

/// <summary>What a player would lose if the plug were pulled now.</summary>
static class Unsaved
{
    /// <summary>They change whenever somebody looks or counts, and are saved with the next change.</summary>
    static readonly Type[] passing = [typeof(KeptPeriod), typeof(Currency.History), typeof(Repository.AnaliticsLocalConteiner)];
    /// <summary>
    /// These are compared by bare name, so such a field is skipped in whatever type declares it.
    /// </summary>
    static readonly string[] passingFields = [nameof(DataBase.m_HasAnyChanges), "viewedCount"];

    /// <summary>The shop is closed, and makes its records as they are asked for.</summary>
    public static List<string> Find() =>
        [.. DataBase.SyncedSets.Where(live => live is not PurchasingDataManager).SelectMany(live => DataBase.GetData(live.GetType(), out var saved) ? Differences(live, saved, live.GetType().Name) : [$"no {live}"])];

    static IEnumerable<string> Differences(object live, object saved, string path)
    {
        if (Equals(live, saved))
            return [];
        // A null and an empty value count as equal, so a list made on first use is no loss.
        if (live is null || saved is null || live.GetType() != saved.GetType())
            return IsEmpty(live) && IsEmpty(saved) ? [] : [$"{path} is {live ?? "missing"}, saved as {saved ?? "nothing"}"];
        var type = live.GetType();
        if (passing.Contains(type))
            return [];
        // Plain values must stop here. An int holds a field of type int, so going on by fields
        // would not end.
        if (type.IsPrimitive || live is string or Enum or DateTime or TimeSpan or Type)
            return [$"{path} is {live}, saved as {saved}"];
        // Keys from both sides are joined, so one that was removed is noticed as well as one that
        // was added. The missing side reads as null.
        if (live is IDictionary map && saved is IDictionary other)
            return map.Keys.Cast<object>().Union(other.Keys.Cast<object>()).SelectMany(key => Differences(map[key], other[key], $"{path}[{key}]"));
        // Items are matched by position. With [a, b] live and [a] saved, item 1 is compared with
        // null and reported.
        if (live is IList list && saved is IList others)
            return Enumerable.Range(0, Math.Max(list.Count, others.Count)).SelectMany(i => Differences(At(list, i), At(others, i), $"{path}[{i}]"));
        return FieldsOf(type).SelectMany(field => Differences(field.GetValue(live), field.GetValue(saved), $"{path}.{field.Name}"));
    }

    static object At(IList list, int index) => index < list.Count ? list[index] : null;

    /// <summary>What is made when it is first asked for counts as made.</summary>
    static bool IsEmpty(object value) => value is null or "" or ICollection { Count: 0 } or Currency { Count: 0 };

    /// <summary>
    /// GetFields leaves out the private fields of base classes, so each level is asked in turn.
    /// DeclaredOnly keeps inherited fields from coming twice.
    /// </summary>
    static IEnumerable<FieldInfo> FieldsOf(Type type)
    {
        for (; type is not null && type != typeof(object); type = type.BaseType)
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (!field.IsDefined(typeof(NonSerializedAttribute)) && !typeof(Delegate).IsAssignableFrom(field.FieldType) && !passingFields.Contains(field.Name))
                    yield return field;
    }
}
