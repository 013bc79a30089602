using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;
using Engine;

namespace Game.Foundation;

/// <summary>Makes objects of one type, and knows which field stands behind which stored member.</summary>
sealed class GraphFactory
{
    const BindingFlags AnyInstance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    readonly bool hasConstructor;
    readonly HashSet<string> names;
    readonly FieldInfo listItems;
    readonly FieldInfo listSize;

    public GraphFactory(Type type, GraphClass stored)
    {
        Type = type;
        hasConstructor = type.IsValueType || type.GetConstructor(AnyInstance, Type.EmptyTypes) is not null;
        names = [.. stored.Members.Select(member => member.Name)];
        Fields = [.. FieldsOf(stored.Members)];
        MapArguments = StoredType.GenericBaseOf(type, typeof(Dictionary<,>))?.GenericTypeArguments;
        if (StoredType.GenericBaseOf(type, typeof(List<>)) is { } list)
        {
            listItems = list.GetField("_items", AnyInstance);
            listSize = list.GetField("_size", AnyInstance);
        }
    }

    public Type Type { get; }

    /// <summary>The stored fields, each with the names under which a graph may hold it, the usual one first.</summary>
    public (FieldInfo Field, string[] Names)[] Fields { get; }

    /// <summary>The types of keys and values, when the type is a map.</summary>
    public Type[] MapArguments { get; }

    /// <summary>Whether a member of a graph still means something, be it only a delegate, which is never stored.</summary>
    public bool Knows(string member) => Type == typeof(Type) || MapArguments is not null || names.Contains(member);

    /// <summary>Fields that a graph doesn't mention keep what the constructor gave them.</summary>
    public object Create() => hasConstructor ? Activator.CreateInstance(Type, nonPublic: true) : RuntimeHelpers.GetUninitializedObject(Type);

    /// <summary>Whether the parts of a list fit together, on which its own code relies.</summary>
    public bool IsSound(object made) =>
        listItems is null
        || listItems.GetValue(made) is Array items && items.GetType() == listItems.FieldType && (uint)(int)listSize.GetValue(made) <= items.Length;

    // A field that a base class shares stands behind several members, each with the same value.
    IEnumerable<(FieldInfo, string[])> FieldsOf(GraphMember[] members)
    {
        foreach (var places in members.Where(member => member.Field is not null).GroupBy(member => member.Field.FieldHandle))
        {
            var field = places.First().Field;
            yield return (field, [.. places.Select(place => place.Name), .. OtherNamesOf(field).Where(names.Add)]);
        }
    }

    // The field may have moved to a base class since, and what is a property now may have been a plain field.
    static string[] OtherNamesOf(FieldInfo field) => [field.Name, StoredType.NameOf(field)];
}
