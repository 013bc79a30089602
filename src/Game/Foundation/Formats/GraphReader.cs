using System;
using System.Collections;
using System.Collections.Generic;
using System.Formats.Nrbf;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Reflection.Metadata;
using System.Runtime.Serialization;
using Engine;

namespace Game.Foundation;

/// <summary>Makes the objects of one graph, which may come from anywhere: only listed types, only their known fields.</summary>
/// <remarks>
/// An object that others refer to is made at its first mention and filled when its turn comes, so that neither cycles nor
/// long chains matter. Maps are filled last of all, when their keys are complete.
/// </remarks>
sealed class GraphReader
{
    /// <summary>A run of empty elements takes a few bytes however long it is, so arrays may hold this many more than the stream has bytes.</summary>
    const int SpareElements = 1 << 16;
    const int MaxClasses = 1024;

    /// <summary>A class as the stream describes it: who makes its objects, if it is known, and which member, if any, each field has there.</summary>
    readonly record struct Plan(GraphFactory Factory, (string Member, FieldInfo Field)[] Members);

    /// <summary>Stands for what this version of the game doesn't know.</summary>
    static readonly object unknown = new();

    readonly GraphTypes types;
    readonly bool skipsUnknown;
    readonly Dictionary<SerializationRecord, object> made = new(ReferenceEqualityComparer.Instance);
    readonly Dictionary<TypeName, Plan> plans = new(ReferenceEqualityComparer.Instance);
    readonly Queue<(object Target, SerializationRecord Record)> unfilled = [];
    readonly List<(IDictionary Map, object Key, object Value)> entries = [];
    long elementsLeft;
    bool hasLeftOut;

    GraphReader(GraphTypes types, bool skipsUnknown, long length)
    {
        (this.types, this.skipsUnknown) = (types, skipsUnknown);
        elementsLeft = length + SpareElements;
    }

    /// <param name="hasLeftOut">Something in the graph is unknown, and so in none of the objects.</param>
    /// <exception cref="SerializationException">The bytes hold no graph that may be read.</exception>
    public static object Read(Stream stream, GraphTypes types, bool skipsUnknown, out bool hasLeftOut)
    {
        try
        {
            var reader = new GraphReader(types, skipsUnknown, stream.Length);
            var root = reader.ReadGraph(NrbfDecoder.Decode(stream, leaveOpen: true));
            hasLeftOut = reader.hasLeftOut;
            return root;
        }
        catch (Exception error) when (error is not (SerializationException or OutOfMemoryException))
        {
            // Damage shows in many ways: text that is none, a value that doesn't fit its field, a key that comes twice.
            throw new SerializationException($"The object graph is damaged: {error.Message}", error);
        }
    }

    /// <summary>A saved "nothing" takes no list or record away that the constructor made: the class relies on it.</summary>
    public static bool KeepsItsDefault(FieldInfo field, object value) => value is null && !field.FieldType.IsValueType && field.FieldType != typeof(string);

    object ReadGraph(SerializationRecord rootRecord)
    {
        var root = ValueOf(rootRecord, typeof(object));
        while (unfilled.TryDequeue(out var next))
        {
            if (next.Record is ArrayRecord elements)
                FillArray((Array)next.Target, elements);
            else
                Fill(next.Target, (ClassRecord)next.Record);
        }
        foreach (var (map, key, value) in entries)
            Add(map, key, value);
        return root != unknown ? root : throw new SerializationException("Nothing in the graph is known.");
    }

    object ValueOf(object raw, Type slot) => raw switch
    {
        ClassRecord record when slot.IsValueType => MakeValue(record, slot),
        ClassRecord record => MakeObject(record),
        ArrayRecord record => MakeArray(record),
        PrimitiveTypeRecord record => record.Value,
        null when slot.IsValueType && Nullable.GetUnderlyingType(slot) is null => Refuse($"A {slot} is missing."),
        _ => raw,
    };

    object MakeObject(ClassRecord record)
    {
        if (made.TryGetValue(record, out var known))
            return known;
        var value = Make(record, out var isComplete);
        made.Add(record, value);
        if (!isComplete)
            unfilled.Enqueue((value, record));
        return value;
    }

    // A value is copied into its slot, so it has to be complete at once. Values nest no deeper than their types do.
    object MakeValue(ClassRecord record, Type slot)
    {
        var type = PlanOf(record).Factory?.Type;
        if (type != (Nullable.GetUnderlyingType(slot) ?? slot))
            return Refuse($"A {record.TypeName.FullName} stands in place of a {slot}.");
        var value = Make(record, out var isComplete);
        return isComplete || Fill(value, record) ? value : unknown;
    }

    object Make(ClassRecord record, out bool isComplete)
    {
        isComplete = true;
        if (PlanOf(record).Factory is not { } factory)
            return unknown;
        if (factory.Type.IsEnum)
            return Enum.ToObject(factory.Type, record.GetRawValue("value__"));
        if (factory.Type == typeof(Type))
            return ReadTypeReference(record);
        isComplete = false;
        return factory.Create();
    }

    Type ReadTypeReference(ClassRecord record) =>
        record.GetInt32("UnityType") == GraphClass.OrdinaryType
            ? Find(TypeName.Parse(record.GetString("Data")))
            : throw new SerializationException("A type is referred to in an unknown way.");

    /// <summary>False when a part was left out; it keeps what the constructor gave it.</summary>
    bool Fill(object target, ClassRecord record)
    {
        var plan = PlanOf(record);
        if (plan.Factory.MapArguments is [var keys, var values])
        {
            ReadEntries((IDictionary)target, keys, values, record);
            return true;
        }
        var isWhole = true;
        foreach (var (member, field) in plan.Members)
            if (member is not null)
                isWhole &= Set(target, field, ValueOf(record.GetRawValue(member), field.FieldType));
        if (!plan.Factory.IsSound(target))
            throw new SerializationException("A list doesn't fit its elements.");
        return isWhole;
    }

    bool Set(object target, FieldInfo field, object value)
    {
        if (value == unknown)
            return false;
        if (skipsUnknown && KeepsItsDefault(field, value))
            return true;
        try
        {
            field.SetValue(target, value);
            return true;
        }
        catch (ArgumentException misfit) when (skipsUnknown)
        {
            Refuse($"{field.DeclaringType}.{field.Name}: {misfit.Message}");
            return false;
        }
    }

    void ReadEntries(IDictionary map, Type keys, Type values, ClassRecord record)
    {
        map.Clear();
        if (!record.HasMember("KeyValuePairs"))
            return;
        var pairs = record.GetArrayRecord("KeyValuePairs");
        Spend(pairs);
        foreach (var pair in ((SZArrayRecord<SerializationRecord>)pairs).GetArray(allowNulls: false).Cast<ClassRecord>())
            entries.Add((map, ValueOf(pair.GetRawValue("key"), keys), ValueOf(pair.GetRawValue("value"), values)));
    }

    void Add(IDictionary map, object key, object value)
    {
        if (key == unknown || value == unknown)
            return;
        if (key is not null && IsHashedByOthers(key.GetType()))
            throw new SerializationException($"A {key.GetType()} can't be the key of a map.");
        try
        {
            map.Add(key, value);
        }
        catch (ArgumentException misfit) when (skipsUnknown)
        {
            Refuse(misfit.Message);
        }
    }

    // Such a value can hold itself, and then its hash code has no end.
    static bool IsHashedByOthers(Type type) => type.IsValueType && !type.IsPrimitive
        && type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .Any(field => field.FieldType == typeof(object) || field.FieldType.IsInterface || IsHashedByOthers(field.FieldType));

    object MakeArray(ArrayRecord record)
    {
        if (made.TryGetValue(record, out var known))
            return known;
        Spend(record);
        if (Find(record.TypeName) is not { } type)
            return unknown;
        var elementType = type.GetElementType();
        // What the record gives for empty arrays is always the same one.
        var isComplete = !record.Lengths.Contains(0) && (Primitives.Contains(elementType) || elementType == typeof(string));
        var array = isComplete ? record.GetArray(type) : Array.CreateInstance(elementType, record.Lengths.ToArray());
        made.Add(record, array);
        if (!isComplete)
            unfilled.Enqueue((array, record));
        return array;
    }

    void FillArray(Array array, ArrayRecord record)
    {
        var type = array.GetType().GetElementType();
        var elements = record is SZArrayRecord<SerializationRecord> row ? row.GetArray() : record.GetArray(array.GetType());
        var place = new int[array.Rank];
        foreach (var element in elements)
        {
            var value = ValueOf(element, type);
            if (value != unknown)
                array.SetValue(value, place);
            GoOn(place, array);
        }
    }

    /// <summary>To the next place, row by row.</summary>
    static void GoOn(int[] place, Array array)
    {
        for (var i = place.Length - 1; i >= 0; i--)
        {
            place[i]++;
            if (place[i] < array.GetLength(i))
                return;
            place[i] = 0;
        }
    }

    void Spend(ArrayRecord record)
    {
        var count = 1L;
        foreach (var length in record.Lengths)
            count = checked(count * length);
        elementsLeft -= count;
        if (elementsLeft < 0)
            throw new SerializationException("The arrays of the graph are too long.");
    }

    Plan PlanOf(ClassRecord record)
    {
        if (plans.TryGetValue(record.TypeName, out var plan))
            return plan;
        if (plans.Count == MaxClasses)
            throw new SerializationException("The graph has too many classes.");
        if ((record.TypeName.FullName == GraphClass.TypeReference.Name ? typeof(Type) : Find(record.TypeName)) is { } type)
        {
            var factory = types.FactoryOf(type);
            if (skipsUnknown)
                foreach (var member in record.MemberNames)
                    if (!factory.Knows(member))
                        Refuse($"{record.TypeName.FullName} has no {member}.");
            plan = new Plan(factory, Array.ConvertAll(factory.Fields, field => (Array.Find(field.Names, record.HasMember), field.Field)));
        }
        plans.Add(record.TypeName, plan);
        return plan;
    }

    /// <summary>Null for an unknown type, if those are skipped.</summary>
    Type Find(TypeName name)
    {
        try
        {
            return types.Find(name);
        }
        catch (SerializationException stranger) when (skipsUnknown)
        {
            Refuse(stranger.Message);
            return null;
        }
    }

    object Refuse(string reason)
    {
        if (!skipsUnknown)
            throw new SerializationException(reason);
        hasLeftOut = true;
        EngineLog.Warning($"Left out of what was stored: {reason}");
        return unknown;
    }
}
