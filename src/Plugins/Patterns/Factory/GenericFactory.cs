/*
 * Finds handler types by reflection and creates one to match the runtime type of the given
 * arguments. The first Create whose arguments are a TArgs scans the loaded assemblies into a
 * table, which later calls with the same T and TArgs share. The async forms do their work at once
 * and call back before they return.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace OvellPlugins.Patterns.Factory;

/// <summary>
/// Makes the handler of a description: the first concrete <typeparamref name="T"/> whose base class is generic over exactly
/// the description's type. The handler's constructor takes the description.
/// </summary>
public abstract class GenericFactory<T, TArgs> : IFactory<T> where T : class
{
    static readonly Lazy<Dictionary<Type, Type>> makers = new(FindMakers);

    public T Create() => null;

    /// <summary>
    /// The lookup is by exact type, so arguments of a class derived from a described one find no
    /// handler and give null.
    /// </summary>
    public T Create(IFactoryArgs args) =>
        args is TArgs && makers.Value.TryGetValue(args.GetType(), out var type) ? (T)Activator.CreateInstance(type, args) : null;

    public void CreateAsync(Action<T, bool> onCreate) => onCreate?.Invoke(null, false);

    public void CreateAsync(IFactoryArgs args, Action<T, bool> onCreate)
    {
        var made = Create(args);
        onCreate?.Invoke(made, made is not null);
    }

    public void ReleaseInstance(object instance)
    {
        if (instance is T and IDisposable ended)
            ended.Dispose();
    }

    static Dictionary<Type, Type> FindMakers()
    {
        var found = new Dictionary<Type, Type>();
        // For a class A : Handler<B> the entry is B to A. Assemblies loaded after this scan stay
        // unknown to the factory.
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies().Where(Knows))
            foreach (var type in assembly.GetTypes())
                if (!type.IsAbstract && typeof(T).IsAssignableFrom(type) && type.BaseType?.GetGenericArguments() is [var described, ..])
                    found.TryAdd(described, type);
        return found;
    }

    static bool Knows(Assembly assembly) =>
        assembly == typeof(T).Assembly || assembly.GetReferencedAssemblies().Any(name => name.Name == typeof(T).Assembly.GetName().Name);
}
