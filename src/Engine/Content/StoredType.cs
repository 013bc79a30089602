using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Engine;

/// <summary>
/// Which fields belong to objects of a type: the public ones and those marked <see cref="StoredAttribute"/>, unless
/// <see cref="NotStoredAttribute"/>. Cloning, freezing and thawing all go by this.
/// </summary>
public sealed class StoredType
{
    // Compiled code is quicker by far, but takes a millisecond to be made: rare types never earn that back.
    const int FewUses = 500;

    static readonly ConcurrentDictionary<Type, StoredType> known = [];
    static readonly ConcurrentDictionary<Type, bool> plain = [];

    readonly Lazy<Action<object, object, Cloner>> copy;
    readonly Lazy<Action<object, Thawer>> read;
    readonly Lazy<Func<object>> create;
    int copies;
    int reads;

    StoredType(Type type)
    {
        Type = type;
        Fields = [.. FieldsOf(type)];
        copy = new(BuildCopy);
        read = new(BuildRead);
        create = new(BuildCreate);
    }

    public Type Type { get; }

    /// <summary>Base classes first, each in declared order.</summary>
    public IReadOnlyList<FieldInfo> Fields { get; }

    public static StoredType Of(Type type) => known.GetOrAdd(type, static type => new StoredType(type));

    /// <summary>The field's name, or that of the automatic property that keeps its value there.</summary>
    public static string NameOf(FieldInfo field) => field.Name is ['<', .. var rest] ? rest[..rest.IndexOf('>')] : field.Name;

    /// <summary>For List&lt;&gt; and a list of numbers with a name of its own: List&lt;int&gt;. Null when the type is no such thing.</summary>
    public static Type? GenericBaseOf(Type type, Type definition)
    {
        for (var at = type; at is not null; at = at.BaseType)
            if (at.IsConstructedGenericType && at.GetGenericTypeDefinition() == definition)
                return at;
        return null;
    }

    public object Create() => create.Value();

    /// <summary>Fills the target's stored fields from the source's.</summary>
    internal void Copy(object source, object target, Cloner cloner)
    {
        if (copies > FewUses)
        {
            copy.Value(source, target, cloner);
            return;
        }
        copies++;
        foreach (var field in Fields)
            field.SetValue(target, cloner.CopyValue(field.GetValue(source)));
    }

    /// <summary>Fills the stored fields, in their order, from frozen content.</summary>
    internal void Read(object target, Thawer from)
    {
        if (reads > FewUses)
        {
            read.Value(target, from);
            return;
        }
        reads++;
        from.Read(target, Fields);
    }

    /// <summary>Values that can be shared between copies as they are: they hold no reference to anything that changes.</summary>
    internal static bool IsPlain(Type type) => plain.GetOrAdd(type, static type =>
        type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(decimal) || type == typeof(Type)
        || type.IsValueType && HoldsOnlyPlain(type));

    static bool HoldsOnlyPlain(Type type)
    {
        var fields = type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
        return Array.TrueForAll(fields, field => field.FieldType == type || IsPlain(field.FieldType));
    }

    static IEnumerable<FieldInfo> FieldsOf(Type type)
    {
        if (type.BaseType is { } parent && parent != typeof(object) && parent != typeof(ValueType))
            foreach (var field in FieldsOf(parent))
                yield return field;
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            if (IsStored(field))
                yield return field;
    }

    static bool IsStored(FieldInfo field)
    {
        if (typeof(Delegate).IsAssignableFrom(field.FieldType))
            return false;
        if (field.IsPublic)
            return !field.IsDefined(typeof(NotStoredAttribute));
        return field.IsDefined(typeof(StoredAttribute)) || PropertyOf(field)?.IsDefined(typeof(StoredAttribute)) == true;
    }

    /// <summary>The automatic property that keeps its value in the field.</summary>
    static PropertyInfo? PropertyOf(FieldInfo field) => field.Name[0] != '<' ? null
        : field.DeclaringType!.GetProperty(NameOf(field), BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly);

    Func<object> BuildCreate()
    {
        if (Type.IsValueType)
            return () => Activator.CreateInstance(Type)!;
        var constructor = Type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes)
            ?? throw new InvalidOperationException($"{Type} needs a constructor without arguments to be copied or read from content");
        var invoker = ConstructorInvoker.Create(constructor);
        return invoker.Invoke;
    }

    Action<object, Thawer> BuildRead()
    {
        var target = Expression.Parameter(typeof(object));
        var from = Expression.Parameter(typeof(Thawer));
        var to = Type.IsValueType ? Expression.Unbox(target, Type) : Expression.Convert(target, Type);
        var steps = new List<Expression> { Expression.Empty() };
        for (var i = 0; i < Fields.Count; i++)
        {
            var field = Fields[i];
            var format = Expression.Constant(ValueFormat.Of(field.FieldType), typeof(ValueFormat<>).MakeGenericType(field.FieldType));
            steps.Add(Expression.Assign(Expression.Field(from, nameof(Thawer.FieldIndex)), Expression.Constant(i)));
            steps.Add(Assign(target, to, field, Expression.Call(format, "Read", null, from)));
        }
        return Expression.Lambda<Action<object, Thawer>>(Expression.Block(steps), target, from).Compile();
    }

    // An init-only field can't be written by compiled code: it takes the slow way.
    static Expression Assign(Expression boxed, Expression owner, FieldInfo field, Expression value) => field.IsInitOnly
        ? Expression.Call(Expression.Constant(field), nameof(FieldInfo.SetValue), null, boxed, Expression.Convert(value, typeof(object)))
        : Expression.Assign(Expression.Field(owner, field), value);

    Action<object, object, Cloner> BuildCopy()
    {
        var source = Expression.Parameter(typeof(object));
        var target = Expression.Parameter(typeof(object));
        var cloner = Expression.Parameter(typeof(Cloner));
        var from = Type.IsValueType ? Expression.Unbox(source, Type) : Expression.Convert(source, Type);
        var to = Type.IsValueType ? Expression.Unbox(target, Type) : Expression.Convert(target, Type);
        var steps = new List<Expression> { Expression.Empty() };
        foreach (var field in Fields)
        {
            Expression value = Expression.Field(from, field);
            if (!IsPlain(field.FieldType))
            {
                var copied = Expression.Call(cloner, nameof(Cloner.CopyValue), null, Expression.Convert(value, typeof(object)));
                value = Expression.Convert(copied, field.FieldType);
            }
            steps.Add(Assign(target, to, field, value));
        }
        return Expression.Lambda<Action<object, object, Cloner>>(Expression.Block(steps), source, target, cloner).Compile();
    }
}
