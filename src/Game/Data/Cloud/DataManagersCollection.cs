using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace DataManagement;

/// <summary>The cloud copy: the saved form of each data set.</summary>
[Serializable]
public class DataManagersCollection : IDictionary<Type, FieldDataRepository>
{
    Dictionary<Type, FieldDataRepository> m_Data;

    public DataManagersCollection() { }

    /// <exception cref="ArgumentException">Two records are of the same set.</exception>
    public DataManagersCollection(FieldDataRepository[] records) => m_Data = records.ToDictionary(record => record.ObjectType);

    IDictionary<Type, FieldDataRepository> Records => m_Data ??= [];

    /// <summary>Above 0 when this copy is ahead: the first set that differs decides. Equal copies give -1.</summary>
    public int DeepComparsion(DataBase[] locals) => Compare(locals) is not 0 and var difference ? difference : -1;

    /// <inheritdoc cref="DeepComparsion(DataBase[])"/>
    public int DeepComparsion(DataManagersCollection other) => DeepComparsion(other.CreateSets());

    /// <summary>The same, with 0 for equal copies.</summary>
    internal int Compare(DataBase[] locals) => locals.Where(local => ContainsKey(local.GetType()))
        .Select(local => DataBase.DeepComparstion(DataBase.Create(this[local.GetType()]), local)).FirstOrDefault(difference => difference != 0);

    /// <summary>What this copy has better than the live sets: all of it when it is ahead, else the sets that were lost.</summary>
    internal DataManagersCollection BetterPart(DataSetKind[] lost)
    {
        var types = Array.ConvertAll(lost, kind => kind.Type);
        // Whoever began anew and has come further than the copy keeps that game.
        if (types.Contains(typeof(Repository)) && Compare([Profile]) < 0)
            return new();
        // What was lost here doesn't tell how far the player is.
        return Compare(Array.FindAll(DataBase.TellingSets, set => !types.Contains(set.GetType()))) > 0 ? this
            : new([.. Values.Where(record => types.Contains(record.ObjectType))]);
    }

    /// <exception cref="System.Runtime.Serialization.SerializationException">A record is none of a data set, or doesn't fit it.</exception>
    public DataBase[] CreateSets() => [.. Values.Select(DataBase.Create)];

    public ICollection<Type> Keys => Records.Keys;
    public ICollection<FieldDataRepository> Values => Records.Values;
    public int Count => Records.Count;
    public bool IsReadOnly => false;
    public FieldDataRepository this[Type key] { get => Records[key]; set => Records[key] = value; }

    public void Add(Type key, FieldDataRepository value) => Records.Add(key, value);
    public void Add(KeyValuePair<Type, FieldDataRepository> item) => Records.Add(item);
    public bool ContainsKey(Type key) => Records.ContainsKey(key);
    public bool Contains(KeyValuePair<Type, FieldDataRepository> item) => Records.Contains(item);
    public bool Remove(Type key) => Records.Remove(key);
    public bool Remove(KeyValuePair<Type, FieldDataRepository> item) => Records.Remove(item);
    public bool TryGetValue(Type key, out FieldDataRepository value) => Records.TryGetValue(key, out value);
    public void Clear() => Records.Clear();
    public void CopyTo(KeyValuePair<Type, FieldDataRepository>[] array, int arrayIndex) => Records.CopyTo(array, arrayIndex);
    public IEnumerator<KeyValuePair<Type, FieldDataRepository>> GetEnumerator() => Records.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
