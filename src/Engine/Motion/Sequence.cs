namespace Engine;

/// <summary>
/// Tweens and callbacks on one time line. A callback finds all tweens where they belong at its time, and those that end there complete.
/// </summary>
/// <remarks>A sequence that plays or lies in another one takes no more: a tween handed to it then plays by itself.</remarks>
public readonly struct Sequence : ITween
{
    readonly RunningSequence running;

    public Sequence() => running = new RunningSequence();

    RunningTween? ITween.Running => running;

    public static implicit operator Tween(Sequence sequence) => new(sequence.running);

    bool IsOpen => !running.IsLocked;

    /// <summary>After everything that was placed so far. Nothing happens for null, here and below.</summary>
    public Sequence Append(Tween? tween) => Place(running.Length, tween);

    /// <summary>Together with what was placed last, be it an interval.</summary>
    public Sequence Join(Tween? tween) => Place(running.LastStart, tween);

    /// <summary>At that many seconds from the start, also beyond the end.</summary>
    public Sequence Insert(float seconds, Tween? tween) => Place(seconds, tween);

    public Sequence AppendInterval(float seconds)
    {
        if (Takes("an interval"))
            running.AddInterval(seconds);
        return this;
    }

    public Sequence AppendCallback(Action callback) => Place(running.Length, Call.Of(callback));

    public Sequence InsertCallback(float seconds, Action callback) => Place(seconds, Call.Of(callback));

    Sequence Place(double start, Tween? tween)
    {
        if (!IsOpen || tween?.Running is not { IsLocked: false } member || member == running)
            return this;
        if (double.IsInfinity(member.Total))
            EngineLog.Warning("An endless tween has no place in a sequence: it plays by itself");
        else
            running.Place(start, member);
        return this;
    }

    Sequence Place(double start, Call callback)
    {
        if (Takes("a callback"))
            running.Place(start, callback);
        return this;
    }

    bool Takes(string what)
    {
        if (!IsOpen)
            EngineLog.Warning($"A sequence that plays or lies in another one takes no more: {what} is left out");
        return IsOpen;
    }
}
