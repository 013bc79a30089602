using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>An action that waits for its moment, with what it is about.</summary>
abstract class Call
{
    [return: NotNullIfNotNull(nameof(action))]
    public static Call? Of(Action? action) => action is null ? null : Of(action, static action => action());

    public static Call Of<T>(T about, Action<T> action)
    {
        var call = Spare<Call<T>>.Take();
        (call.About, call.Action) = (about, action);
        return call;
    }

    public void Run()
    {
        try
        {
            Invoke();
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception, "tween");
        }
    }

    protected abstract void Invoke();

    /// <summary>Lets go of all that it held, for its next use.</summary>
    public abstract void Leave();
}

sealed class Call<T> : Call
{
    internal T About = default!;
    internal Action<T> Action = null!;

    protected override void Invoke() => Action(About);

    public override void Leave()
    {
        (About, Action) = (default!, null!);
        Spare<Call<T>>.Give(this);
    }
}
