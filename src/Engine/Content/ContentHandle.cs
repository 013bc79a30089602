using System.Runtime.CompilerServices;

namespace Engine;

public enum ContentStatus { None, Succeeded, Failed }

/// <summary>
/// Content on its way. Its slow part runs beside the frames, its end always on the world's thread: in a frame, or inside
/// <see cref="WaitNow"/>, which holds the caller until the content is there. It stays readable until it is released.
/// </summary>
public class ContentHandle : Wait
{
    readonly Task work;
    readonly Func<object?> finish;
    readonly Func<float> progress;
    Action<ContentHandle>? waiting;

    internal ContentHandle(string name, Task work, Func<object?> finish, Func<float>? progress = null)
    {
        Name = name;
        this.work = work;
        this.finish = finish;
        this.progress = progress ?? (() => 0);
    }

    public string Name { get; }

    /// <summary>False once the handle was released.</summary>
    public bool IsValid { get; private set; } = true;
    public bool IsDone => Status != ContentStatus.None;
    public ContentStatus Status { get; private set; }
    public float Progress => IsDone ? 1 : progress();
    public object? Result { get; private set; }
    public Exception? Error { get; private set; }

    /// <summary>Calls back once at the end; at once when the content is there already.</summary>
    public void WhenDone(Action<ContentHandle> then)
    {
        if (IsDone)
            then(this);
        else
            waiting += then;
    }

    /// <summary>Ends the load here and now, without a frame.</summary>
    public object? WaitNow()
    {
        if (!IsDone)
        {
            Task.WaitAny(work);
            TryFinish();
        }
        return Result;
    }

    public TaskAwaiter<object?> GetAwaiter()
    {
        var source = new TaskCompletionSource<object?>();
        WhenDone(handle => source.SetResult(handle.Result));
        return source.Task.GetAwaiter();
    }

    protected internal override bool IsOver(Routine waiting) => IsDone;

    internal bool TryFinish()
    {
        if (IsDone)
            return true;
        if (!work.IsCompleted)
            return false;
        try
        {
            work.GetAwaiter().GetResult();
            Result = finish();
            Status = ContentStatus.Succeeded;
        }
        catch (Exception exception)
        {
            Error = exception;
            Status = ContentStatus.Failed;
            EngineLog.Error($"{Name} could not be loaded: {exception.Message}");
        }
        var told = waiting;
        waiting = null;
        foreach (var then in Delegate.EnumerateInvocationList(told))
            Guard.Run(then, this, then);
        return true;
    }

    /// <summary>Lets go of the content. What was made from it stays.</summary>
    public void Release()
    {
        IsValid = false;
        (Result as Sprite)?.Texture.Unload();
        Result = null;
    }
}
