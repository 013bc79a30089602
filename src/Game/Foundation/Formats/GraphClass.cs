using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Game.Foundation;

/// <summary>One stored member. No field stands behind a delegate, which is never stored, or behind what objects tell of themselves.</summary>
readonly record struct GraphMember(string Name, Type Type, FieldInfo Field = null);

/// <summary>How the objects of one type are stored: the name of their class, its library, and its members.</summary>
/// <param name="Name">Namespace, dot and name; a nested type hangs on its outer type with a plus sign.</param>
sealed record GraphClass(string Name, string Library, GraphMember[] Members)
{
    /// <summary>The library whose types need no library record.</summary>
    public const string CoreLibrary = "mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";

    /// <summary>How a graph refers to a type itself.</summary>
    public static readonly GraphClass TypeReference = new(
        "System.UnitySerializationHolder", CoreLibrary,
        [new("Data", typeof(string)), new("UnityType", typeof(int)), new("AssemblyName", typeof(string))]);

    /// <summary>Marks, in such a reference, a type that is complete with its name.</summary>
    public const int OrdinaryType = 4;

    const BindingFlags NonPublic = BindingFlags.Instance | BindingFlags.NonPublic;

    /// <summary>Whether a graph that names the type can be read again.</summary>
    public bool IsListed { get; init; }

    public static GraphClass Of(Type type) => new(string.Intern(NameOf(type)), string.Intern(LibraryOf(type)), [.. MembersOf(type)]);

    public object[] ValuesOf(object owner) => Array.ConvertAll(Members, member => member.Field?.GetValue(owner));

    public bool HasMembersOf(GraphClass other) => ReferenceEquals(this, other) || Members.AsSpan().SequenceEqual(other.Members);

    static string LibraryOf(Type type)
    {
        while (type.HasElementType)
            type = type.GetElementType();
        if (type.GetCustomAttribute<TypeForwardedFromAttribute>(inherit: false) is { } origin)
            return origin.AssemblyFullName;
        return type.Assembly == typeof(object).Assembly ? CoreLibrary : type.Assembly.FullName;
    }

    static string NameOf(Type type)
    {
        if (type.IsArray)
            return $"{NameOf(type.GetElementType())}[{new string(',', type.GetArrayRank() - 1)}]";
        if (!type.IsConstructedGenericType)
            return type.FullName;
        var arguments = type.GenericTypeArguments.Select(argument => $"[{NameOf(argument)}, {LibraryOf(argument)}]");
        return $"{type.GetGenericTypeDefinition().FullName}[{string.Join(',', arguments)}]";
    }

    // First what the type itself can see, then what its bases hold, under their names: protected fields stand there twice.
    static IEnumerable<GraphMember> MembersOf(Type type)
    {
        foreach (var field in StoredFields(type, NonPublic | BindingFlags.Public))
            yield return MemberOf(field, field.Name);

        var bases = BasesOf(type).ToArray();
        var shortNamesDiffer = bases.DistinctBy(parent => parent.Name).Count() == bases.Length;
        foreach (var parent in bases)
            foreach (var field in StoredFields(parent, NonPublic))
                yield return MemberOf(field, $"{(shortNamesDiffer ? parent.Name : parent.FullName)}+{field.Name}");
    }

    static GraphMember MemberOf(FieldInfo field, string name) =>
        new(name, field.FieldType, typeof(Delegate).IsAssignableFrom(field.FieldType) ? null : field);

    static IEnumerable<Type> BasesOf(Type type)
    {
        for (var parent = type.BaseType; parent is not null && parent != typeof(object); parent = parent.BaseType)
            yield return parent;
    }

    static IEnumerable<FieldInfo> StoredFields(Type type, BindingFlags flags) =>
        type.GetFields(flags).Where(field => !field.IsDefined(typeof(NonSerializedAttribute)));
}
