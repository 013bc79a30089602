using System;
using Engine;

#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

/// <summary>Brings a value from where it stands at the start to a goal, one eased step a frame.</summary>
public abstract partial class CTween<T> : CTween
{
    static readonly Func<float> GameTime = () => World.Current.Time.Delta;
    static readonly Func<float> RealTime = () => World.Current.Time.RealDelta;

    protected CTweenLoop LoopType;

    /// <summary>Passes after which a looping tween ends; never by itself when unset.</summary>
    protected float? LoopCount;

    /// <summary>Passes made so far.</summary>
    protected float CurrentLoop;

    /// <summary>Hears the number of each pass that ends, from 0 on.</summary>
    public Action<int> OnLoopComplete;

    /// <summary>Hears the progress of every step, before it is eased.</summary>
    public Action<float> OnProgress;

    protected Func<T> Getter;
    protected Action<T> Setter;
    public T StartValue;

    /// <summary>Seconds of one pass.</summary>
    protected float m_Duration;

    /// <summary>Seconds made so far.</summary>
    protected float Timer;
    protected Func<float> DeltaTime = GameTime;

    EngineObject _target;

    protected CTween() : this(() => default, _ => { }, default, 1) { }

    protected CTween(Func<T> getter, Action<T> setter, T value, float duration)
    {
        Getter = getter;
        Setter = setter;
        GoalValue = value;
        m_Duration = duration;
    }

    public T GoalValue { get; }

    /// <summary>Passes made in the last step, fractions included.</summary>
    public float Progress { get; protected set; }

    /// <summary>Where within its pass the last step stood, 0 to 1.</summary>
    public float NormilizedProgress { get; protected set; }

    public override float Duration() => m_Duration;

    /// <summary>The value at that part of the way, eased by <see cref="EaseMethod"/>.</summary>
    protected abstract T CurrentValue(float percent);

    /// <summary>Without a count, a looping tween goes on until it is destroyed.</summary>
    public CTween<T> SetLoopType(CTweenLoop loop, float? loopCount = null)
    {
        LoopType = loop;
        LoopCount = loopCount;
        return this;
    }

    public CTween<T> SetOnLoopComplete(Action<int> onComplete)
    {
        OnLoopComplete = onComplete;
        return this;
    }

    /// <summary>Replaces the listener, unlike its namesakes for start and end.</summary>
    public CTween<T> AddListenerOnLoopComplete(Action<int> onComplete) => SetOnLoopComplete(onComplete);

    /// <summary>Puts the given listener, or none, in the place of the present one.</summary>
    public CTween<T> RemoveAllListenersOnLoopComplete(Action<int> onComplete) => SetOnLoopComplete(onComplete);

    /// <summary>Takes the time of each frame from the function.</summary>
    public CTween<T> SetDeltaTime(Func<float> deltaTime)
    {
        DeltaTime = deltaTime ?? GameTime;
        return this;
    }

    /// <summary>Runs on while the game's time stands still.</summary>
    public CTween<T> SetUnscaledDeltaTime() => SetDeltaTime(RealTime);

    /// <summary>The next step stands there.</summary>
    public void SetProgress(float value) => Timer = Duration() * value;

    /// <summary>Writes the value at that part of the way; the tween itself doesn't move.</summary>
    public void SampleAt(float normalizedProgress) => Setter?.Invoke(CurrentValue(normalizedProgress));

    public override void Reset()
    {
        base.Reset();
        Timer = 0;
        CurrentLoop = 0;
    }

    /// <summary>Names the object that the tween changes: once that is gone, the tween ends, callbacks included.</summary>
    internal CTween<T> Of(EngineObject target)
    {
        _target = target;
        return this;
    }

    protected override void Start()
    {
        if (!IsTargetGone)
            StartValue = Getter();
    }

    protected override bool Validate()
    {
        if (IsTargetGone)
            return false;
        Progress = Timer / m_Duration;
        var progress = LoopProgress(Progress);
        // A tween of no length stands at its goal.
        NormilizedProgress = float.IsNaN(progress) ? 1 : progress;
        OnProgress?.Invoke(NormilizedProgress);
        Setter(CurrentValue(NormilizedProgress));
        if (IsLastStep())
            return false;

        Timer += DeltaTime();
        return true;
    }

    protected override void Complete()
    {
        if (!IsTargetGone)
            Setter(LoopCount == null ? GoalValue : CurrentValue(LoopProgress(1)));
    }

    protected float LoopProgress(float progress) => LoopType switch
    {
        CTweenLoop.Clamp => Math.Clamp(progress - CurrentLoop, 0, 1),
        CTweenLoop.PingPong => 1 - MathF.Abs(2 * (progress - MathF.Floor(progress)) - 1),
        _ => Math.Clamp(progress, 0, 1),
    };

    bool IsTargetGone => _target is { IsDestroyed: true };

    bool IsLastStep()
    {
        if (LoopType == CTweenLoop.None)
            return Progress >= 1;

        if (Progress - CurrentLoop >= 1)
        {
            CurrentLoop++;
            OnLoopComplete?.Invoke((int)CurrentLoop - 1);
            // The listener may end the loop.
            if (LoopType == CTweenLoop.None)
                return true;
        }
        return Progress >= LoopCount;
    }
}
