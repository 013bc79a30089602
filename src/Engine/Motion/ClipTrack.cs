using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Engine;

/// <summary>One number that a clip moves.</summary>
public sealed class ClipTrack
{
    /// <summary>Below the object that the clip plays on, "a/b"; empty for that object itself.</summary>
    public string Path = "";

    /// <summary>The component and what it has, "Transform.LocalPosition.X", or an operation of it that takes a number.</summary>
    public string Property = "";

    public Curve Curve = new();

    public ClipTrack() { }

    public ClipTrack(string path, string property, Curve curve)
    {
        Path = path;
        Property = property;
        Curve = curve;
    }

    /// <summary>Names the property in a way that the compiler checks: <c>ClipTrack.Of((Transform t) => t.LocalAngles.Z, curve)</c>.</summary>
    public static ClipTrack Of<T>(Expression<Func<T, float>> property, Curve curve, string path = "") where T : Component
    {
        var names = new List<string>();
        for (var at = property.Body as MemberExpression; at is not null; at = at.Expression as MemberExpression)
            names.Insert(0, at.Member.Name);
        return new ClipTrack(path, $"{typeof(T).Name}.{string.Join('.', names)}", curve);
    }

    internal BoundTrack? Bind(SceneObject target)
    {
        var names = Property.Split('.');
        if ((Path == "" ? target : target.Child(Path)) is not { } owner || names is not [var typeName, .. var members])
            return null;
        foreach (var component in owner.ComponentList)
            for (var type = component.GetType(); type != typeof(EngineObject) && type is not null; type = type.BaseType)
                if (type.Name == typeName && Setter.Of(type, string.Join('.', members)) is { } set)
                    return new BoundTrack(component, set, Curve);
        return null;
    }

    public override string ToString() => $"{Path}:{Property}";

    /// <summary>Turns the name of a property into code that sets it.</summary>
    static class Setter
    {
        static readonly ConcurrentDictionary<(Type, string), Action<Component, float>?> known = [];

        public static Action<Component, float>? Of(Type type, string path) => known.GetOrAdd((type, path), static key => Build(key.Item1, key.Item2));

        static Action<Component, float>? Build(Type type, string path)
        {
            var component = Expression.Parameter(typeof(Component));
            var value = Expression.Parameter(typeof(float));
            var owner = Expression.Convert(component, type);
            if (type.GetMethod(path, [typeof(float)]) is { } method && Binding.IsOperation(method))
                return Expression.Lambda<Action<Component, float>>(Expression.Call(owner, method, value), component, value).Compile();

            var members = path.Split('.');
            if (Member(owner, members[0]) is not { } whole)
                return null;
            if (members.Length == 1)
                return Expression.Lambda<Action<Component, float>>(Expression.Assign(whole, Converted(value, whole.Type)), component, value).Compile();

            // A part of a vector or colour: the whole is read, changed and written back.
            var copy = Expression.Variable(whole.Type);
            if (members.Length > 2 || Member(copy, members[1]) is not { } part)
                return null;
            var steps = Expression.Block([copy],
                Expression.Assign(copy, whole),
                Expression.Assign(part, Converted(value, part.Type)),
                Expression.Assign(whole, copy));
            return Expression.Lambda<Action<Component, float>>(steps, component, value).Compile();
        }

        static MemberExpression? Member(Expression owner, string name)
        {
            const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.FlattenHierarchy;
            if (owner.Type.GetProperty(name, any) is { CanWrite: true } property)
                return Expression.Property(owner, property);
            return owner.Type.GetField(name, any) is { } field ? Expression.Field(owner, field) : null;
        }

        static Expression Converted(Expression value, Type type) =>
            type == typeof(float) ? value
            : type == typeof(bool) ? Expression.GreaterThanOrEqual(value, Expression.Constant(0.5f))
            : Expression.Convert(value, type);
    }
}

/// <summary>A track with the component that it moves on one object.</summary>
sealed class BoundTrack(Component component, Action<Component, float> set, Curve curve)
{
    public void Set(float time)
    {
        if (!component.IsDestroyed)
            set(component, curve.At(time));
    }
}
