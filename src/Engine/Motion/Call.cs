using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>An action that waits for its moment, with what it is about.</summary>
abstract class Call
{
    [return: NotNullIfNotNull(nameof(action))]
    public static Call? Of(Action? action) => action is null ? null : Of(action, static action => action());

    public static Call Of<T>(T about, Action<T> action) => new Call<T>(about, action);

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
}

sealed class Call<T>(T about, Action<T> action) : Call
{
    protected override void Invoke() => action(about);
}
