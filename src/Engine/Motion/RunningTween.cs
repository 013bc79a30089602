namespace Engine;

/// <summary>What can happen to a tween that others wish to hear of.</summary>
enum Moment { Started, Stepped, Looped, Completed, Ended }

/// <summary>What a <see cref="Tween"/> stands for.</summary>
abstract class RunningTween
{
    /// <summary>Seconds. Times add up from rounded parts: whatever is this close counts as reached.</summary>
    internal const double Tolerance = 1e-4;

    internal int Loops = 1;
    internal LoopKind LoopKind;
    internal double Delay;
    internal bool InRealTime;
    internal EngineObject? Target;

    Ease ease = Ease.Linear;
    float overshoot = Easing.UsualOvershoot;
    Curve? curve;
    readonly Call?[] calls = new Call?[5];

    internal readonly int MadeInFrame;
    internal RunningSequence? Parent;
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

    internal bool IsActive { get; private set; } = true;
    internal bool IsPaused;

    private protected RunningTween()
    {
        MadeInFrame = World.Current.Time.Frame;
        World.Current.Tweens.Add(this);
    }

    // ---- settings

    internal void SetEase(Ease ease, float overshoot, Curve? curve) => (this.ease, this.overshoot, this.curve) = (ease, overshoot, curve);

    internal void SetCall(Moment moment, Call? call) => calls[(int)moment] = call;

    /// <summary>Seconds of one pass.</summary>
    internal abstract double Length { get; }

    int Passes => Length <= 0 ? 1 : Loops < 0 ? int.MaxValue : Loops;
    private protected bool IsPlayedOut => Pass >= Passes;

    /// <summary>Seconds of all passes.</summary>
    internal double Total => Length <= 0 ? 0 : Loops < 0 ? double.PositiveInfinity : Length * Loops;

    internal virtual bool IsComplete => HasBegun && Position >= Total;

    /// <summary>Settings are final: the tween plays or belongs to a sequence.</summary>
    internal bool IsLocked => HasBegun || Parent is not null || !IsActive;

    internal void Rewind()
    {
        if (!IsActive || Parent is not null)
            return;
        Reset();
        clock = 0;
        IsPaused = true;
    }

    /// <param name="silently">Leaves out what was to happen on the way.</param>
    internal void Complete(bool silently = true)
    {
        if (!IsActive || IsFrozen || IsPlayedOut || double.IsInfinity(Total))
            return;
        if (!HasBegun)
            Begin(silently);
        Carry(Total);
        RunDue(silently);
        if (Parent is not null)
        {
            IsFrozen = true;
            return;
        }
        if (silently)
        {
            Tell(Moment.Looped);
            Tell(Moment.Completed);
        }
        End();
    }

    internal void Kill(bool completes = false)
    {
        if (completes)
            Complete();
        End();
    }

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
            Tell(Moment.Started);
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
        Tell(Moment.Stepped);
        FindDue();
    }

    private protected abstract void Apply();

    /// <summary>Runs the earliest thing that has fallen due: for a single tween the end of a pass.</summary>
    private protected virtual void Happen(bool silently)
    {
        Pass++;
        if (silently)
            return;
        Tell(Moment.Looped);
        if (IsPlayedOut)
            Tell(Moment.Completed);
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
        return curve?.At(t) ?? ease.At(t, overshoot);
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
        calls[(int)Moment.Ended]?.Run();
    }

    /// <summary>Tells it to all tweens of that object, here and below.</summary>
    internal virtual void Tell(EngineObject target, Action<RunningTween> news)
    {
        if (ReferenceEquals(Target, target))
            news(this);
    }

    internal virtual bool Moves(EngineObject target) => ReferenceEquals(Target, target) && IsActive && !IsComplete;

    /// <summary>Tells of a moment in the tween's life: whatever ran before may have ended it.</summary>
    void Tell(Moment moment)
    {
        if (IsActive)
            calls[(int)moment]?.Run();
    }
}
