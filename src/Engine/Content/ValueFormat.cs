using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>How values of one type stand in frozen content.</summary>
public abstract class ValueFormat
{
    static readonly ConcurrentDictionary<Type, ValueFormat> known = [];

    internal abstract void WriteBoxed(Freezer to, object? value);
    internal abstract object? ReadBoxed(Thawer from);

    public static ValueFormat Of(Type type) => known.GetOrAdd(type, static type =>
    {
        if (type == typeof(string))
            return new TextFormat();
        if (type == typeof(Type))
            return new TypeFormat();
        if (type.IsArray && type.GetArrayRank() == 1)
            return Make(typeof(ArrayFormat<>), type.GetElementType()!);
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return Make(typeof(OptionalFormat<>), inner);
        if (type.IsConstructedGenericType && type.GetGenericArguments() is var arguments)
        {
            var definition = type.GetGenericTypeDefinition();
            if (definition == typeof(List<>))
                return Make(typeof(ListFormat<>), arguments);
            if (definition == typeof(HashSet<>))
                return Make(typeof(SetFormat<>), arguments);
        }
        if (StoredType.GenericBaseOf(type, typeof(Dictionary<,>)) is { } map)
            return Make(typeof(MapFormat<,,>), [type, .. map.GetGenericArguments()]);
        if (!type.IsValueType)
            return Make(typeof(ObjectFormat<>), type);
        return Make(StoredType.IsPlain(type) && !HoldsText(type) ? typeof(RawFormat<>) : typeof(StructFormat<>), type);
    });

    static bool HoldsText(Type type) => (bool)typeof(RuntimeHelpers)
        .GetMethod(nameof(RuntimeHelpers.IsReferenceOrContainsReferences))!.MakeGenericMethod(type).Invoke(null, null)!;

    static ValueFormat Make(Type format, params Type[] arguments) =>
        (ValueFormat)Activator.CreateInstance(format.MakeGenericType(arguments))!;
}

public abstract class ValueFormat<T> : ValueFormat
{
    public abstract void Write(Freezer to, T value);
    public abstract T Read(Thawer from);

    internal sealed override void WriteBoxed(Freezer to, object? value) => Write(to, (T)value!);
    internal sealed override object? ReadBoxed(Thawer from) => Read(from);

    protected static ValueFormat<TOther> For<TOther>() => (ValueFormat<TOther>)Of(typeof(TOther));
}

/// <summary>Numbers, vectors, enumerations: the bytes as they lie in memory.</summary>
sealed class RawFormat<T> : ValueFormat<T>
{
    public override void Write(Freezer to, T value) => to.Out.Raw(value);
    public override T Read(Thawer from) => from.In.Raw<T>();
}

// A text may be missing: 0 stands for that, else its length is one more.
sealed class TextFormat : ValueFormat<string?>
{
    public override void Write(Freezer to, string? value)
    {
        to.Out.Count(value is null ? 0 : 1);
        if (value is not null)
            to.Out.Text(value);
    }

    public override string? Read(Thawer from) => from.In.Count() == 0 ? null : from.In.Text();
}

sealed class TypeFormat : ValueFormat<Type?>
{
    public override void Write(Freezer to, Type? value) => to.Out.Text(value is null ? "" : StoredTypes.NameOf(value));
    public override Type? Read(Thawer from) => from.In.Text() is { Length: > 0 } name ? StoredTypes.Find(name) : null;
}

sealed class OptionalFormat<T> : ValueFormat<T?> where T : struct
{
    readonly ValueFormat<T> inner = For<T>();

    public override void Write(Freezer to, T? value)
    {
        to.Out.Raw(value.HasValue);
        if (value is { } there)
            inner.Write(to, there);
    }

    public override T? Read(Thawer from) => from.In.Raw<byte>() != 0 ? inner.Read(from) : null;
}

sealed class ArrayFormat<T> : ValueFormat<T[]?>
{
    readonly Lazy<ValueFormat<T>> item = new(For<T>);

    public override void Write(Freezer to, T[]? value)
    {
        to.Out.Count(value is null ? 0 : value.Length + 1);
        foreach (var each in value ?? [])
            item.Value.Write(to, each);
    }

    public override T[]? Read(Thawer from)
    {
        var count = from.In.ItemsOrMissing();
        if (count < 0)
            return null;
        var array = count == 0 ? [] : new T[count];
        for (var i = 0; i < count; i++)
            array[i] = item.Value.Read(from);
        return array;
    }
}

sealed class ListFormat<T> : ValueFormat<List<T>?>
{
    readonly Lazy<ValueFormat<T>> item = new(For<T>);

    public override void Write(Freezer to, List<T>? value)
    {
        to.Out.Count(value is null ? 0 : value.Count + 1);
        foreach (var each in value ?? [])
            item.Value.Write(to, each);
    }

    public override List<T>? Read(Thawer from)
    {
        var count = from.In.ItemsOrMissing();
        if (count < 0)
            return null;
        var list = new List<T>(count);
        for (var i = 0; i < count; i++)
            list.Add(item.Value.Read(from));
        return list;
    }
}

sealed class SetFormat<T> : ValueFormat<HashSet<T>?>
{
    readonly Lazy<ValueFormat<List<T>?>> items = new(For<List<T>?>);

    public override void Write(Freezer to, HashSet<T>? value) => items.Value.Write(to, value?.ToList());
    public override HashSet<T>? Read(Thawer from) => items.Value.Read(from)?.ToHashSet();
}

sealed class MapFormat<TMap, TKey, TValue> : ValueFormat<TMap?> where TMap : Dictionary<TKey, TValue>, new() where TKey : notnull
{
    readonly Lazy<(ValueFormat<TKey> Key, ValueFormat<TValue> Value)> inner = new(() => (For<TKey>(), For<TValue>()));

    public override void Write(Freezer to, TMap? map)
    {
        to.Out.Count(map is null ? 0 : map.Count + 1);
        foreach (var (key, value) in map ?? [])
        {
            inner.Value.Key.Write(to, key);
            inner.Value.Value.Write(to, value);
        }
    }

    public override TMap? Read(Thawer from)
    {
        var count = from.In.ItemsOrMissing();
        if (count < 0)
            return null;
        var map = new TMap();
        map.EnsureCapacity(count);
        for (var i = 0; i < count; i++)
        {
            var key = inner.Value.Key.Read(from);
            map[key] = inner.Value.Value.Read(from);
        }
        return map;
    }
}

/// <summary>A value record that holds references: its fields one by one.</summary>
sealed class StructFormat<T> : ValueFormat<T> where T : struct
{
    public override void Write(Freezer to, T value) => to.Fields(value);

    public override T Read(Thawer from)
    {
        object value = default(T);
        from.Fields(value, typeof(T));
        return (T)value;
    }
}

/// <summary>A field of class or interface type: an engine object elsewhere, or a plain object with the name of its class.</summary>
sealed class ObjectFormat<T> : ValueFormat<T?> where T : class
{
    public override void Write(Freezer to, T? value) => to.Object(value, typeof(T));

    public override T? Read(Thawer from) => from.Object(typeof(T)) switch
    {
        null => null,
        T value => value,
        var other => throw new ContentException($"{other} stands where a {typeof(T)} belongs"),
    };
}
