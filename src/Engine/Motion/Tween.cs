using System.Numerics;

namespace Engine;

/// <summary>What a tween does when one pass is over and another follows. Kept in content by number.</summary>
public enum LoopKind
{
    /// <summary>Jumps back to the start.</summary>
    Restart,
    /// <summary>Every second pass runs backwards.</summary>
    ThereAndBack,
    /// <summary>Goes on from where it stands.</summary>
    Onward,
}

/// <summary>
/// A change that runs over time, and the handle to it. It starts by itself with the next advance of tweens, unless it
/// was placed in a <see cref="Sequence"/> before. A routine can wait for it.
/// </summary>
public abstract class Tween : Wait
{
    /// <summary>Seconds. Times add up from rounded parts: whatever is this close counts as reached.</summary>
    internal const double Tolerance = 1e-4;

    internal Ease Ease;
    internal float Overshoot = Easing.UsualOvershoot;
    internal Curve? EaseCurve;
    internal int Loops = 1;
    internal LoopKind LoopKind;
    internal double Delay;
    internal bool InRealTime;
    internal EngineObject? Target;
    internal Action? Starting, Stepped, PassedOnce, Completed, Ended;

    internal readonly int MadeInFrame;
    internal Sequence? Parent;
    internal bool HasBegun;

    /// <summary>Seconds since the start, all passes together; below 0 before the first value was set.</summary>
    internal double Position = -1;

    /// <summary>Passes that are over, with all that had to happen in them.</summary>
    internal int Pass;

    /// <summary>A member that was ended on its own: its sequence passes it over.</summary>
    internal bool IsFrozen;

    /// <summary>When the earliest thing that has fallen due here or below was to happen, in own seconds; infinite when nothing waits.</summary>
    internal double DueAt = double.PositiveInfinity;

    bool hasToldEnd;
    double clock;

    private protected Tween()
    {
        var world = World.Current;
        MadeInFrame = world.Time.Frame;
        world.Tweens.Add(this);
    }

    /// <summary>Seconds of one pass.</summary>
    internal abstract double Length { get; }

    int Passes => Length <= 0 ? 1 : Loops < 0 ? int.MaxValue : Loops;
    private protected bool IsPlayedOut => Pass >= Passes;
    internal double Total => Length <= 0 ? 0 : Loops < 0 ? double.PositiveInfinity : Length * Loops;

    /// <summary>Seconds from start to end, all loops included, the delay not; infinite for endless ones.</summary>
    public float Duration => (float)Total;

    /// <summary>False once the tween has ended, in whatever way. A member of a sequence lives as long as the sequence.</summary>
    public bool IsActive { get; private set; } = true;

    /// <summary>Whether the own end was reached, although a sequence around it may still play.</summary>
    public virtual bool IsComplete => HasBegun && Position >= Total;

    public bool IsPaused { get; private set; }
    public bool IsPlaying => IsActive && !IsPaused && !IsComplete;

    /// <summary>Settings are final: the tween plays or belongs to a sequence.</summary>
    internal bool IsLocked => HasBegun || Parent is not null || !IsActive;

    protected internal override bool IsOver(Routine waiting) => !IsActive || IsComplete;

    /// <summary>Stands still until <see cref="Resume"/>. A member of a sequence is moved by that one alone.</summary>
    public void Pause() => IsPaused = true;
    public void Resume() => IsPaused = false;

    /// <summary>Back to the start values, delay included, and paused there. A member of a sequence is moved by that one alone.</summary>
    public void Rewind()
    {
        if (!IsActive || Parent is not null)
            return;
        Reset();
        clock = 0;
        Pause();
    }

    /// <summary>
    /// Jumps to the end. The tween's own completion and end actions run; callbacks inside a sequence don't. A member of a
    /// sequence stays at its end without any action, while the sequence plays on. Endless ones can't be completed.
    /// </summary>
    public void Complete()
    {
        if (!IsActive || IsFrozen || IsPlayedOut || double.IsInfinity(Total))
            return;
        if (!HasBegun)
            Begin(silently: true);
        Carry(Total);
        RunDue(silently: true);
        if (Parent is not null)
        {
            IsFrozen = true;
            return;
        }
        Call(PassedOnce);
        Call(Completed);
        End();
    }

    /// <summary>Ends the tween where it is, or at its end when it is to complete. A sequence around it keeps its length and goes on.</summary>
    public void Kill(bool completes = false)
    {
        if (completes)
            Complete();
        End();
    }

    // ---- tweens of no object in particular

    /// <summary>Hands all values from one to the other to the action.</summary>
    public static Tween Value(float from, float to, float seconds, Action<float> use) =>
        TweenMakers.Make(use, seconds, null, static (use, v) => use(v.X), new StraightWay(new Vector4(from, 0, 0, 0), new Vector4(to, 0, 0, 0)));

    public static Tween Value(Vector3 from, Vector3 to, float seconds, Action<Vector3> use) =>
        TweenMakers.Make(use, seconds, null, static (use, v) => use(new(v.X, v.Y, v.Z)), new StraightWay(new Vector4(from, 0), new Vector4(to, 0)));

    public static Tween Value(Color from, Color to, float seconds, Action<Color> use) =>
        TweenMakers.Make(use, seconds, null, static (use, v) => use(v), new StraightWay(from, to));

    /// <summary>Calls the action that many seconds later, also when the wait is completed before its time.</summary>
    public static Tween After(float seconds, Action action) => new Sequence().AppendInterval(seconds).WhenLooped(action);

    // ---- how it advances

    /// <summary>Moves a tween that plays by itself on by that many seconds.</summary>
    internal void Advance(double seconds)
    {
        if (IsPaused)
            return;
        clock += seconds;
        if (clock + Tolerance < Delay)
            return;
        if (!HasBegun)
            Begin(silently: false);
        if (IsActive)
            Carry(clock - Delay);
        RunDue(silently: false);
        if (IsPlayedOut)
            End();
    }

    /// <summary>Runs what falls due, the earliest first. All that had begun before stands at the new time by now.</summary>
    void RunDue(bool silently)
    {
        while (IsActive && DueAt < double.PositiveInfinity)
            RunNext(silently);
    }

    internal void RunNext(bool silently)
    {
        // What ran before may have ended what waited here: then others may come first.
        var expected = DueAt;
        FindDue();
        if (DueAt != expected)
            return;
        Happen(silently);
        FindDue();
    }

    void FindDue() => DueAt = HasBegun && IsActive && !IsFrozen && !IsPlayedOut ? NextDue() : double.PositiveInfinity;

    private protected virtual double NextDue() =>
        Position >= Total || Split(Position).Pass > Pass ? (Pass + 1) * Length : double.PositiveInfinity;

    internal void Begin(bool silently)
    {
        HasBegun = true;
        if (EndsWithTarget())
            return;
        if (!silently)
            Call(Starting);
        ReadStart();
    }

    bool EndsWithTarget()
    {
        if (Target is not { IsDestroyed: true })
            return false;
        End();
        return true;
    }

    private protected virtual void ReadStart() { }

    /// <summary>Sets the values of that position; runs none of the actions that wait there.</summary>
    internal void Carry(double position)
    {
        position = position >= Total - Tolerance ? Total : Math.Max(position, 0);
        if (position == Position || IsFrozen || !IsActive || EndsWithTarget())
            return;
        Position = position;
        Apply();
        Call(Stepped);
        FindDue();
    }

    private protected abstract void Apply();

    /// <summary>Runs the earliest thing that has fallen due: for a single tween the end of a pass.</summary>
    private protected virtual void Happen(bool silently)
    {
        Pass++;
        if (silently)
            return;
        Call(PassedOnce);
        if (IsPlayedOut)
            Call(Completed);
    }

    /// <summary>Puts the start values back and forgets that it has played.</summary>
    internal virtual void Reset()
    {
        if (!HasBegun || !IsActive)
            return;
        IsFrozen = false;
        Carry(0);
        Forget();
    }

    internal virtual void Forget()
    {
        HasBegun = IsFrozen = false;
        Pass = 0;
        Position = -1;
        DueAt = double.PositiveInfinity;
    }

    /// <summary>The pass that a position falls into, and the seconds since that pass began.</summary>
    private protected (int Pass, double Time) Split(double position)
    {
        if (position >= Total)
            return (Passes - 1, Length);
        var pass = (int)(position / Length);
        return (pass, position - pass * Length);
    }

    private protected bool IsBackwards(int pass) => LoopKind == LoopKind.ThereAndBack && (pass & 1) == 1;

    /// <summary>The eased part of the way, 0 to 1 and sometimes beyond.</summary>
    private protected float Eased(int pass, double time)
    {
        var t = Length <= 0 ? 1 : (float)(time / Length);
        if (IsBackwards(pass))
            t = 1 - t;
        return EaseCurve?.At(t) ?? Ease.At(t, Overshoot);
    }

    // ---- the end

    internal void End()
    {
        if (!IsActive)
            return;
        Deactivate();
        TellEnd();
    }

    /// <summary>Everything below answers "not active" before the first end action runs.</summary>
    internal virtual void Deactivate() => IsActive = false;

    internal virtual void TellEnd()
    {
        if (hasToldEnd)
            return;
        hasToldEnd = true;
        Run(Ended);
    }

    /// <summary>Tells it to all tweens of that object, here and below.</summary>
    internal virtual void Tell(EngineObject target, Action<Tween> news)
    {
        if (ReferenceEquals(Target, target))
            news(this);
    }

    internal virtual bool Moves(EngineObject target) => ReferenceEquals(Target, target) && IsActive && !IsComplete;

    /// <summary>Runs an action that belongs to the tween's life: whatever ran before may have ended it.</summary>
    private protected void Call(Action? action)
    {
        if (IsActive)
            Run(action);
    }

    static void Run(Action? action)
    {
        if (action is null)
            return;
        try
        {
            action();
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception, "tween");
        }
    }
}
