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

/// <summary>What is said about a tween when it is made: <c>gem.ScaleTo(1, 0.4f).Eased(Ease.OutBack).WhenCompleted(Land)</c>.</summary>
public static class TweenSettings
{
    extension<T>(T tween) where T : struct, ITween
    {
        /// <summary>Linear where nothing is said.</summary>
        public T Eased(Ease ease, float overshoot = Easing.UsualOvershoot)
        {
            tween.Running?.SetEase(ease, overshoot, null);
            return tween;
        }

        /// <summary>The curve gives the part of the way for the part of the time, 0 to 1.</summary>
        public T Eased(Curve curve)
        {
            tween.Running?.SetEase(Ease.Linear, 0, curve);
            return tween;
        }

        /// <summary>Plays so many times in all; without end for a count below 0.</summary>
        public T Looped(int count = -1, LoopKind kind = LoopKind.Restart)
        {
            if (Open(tween) is { } open)
                (open.Loops, open.LoopKind) = (count == 0 ? 1 : count, kind);
            return tween;
        }

        /// <summary>Starts that many seconds later.</summary>
        public T Delayed(float seconds)
        {
            Open(tween)?.Delay = seconds;
            return tween;
        }

        /// <summary>Runs on real time, whatever the time scale. Members of a sequence run on the sequence's time.</summary>
        public T InRealTime()
        {
            tween.Running?.InRealTime = true;
            return tween;
        }

        /// <summary>Belongs to that object: ends in silence with it, and with <see cref="Tweens.KillOf"/>.</summary>
        public T Of(EngineObject target)
        {
            tween.Running?.Target = target;
            return tween;
        }

        /// <summary>Runs before the start values are read.</summary>
        public T WhenStarted(Action? action) => tween.When(Moment.Started, Call.Of(action));

        /// <summary>Runs each time the values have moved on.</summary>
        public T WhenStepped(Action? action) => tween.When(Moment.Stepped, Call.Of(action));

        /// <summary>Runs at the end of each loop.</summary>
        public T WhenLooped(Action? action) => tween.When(Moment.Looped, Call.Of(action));

        /// <summary>Runs when the end is reached, not when it is killed before. There is one such action: a later one takes its place.</summary>
        public T WhenCompleted(Action? action) => tween.When(Moment.Completed, Call.Of(action));

        /// <summary>Runs once when the tween ends, in whatever way, after the completion action; the tween is not active any more.</summary>
        public T WhenEnded(Action? action) => tween.When(Moment.Ended, Call.Of(action));

        T When(Moment moment, Call? call)
        {
            tween.Running?.SetCall(moment, call);
            return tween;
        }
    }

    /// <summary>Nothing when the tween's times are settled.</summary>
    static RunningTween? Open<T>(T tween) where T : struct, ITween
    {
        if (tween.Running is { IsLocked: false } open)
            return open;
        EngineLog.Warning("A tween's loops and delay are settled once it plays or lies in a sequence");
        return null;
    }
}
