using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Reflection.Metadata;
using System.Runtime.Serialization;
using Engine;

namespace Game.Foundation;

/// <summary>
/// The closed list of types that a stored object graph may name: what the assemblies mark <see cref="SerializableAttribute"/>,
/// their enumerations and interfaces, and the few platform types below, also as arguments and elements of each other.
/// </summary>
/// <remarks>Nothing is ever looked up among the types that happen to be loaded: graphs come from servers, too.</remarks>
public sealed class GraphTypes
{
    static readonly Type[] platformTypes =
    [
        typeof(bool), typeof(byte), typeof(sbyte), typeof(char), typeof(short), typeof(ushort), typeof(int), typeof(uint),
        typeof(long), typeof(ulong), typeof(float), typeof(double), typeof(decimal), typeof(DateTime), typeof(TimeSpan),
        typeof(string), typeof(object), typeof(Type),
        typeof(Nullable<>), typeof(KeyValuePair<,>), typeof(List<>), typeof(Dictionary<,>),
    ];

    readonly Dictionary<string, Type> named = platformTypes.ToDictionary(type => type.FullName);
    readonly ConcurrentDictionary<Type, GraphClass> classes = [];
    readonly ConcurrentDictionary<Type, GraphFactory> factories = [];

    public GraphTypes(params Assembly[] assemblies)
    {
        foreach (var type in assemblies.SelectMany(assembly => assembly.GetTypes()).Where(IsMarked))
            named.TryAdd(type.FullName, type);
    }

    /// <summary>The types of the game itself.</summary>
    public static GraphTypes Game { get; } = new(typeof(GraphTypes).Assembly)
    {
        FormerNames = { ["Plagins.OvellAnalyticsParameter"] = "Plugins.OvellAnalyticsParameter" },
    };

    /// <summary>The full names under which older graphs know types, with the present ones.</summary>
    public Dictionary<string, string> FormerNames { get; } = [];

    /// <summary>The type that a graph names; the libraries that it gives don't matter.</summary>
    /// <exception cref="SerializationException">The type isn't on the list.</exception>
    internal Type Find(TypeName name)
    {
        if (name.IsSZArray)
            return Find(name.GetElementType()).MakeArrayType();
        if (name.IsArray)
            return Find(name.GetElementType()).MakeArrayType(name.GetArrayRank());
        if (name.IsConstructedGenericType)
            return Find(name.GetGenericTypeDefinition()).MakeGenericType([.. name.GetGenericArguments().Select(Find)]);
        return name.IsSimple && LookUp(name.FullName) is { } type
            ? type
            : throw new SerializationException($"{name.FullName} is no type that can be stored.");
    }

    /// <inheritdoc cref="Find(TypeName)"/>
    internal Type Find(string name) =>
        TypeName.TryParse(name, out var parsed) ? Find(parsed) : throw new SerializationException($"\"{name}\" names no type.");

    /// <summary>How objects of a type are stored.</summary>
    internal GraphClass ClassOf(Type type) =>
        classes.GetOrAdd(type, static (type, types) => GraphClass.Of(type) with { IsListed = types.IsListed(type) }, this);

    /// <exception cref="SerializationException">A graph that names the type could not be read again.</exception>
    internal GraphClass ListedClassOf(Type type) =>
        ClassOf(type) is { IsListed: true } known
            ? known
            : throw new SerializationException($"{type} can't be stored: it isn't marked [Serializable], or a part of it isn't.");

    /// <summary>Who makes objects of a type.</summary>
    internal GraphFactory FactoryOf(Type type) =>
        factories.GetOrAdd(type, static (type, types) => new GraphFactory(type, types.ClassOf(type)), this);

    bool IsListed(Type type)
    {
        if (type.IsArray)
            return IsListed(type.GetElementType());
        if (type.IsConstructedGenericType)
            return IsListed(type.GetGenericTypeDefinition()) && type.GenericTypeArguments.All(IsListed);
        return LookUp(type.FullName) == type;
    }

    Type LookUp(string name)
    {
        if (FormerNames.TryGetValue(name, out var presentName))
        {
            EngineLog.Info($"BinaryDeserialize fix: Fix Type name from [{name}] to [{presentName}]");
            name = presentName;
        }
        return named.GetValueOrDefault(name);
    }

    static bool IsMarked(Type type) => type.IsEnum || type.IsInterface || type.IsDefined(typeof(SerializableAttribute), inherit: false);
}
