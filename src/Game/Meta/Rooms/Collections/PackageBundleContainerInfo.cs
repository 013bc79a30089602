/*
 * Holds the rooms of one place in a row by test group, and finds the one that a player's group
 * gets. To its callers it is a dictionary, but the dictionary members hand their calls to
 * ABTestContainer, which is its whole state. BundleRoomCollection keeps a list of these, reads
 * them through GetInfoOrDefault and fills them through the constructor or the indexer.
 */
using System.Collections;
using System.Collections.Generic;
using Engine;
using Game.Services;

namespace Meta.Rooms;

public class BundleContainerInfoDictionary : Dictionary<ABCohort, BundleContainerInfo>;

/// <summary>One place in a row of rooms: the room that each group of a test finds there. The first group always has one.</summary>
public class PackageBundleContainerInfo : IDictionary<ABCohort, BundleContainerInfo>
{
    public BundleContainerInfoDictionary ABTestContainer = [];

    public PackageBundleContainerInfo() { }
    public PackageBundleContainerInfo(BundleContainerInfo bundleContainerInfo, ABCohort cohort) => Add(cohort, bundleContainerInfo);

    /// <summary>The room of that group, else that of the first.</summary>
    public BundleContainerInfo GetInfoOrDefault(ABCohort cohort)
    {
        // With just A1 filled, another group gets A1's room and nothing is logged; the error needs
        // both lookups to miss. For A1 itself the second lookup is skipped, so a miss gives null
        // without a log line.
        if (!TryGetValue(cohort, out var info) && cohort != ABCohort.A1 && !TryGetValue(ABCohort.A1, out info))
            EngineLog.Error($"Cant get BundleContainerInfo with cohort [{cohort}] ");
        return info;
    }

    /// <summary>
    /// Typed as the interface because Dictionary implements IsReadOnly and the forms that take
    /// pairs explicitly.
    /// </summary>
    IDictionary<ABCohort, BundleContainerInfo> Map => ABTestContainer;

    public ICollection<ABCohort> Keys => Map.Keys;
    public ICollection<BundleContainerInfo> Values => Map.Values;
    public int Count => Map.Count;
    public bool IsReadOnly => Map.IsReadOnly;
    /// <summary>
    /// Reading a missing group throws; writing adds or replaces, where Add throws for a group that
    /// is already there.
    /// </summary>
    public BundleContainerInfo this[ABCohort key] { get => Map[key]; set => Map[key] = value; }

    public void Add(ABCohort key, BundleContainerInfo value) => Map.Add(key, value);
    public void Add(KeyValuePair<ABCohort, BundleContainerInfo> item) => Map.Add(item);
    public bool ContainsKey(ABCohort key) => Map.ContainsKey(key);
    public bool Contains(KeyValuePair<ABCohort, BundleContainerInfo> item) => Map.Contains(item);
    public bool TryGetValue(ABCohort key, out BundleContainerInfo value) => Map.TryGetValue(key, out value);
    public bool Remove(ABCohort key) => Map.Remove(key);
    public bool Remove(KeyValuePair<ABCohort, BundleContainerInfo> item) => Map.Remove(item);
    public void Clear() => Map.Clear();
    public void CopyTo(KeyValuePair<ABCohort, BundleContainerInfo>[] array, int arrayIndex) => Map.CopyTo(array, arrayIndex);
    public IEnumerator<KeyValuePair<ABCohort, BundleContainerInfo>> GetEnumerator() => Map.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
