using System.Collections;

namespace Engine;

/// <summary>
/// Work spread over frames, written as an iterator. What it yields says when it goes on: null in the next frame,
/// a <see cref="Wait"/>, a tween, another <see cref="Routine"/>, a task or an inner iterator once that is over.
/// </summary>
public sealed class Routine : Wait
{
    readonly Stack<IEnumerator> steps = new(2);
    object? awaited;
    internal int LastFrame;

    internal Routine(Component host, IEnumerator steps)
    {
        Host = host;
        this.steps.Push(steps);
    }

    internal Component Host { get; }

    /// <summary>When the current wait began, in game time and in real time.</summary>
    internal double WaitingSince { get; private set; }
    internal double WaitingSinceReal { get; private set; }

    /// <summary>False once the routine has run to its end or was stopped.</summary>
    public bool IsRunning { get; private set; } = true;

    /// <summary>The error that ended it before its time, if one did. Whoever waits for the routine goes on then, too, and asks here.</summary>
    public Exception? Failure { get; private set; }

    internal bool IsAtEndOfFrame => ReferenceEquals(awaited, EndOfFrame);

    /// <summary>Ends the routine: it makes no further step. Harmless on one that has ended.</summary>
    public void Stop() => IsRunning = false;

    protected internal override bool IsOver(Routine waiting) => !IsRunning;

    internal void Fail(Exception failure)
    {
        Failure = failure;
        Stop();
    }

    internal void Step(World world)
    {
        LastFrame = world.Time.Frame;
        if (!IsWaitOver())
            return;
        awaited = null;
        while (IsRunning && steps.TryPeek(out var current))
        {
            if (!current.MoveNext())
            {
                steps.Pop();
                continue;
            }
            if (!IsRunning)
                return;
            if (current.Current is IEnumerator inner)
            {
                steps.Push(inner);
                continue;
            }
            awaited = current.Current;
            WaitingSince = world.Time.Now;
            WaitingSinceReal = world.Time.RealNow;
            // What is over already costs no frame; a plain null always does.
            if (awaited is null || !IsWaitOver())
                return;
        }
        IsRunning = false;
    }

    bool IsWaitOver() => awaited switch
    {
        Wait wait => wait.IsOver(this),
        ITween { Running: { IsActive: true, IsComplete: false } } => false,
        Task task => task.IsCompleted,
        _ => true,
    };
}

/// <summary>Something that a routine can yield to wait for. One object may serve many waits.</summary>
public abstract class Wait
{
    protected internal abstract bool IsOver(Routine waiting);

    /// <summary>Game time.</summary>
    public static Wait Seconds(float seconds) => new SecondsWait(seconds);
    /// <summary>Real time, whatever the time scale.</summary>
    public static Wait RealSeconds(float seconds) => new RealSecondsWait(seconds);
    public static Wait Until(Func<bool> condition) => new ConditionWait(condition);
    public static Wait While(Func<bool> condition) => new ConditionWait(() => !condition());

    /// <summary>Goes on after layouts are rebuilt and before destroyed objects go, in the same frame.</summary>
    public static Wait EndOfFrame { get; } = new EndOfFrameWait();

    sealed class SecondsWait(float seconds) : Wait
    {
        protected internal override bool IsOver(Routine waiting) =>
            waiting.Host.World.Time.Now - waiting.WaitingSince >= seconds - 1e-6;
    }

    sealed class RealSecondsWait(float seconds) : Wait
    {
        protected internal override bool IsOver(Routine waiting) =>
            waiting.Host.World.Time.RealNow - waiting.WaitingSinceReal >= seconds - 1e-6;
    }

    sealed class ConditionWait(Func<bool> condition) : Wait
    {
        protected internal override bool IsOver(Routine waiting) => condition();
    }

    sealed class EndOfFrameWait : Wait
    {
        protected internal override bool IsOver(Routine waiting) => waiting.Host.World.Routines.AtEndOfFrame;
    }
}

/// <summary>All running routines of a world, in the order in which they were started.</summary>
public sealed class Routines
{
    readonly World world;
    readonly List<Routine> running = [];

    internal Routines(World world) => this.world = world;

    internal bool AtEndOfFrame { get; private set; }

    public int Count => running.Count;

    internal Routine Start(Component host, IEnumerator steps)
    {
        var routine = new Routine(host, steps);
        if (host.IsDestroyed || !host.SceneObject.ActiveInScene)
        {
            EngineLog.Warning($"{host}: a routine can't run on an object that is not active");
            routine.Stop();
            return routine;
        }
        running.Add(routine);
        Step(routine);
        return routine;
    }

    internal void StopAll(Component host)
    {
        foreach (var routine in running)
            if (ReferenceEquals(routine.Host, host))
                routine.Stop();
    }

    internal void StopAll(SceneObject host)
    {
        foreach (var routine in running)
            if (ReferenceEquals(routine.Host.SceneObject, host))
                routine.Stop();
    }

    internal void Advance()
    {
        // Those started while this runs have made their step of this frame already.
        var count = running.Count;
        for (var i = 0; i < count; i++)
            if (running[i] is { IsRunning: true } routine && routine.LastFrame != world.Time.Frame)
                Step(routine);
        running.RemoveAll(static routine => !routine.IsRunning);
    }

    internal void EndFrame()
    {
        AtEndOfFrame = true;
        var count = running.Count;
        for (var i = 0; i < count; i++)
            if (running[i] is { IsRunning: true, IsAtEndOfFrame: true } routine)
                Step(routine);
        AtEndOfFrame = false;
    }

    void Step(Routine routine)
    {
        if (routine.Host.IsDestroyed || routine.Host.SceneObject.IsEnding)
        {
            routine.Stop();
            return;
        }
        try
        {
            routine.Step(world);
        }
        catch (Exception exception)
        {
            routine.Fail(exception);
            EngineLog.Exception(exception, $"routine on {routine.Host}");
        }
    }
}
