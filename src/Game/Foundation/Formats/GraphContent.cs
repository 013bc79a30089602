using System;
using System.Collections;
using System.Collections.Generic;
using System.Runtime.Serialization;

namespace Game.Foundation;

/// <summary>What a graph holds of one object.</summary>
readonly record struct GraphContent(GraphClass Class, object[] Values)
{
    /// <exception cref="SerializationException">The object is of a type that a graph may not hold.</exception>
    public static GraphContent Of(object value, GraphTypes types)
    {
        if (value is Type type)
        {
            var named = types.ListedClassOf(type);
            return new GraphContent(GraphClass.TypeReference, [named.Name, GraphClass.OrdinaryType, named.Library]);
        }
        if (IsStandardComparer(value))
            return new GraphContent(ClassOf(value, null, types), []);

        var known = types.ListedClassOf(value.GetType());
        return value is ISerializable and (IDictionary or DateTime)
            ? AsToldByItself(value, known)
            : new GraphContent(known, known.ValuesOf(value));
    }

    /// <summary>The class that a slot names: that of its value, or what it is declared as when it is empty.</summary>
    public static GraphClass ClassOf(object value, Type declared, GraphTypes types) => value switch
    {
        null => types.ClassOf(declared),
        Type => GraphClass.TypeReference,
        ISerializable when IsStandardComparer(value) => types.ClassOf(InfoOf(value).ObjectType),
        _ => types.ClassOf(value.GetType()),
    };

    static GraphContent AsToldByItself(object value, GraphClass known)
    {
        var info = InfoOf(value);
        var members = new GraphMember[info.MemberCount];
        var values = new object[info.MemberCount];
        var i = 0;
        foreach (var entry in info)
        {
            members[i] = new GraphMember(entry.Name, entry.ObjectType);
            values[i++] = entry.Value;
        }
        return new GraphContent(known with { Members = members }, values);
    }

    // Every map names how it compares its keys. One that doesn't do it in the usual way could not be read again.
    static bool IsStandardComparer(object value) =>
        value is IEqualityComparer && value.GetType() is { BaseType: { IsConstructedGenericType: true } parent } type
        && parent.GetGenericTypeDefinition() == typeof(EqualityComparer<>) && type.Assembly == typeof(object).Assembly;

#pragma warning disable SYSLIB0050 // Only these objects themselves know what is stored of them.
    static SerializationInfo InfoOf(object value)
    {
        var info = new SerializationInfo(value.GetType(), new FormatterConverter());
        ((ISerializable)value).GetObjectData(info, default);
        return info;
    }
#pragma warning restore SYSLIB0050
}
