using System.Reflection;

namespace Engine;

/// <summary>
/// Something that an object tells. First hear what content bound to it, then what code added, each in its order; who is
/// added or removed meanwhile counts from the next time on. Destroyed objects hear nothing more.
/// </summary>
public abstract class SceneEventBase<TCall> where TCall : Delegate
{
    [Stored] List<Binding> bindings = [];

    TCall[] handlers = [];
    TCall[]? calls;

    public void Add(TCall handler)
    {
        handlers = [.. handlers, handler];
        calls = null;
    }

    /// <summary>Removes the handler that was added last, if it is there.</summary>
    public void Remove(TCall handler)
    {
        if (Array.LastIndexOf(handlers, handler) is not (>= 0 and var index))
            return;
        handlers = [.. handlers[..index], .. handlers[(index + 1)..]];
        calls = null;
    }

    /// <summary>Removes every handler and all that content bound.</summary>
    public void RemoveAll()
    {
        (handlers, bindings) = ([], []);
        calls = null;
    }

    /// <summary>Binds an operation by name: the way for a property's setter.</summary>
    public void Bind(EngineObject target, string operation) => Bind(new Binding { Target = target, Operation = operation, PassesArgument = true });

    /// <summary>Binds an operation that always gets the same argument.</summary>
    public void Bind<TFixed>(Action<TFixed> operation, TFixed argument) => Bind(Binding.To(operation, passesArgument: false, argument));

    public void Bind(Binding binding)
    {
        bindings = [.. bindings, binding];
        calls = null;
    }

    private protected ReadOnlySpan<TCall> Calls
    {
        get
        {
            if (calls is not null)
                return calls;
            var bound = new List<TCall>();
            foreach (var binding in bindings)
                if (Find(binding) is { } method)
                    bound.Add(binding.PassesArgument ? method.CreateDelegate<TCall>(binding.Target) : Ignoring(() => binding.Call(method)));
            return calls = [.. bound, .. handlers];
        }
    }

    private protected abstract MethodInfo? Find(Binding binding);

    /// <summary>A call that takes the event's arguments and leaves them alone.</summary>
    private protected abstract TCall Ignoring(Action call);

    private protected static bool IsGone(TCall call) => call.Target is EngineObject { IsDestroyed: true };
}

[Stored]
public class SceneEvent : SceneEventBase<Action>
{
    public void Raise()
    {
        foreach (var call in Calls)
            if (!IsGone(call))
                Guard.Run(call, static call => call());
    }

    public void Bind(Action operation) => Bind(Binding.To(operation, passesArgument: true));

    private protected override MethodInfo? Find(Binding binding) => binding.Find();
    private protected override Action Ignoring(Action call) => call;
}

[Stored]
public class SceneEvent<T> : SceneEventBase<Action<T>>
{
    public void Raise(T value)
    {
        foreach (var call in Calls)
            if (!IsGone(call))
                Guard.Run(call, (call, value), static told => told.call(told.value));
    }

    public void Bind(Action<T> operation) => Bind(Binding.To(operation, passesArgument: true));

    /// <summary>Binds an operation that takes nothing.</summary>
    public void Bind(Action operation) => Bind(Binding.To(operation, passesArgument: false));

    private protected override MethodInfo? Find(Binding binding) => binding.Find(typeof(T));
    private protected override Action<T> Ignoring(Action call) => _ => call();
}

[Stored]
public class SceneEvent<T1, T2> : SceneEventBase<Action<T1, T2>>
{
    public void Raise(T1 first, T2 second)
    {
        foreach (var call in Calls)
            if (!IsGone(call))
                Guard.Run(call, (call, first, second), static told => told.call(told.first, told.second));
    }

    public void Bind(Action<T1, T2> operation) => Bind(Binding.To(operation, passesArgument: true));

    private protected override MethodInfo? Find(Binding binding) => binding.Find(typeof(T1), typeof(T2));
    private protected override Action<T1, T2> Ignoring(Action call) => (_, _) => call();
}
