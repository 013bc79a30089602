using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>
/// Marks an assembly whose types may be made from content: its components, records and other engine objects,
/// and the plain classes that are marked <see cref="StoredAttribute"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class HoldsContentTypesAttribute : Attribute;

/// <summary>The closed list of types that content may name. Nothing else is ever made from data.</summary>
public static class StoredTypes
{
    const int LongestName = 600;

    static readonly ConcurrentDictionary<string, Type> byName = new(new Dictionary<string, Type>
    {
        ["bool"] = typeof(bool), ["byte"] = typeof(byte), ["short"] = typeof(short), ["int"] = typeof(int), ["long"] = typeof(long),
        ["float"] = typeof(float), ["double"] = typeof(double), ["char"] = typeof(char), ["string"] = typeof(string), ["object"] = typeof(object),
        ["list"] = typeof(List<>), ["map"] = typeof(Dictionary<,>), ["set"] = typeof(HashSet<>), ["optional"] = typeof(Nullable<>),
        ["vector2"] = typeof(System.Numerics.Vector2), ["vector3"] = typeof(System.Numerics.Vector3), ["vector4"] = typeof(System.Numerics.Vector4),
        ["rotation"] = typeof(System.Numerics.Quaternion), ["date"] = typeof(DateTime), ["time"] = typeof(TimeSpan), ["guid"] = typeof(Guid),
    });

    static readonly ConcurrentDictionary<Type, string> names = new(byName.ToDictionary(entry => entry.Value, entry => entry.Key));
    static readonly HashSet<Assembly> read = [];
    static volatile Assembly[] libraries = [];
    static readonly Lock reading = new();
    static readonly string engine = typeof(StoredTypes).Assembly.GetName().Name!;

    public static string NameOf(Type type) => names.GetOrAdd(type, static type =>
    {
        if (type.IsArray)
            return NameOf(type.GetElementType()!) + "[]";
        if (type.IsConstructedGenericType)
            return $"{NameOf(type.GetGenericTypeDefinition())}<{string.Join(',', type.GetGenericArguments().Select(NameOf))}>";
        return IsAllowed(type) ? type.FullName!
            : throw new ContentException($"{type} is not marked [Stored], so content can't hold it where its class has to be named");
    });

    /// <summary>A name for any type: one that content may make, or a mere label, by which a declared field recognises its own type.</summary>
    internal static string LabelOf(Type type)
    {
        try
        {
            return NameOf(type);
        }
        catch (ContentException)
        {
            return "~" + type;
        }
    }

    /// <exception cref="ContentException">There is no such type on the list.</exception>
    public static Type Find(string name)
    {
        try
        {
            return name.Length <= LongestName ? FindAnywhere(name) : throw new ContentException("content names a type by an endless name");
        }
        catch (Exception exception) when (exception is ArgumentException or TypeLoadException or InvalidOperationException or IOException)
        {
            throw new ContentException($"content names the type {name}, which can't be: {exception.Message}", exception);
        }
    }

    static Type FindAnywhere(string name)
    {
        if (TryFind(name) is { } type)
            return type;
        lock (reading)
            foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
                Read(assembly);
        return TryFind(name) ?? throw new ContentException($"content names the type {name}, which is not among those that it may hold");
    }

    // The program's own libraries are loaded when their first code runs, which may be later than their first content.
    static void Read(Assembly assembly)
    {
        if (assembly.IsDynamic || !read.Add(assembly))
            return;
        if (assembly.IsDefined(typeof(HoldsContentTypesAttribute)))
            libraries = [.. libraries, assembly];
        var used = assembly.GetReferencedAssemblies();
        // What doesn't know the engine leads to no content types, but to all of .NET, where that lies beside the program.
        if (!Array.Exists(used, library => library.Name == engine))
            return;
        foreach (var library in used)
            if (File.Exists(Path.Combine(AppContext.BaseDirectory, library.Name + ".dll")))
                Read(Assembly.Load(library));
    }

    static Type? TryFind(string name)
    {
        if (byName.TryGetValue(name, out var type))
            return type;
        if (name.EndsWith("[]"))
            return Find(name[..^2]).MakeArrayType();
        var open = name.IndexOf('<');
        if (open < 0 || !name.EndsWith('>'))
            return FindPlain(name);
        var arguments = Split(name[(open + 1)..^1]).Select(Find).ToArray();
        var definition = Find(name[..open]);
        return definition.GetGenericArguments().Length == arguments.Length ? definition.MakeGenericType(arguments) : null;
    }

    static Type? FindPlain(string name)
    {
        // Signs that would let a name reach beyond the library.
        if (name.AsSpan().ContainsAny("[],*&"))
            return null;
        foreach (var library in libraries)
            if (library.GetType(name) is { } type && IsAllowed(type))
                return byName[name] = type;
        return null;
    }

    static IEnumerable<string> Split(string arguments)
    {
        var (depth, start) = (0, 0);
        for (var i = 0; i < arguments.Length; i++)
        {
            depth += arguments[i] switch { '<' => 1, '>' => -1, _ => 0 };
            if (arguments[i] != ',' || depth != 0)
                continue;
            yield return arguments[start..i];
            start = i + 1;
        }
        yield return arguments[start..];
    }

    static bool IsAllowed(Type type) =>
        !type.IsInterface && (typeof(EngineObject).IsAssignableFrom(type) || type.IsEnum || type.IsDefined(typeof(StoredAttribute), inherit: true))
        && type.Assembly.IsDefined(typeof(HoldsContentTypesAttribute));
}
