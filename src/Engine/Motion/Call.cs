using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>An action that waits for its moment. What it throws is logged, and the tweens go on.</summary>
sealed class Call(Action action)
{
    [return: NotNullIfNotNull(nameof(action))]
    public static Call? Of(Action? action) => action is null ? null : new Call(action);

    public void Run() => Guard.Run(action, static action => action());
}
