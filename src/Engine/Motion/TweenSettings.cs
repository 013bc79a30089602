namespace Engine;

/// <summary>What is said about a tween when it is made: <c>gem.ScaleTo(1, 0.4f).Eased(Ease.OutBack).WhenCompleted(Land)</c>.</summary>
public static class TweenSettings
{
    /// <summary>Out-quad where nothing is said; sequences are linear.</summary>
    public static T Eased<T>(this T tween, Ease ease, float overshoot = Easing.UsualOvershoot) where T : Tween
    {
        tween.Ease = ease;
        tween.Overshoot = overshoot;
        tween.EaseCurve = null;
        return tween;
    }

    /// <summary>The curve gives the part of the way for the part of the time, 0 to 1.</summary>
    public static T Eased<T>(this T tween, Curve curve) where T : Tween
    {
        tween.EaseCurve = curve;
        return tween;
    }

    /// <summary>Plays so many times in all; without end for a count below 0.</summary>
    public static T Looped<T>(this T tween, int count = -1, LoopKind kind = LoopKind.Restart) where T : Tween
    {
        if (IsLate(tween))
            return tween;
        tween.Loops = count == 0 ? 1 : count;
        tween.LoopKind = kind;
        return tween;
    }

    /// <summary>Starts that many seconds later.</summary>
    public static T Delayed<T>(this T tween, float seconds) where T : Tween
    {
        if (!IsLate(tween))
            tween.Delay = seconds;
        return tween;
    }

    /// <summary>Runs on real time, whatever the time scale. Members of a sequence run on the sequence's time.</summary>
    public static T InRealTime<T>(this T tween) where T : Tween
    {
        tween.InRealTime = true;
        return tween;
    }

    /// <summary>Belongs to that object: ends in silence with it, and with <see cref="Tweens.KillOf"/>.</summary>
    public static T Of<T>(this T tween, EngineObject target) where T : Tween
    {
        tween.Target = target;
        return tween;
    }

    /// <summary>Runs before the start values are read.</summary>
    public static T WhenStarted<T>(this T tween, Action? action) where T : Tween
    {
        tween.Starting = action;
        return tween;
    }

    /// <summary>Runs each time the values have moved on.</summary>
    public static T WhenStepped<T>(this T tween, Action? action) where T : Tween
    {
        tween.Stepped = action;
        return tween;
    }

    /// <summary>Runs at the end of each loop.</summary>
    public static T WhenLooped<T>(this T tween, Action? action) where T : Tween
    {
        tween.PassedOnce = action;
        return tween;
    }

    /// <summary>Runs when the end is reached, not when it is killed before. There is one such action: a later one takes its place.</summary>
    public static T WhenCompleted<T>(this T tween, Action? action) where T : Tween
    {
        tween.Completed = action;
        return tween;
    }

    /// <summary>Runs once when the tween ends, in whatever way, after the completion action; the tween is not active any more.</summary>
    public static T WhenEnded<T>(this T tween, Action? action) where T : Tween
    {
        tween.Ended = action;
        return tween;
    }

    static bool IsLate(Tween tween)
    {
        if (tween.IsLocked)
            EngineLog.Warning("A tween's loops and delay are settled once it plays or lies in a sequence");
        return tween.IsLocked;
    }
}
