namespace Engine;

/// <summary>Objects that have served and wait to serve again, so that a busy frame makes none.</summary>
/// <remarks>They hold nothing of a world, and each thread has its own: worlds don't meet in them.</remarks>
public static class Spare<T> where T : class, new()
{
    [ThreadStatic] static Stack<T>? idle;

    public static T Take() => idle is not null && idle.TryPop(out var item) ? item : new T();

    /// <summary>Nobody else may know the object any more.</summary>
    public static void Give(T item) => (idle ??= []).Push(item);
}
