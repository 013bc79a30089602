using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>Marks a method or a property's setter that content may call by name. Anything else it names is refused.</summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Property)]
public sealed class OperationAttribute : Attribute;

/// <summary>A call that content makes when an event is raised, as plain data: what to call on which object, and with what.</summary>
[Stored]
public sealed class Binding
{
    static readonly ConcurrentDictionary<(Type, string), MethodInfo[]> operations = [];

    public EngineObject? Target;
    public string Operation = "";

    /// <summary>Hands on what the event says; else the call gets <see cref="Argument"/>, if it takes one.</summary>
    public bool PassesArgument;
    public object? Argument;

    /// <summary>Keeps a method or setter of an engine object by its name.</summary>
    internal static Binding To(Delegate operation, bool passesArgument, object? argument = null)
    {
        if (operation.Target is not EngineObject target || !IsOperation(operation.Method))
            throw new ArgumentException($"{operation.Method.DeclaringType}.{operation.Method.Name} can't be kept in content: it has to be marked [Operation] on an engine object");
        return new() { Target = target, Operation = operation.Method.Name, PassesArgument = passesArgument, Argument = argument };
    }

    /// <summary>The method to call with those arguments of the event; null, and a line in the log, when content may not.</summary>
    internal MethodInfo? Find(params ReadOnlySpan<Type> passed)
    {
        if (Target == null)
            return null;
        foreach (var method in operations.GetOrAdd((Target.GetType(), Operation), static key => OperationsOf(key.Item1, key.Item2)))
            if (Fits(method.GetParameters(), passed))
                return method;
        EngineLog.Error($"{Target}: content may not call \"{Operation}\": there is no such operation for what the event says");
        return null;
    }

    /// <summary>Calls the method with the argument kept here.</summary>
    internal void Call(MethodInfo method)
    {
        if (Target != null)
            method.Invoke(Target, method.GetParameters().Length == 0 ? [] : [Argument]);
    }

    bool Fits(ParameterInfo[] parameters, ReadOnlySpan<Type> passed)
    {
        if (!PassesArgument)
            return parameters switch
            {
                [] => Argument is null,
                [var only] => Argument is null ? !only.ParameterType.IsValueType : only.ParameterType.IsInstanceOfType(Argument),
                _ => false,
            };
        if (parameters.Length != passed.Length)
            return false;
        for (var i = 0; i < parameters.Length; i++)
            if (!parameters[i].ParameterType.IsAssignableFrom(passed[i]))
                return false;
        return true;
    }

    static MethodInfo[] OperationsOf(Type type, string name)
    {
        var methods = type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
        return Array.FindAll(methods, method => (method.Name == name || method.Name == "set_" + name) && IsOperation(method));
    }

    internal static bool IsOperation(MethodInfo method)
    {
        if (method.IsDefined(typeof(OperationAttribute), inherit: true))
            return true;
        if (!method.Name.StartsWith("set_"))
            return false;
        var property = method.DeclaringType!.GetProperty(method.Name[4..], BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
        return property is not null && Attribute.IsDefined(property, typeof(OperationAttribute), inherit: true);
    }
}
