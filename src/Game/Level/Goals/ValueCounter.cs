/*
 * Counts steps towards a limit in whatever number type a subclass chooses. MoveNext adds one unit
 * to the passed total, tells the change listeners what is left, and then checks for completion.
 * ExpandValueLimit raises the limit and tells its own listeners. The base class keeps both totals,
 * while the subclasses supply the arithmetic and the size of a step: 1 for turns, the frame's
 * delta for time. The object-typed members serve callers that don't know T and cast their way into
 * the typed ones.
 */
using System;
using Engine;

namespace GameCore;

public class CounterEventArgs<T>(T value) : EventArgs
{
    public T Value { get; } = value;
}

public delegate void CountCompleteCallback();

public interface ICounter
{
    bool MoveNext();
    bool GetCountCompleteCondition();
    bool GetCountStartCondition();
    object GetCountLeft();
    object GetCountPassed();
    void ExpandCountLimit(object extra);
}

public interface ICounter<T> : ICounter
{
    T GetValueLeft();
    T GetValuePassed();
    void ExpandValueLimit(T extra);
}

/// <summary>Counts up to a limit. Its listeners hear what is left.</summary>
public abstract class ValueCounter<T> : ICounter<T>
{
    public sealed class CounterValueArgs(T value) : CounterEventArgs<T>(value);

    T m_ValuePassed;
    T m_ValueLimit;

    /// <summary>Raised by every step that ends at the limit or beyond.</summary>
    public event CountCompleteCallback OnCountCompleted;

    public event EventHandler<CounterValueArgs> OnCounterValueChange;
    public event EventHandler<CounterValueArgs> OnExpandValueCount;

    protected ValueCounter(T limit, CountCompleteCallback onCompleted, EventHandler<CounterValueArgs> onChange, EventHandler<CounterValueArgs> onExpand)
    {
        m_ValueLimit = limit;
        OnCountCompleted = onCompleted;
        OnCounterValueChange = onChange;
        OnExpandValueCount = onExpand;
    }

    /// <summary>
    /// Not held at 0: a time limit of 1 with 1.25 passed leaves -0.25.
    /// </summary>
    public virtual T GetValueLeft() => Subtract(m_ValueLimit, m_ValuePassed);

    public virtual T GetValuePassed() => m_ValuePassed;

    public virtual void ExpandValueLimit(T extra)
    {
        // What has passed stays, so a finished counter can go on: limit 3, passed 3, extra 2
        // leaves 2. Completion isn't checked here, only by the next step.
        m_ValueLimit = Combine(m_ValueLimit, extra);
        OnExpandCountLimit(new CounterValueArgs(GetValueLeft()));
    }

    /// <returns>False when somebody was told that the limit is reached.</returns>
    public virtual bool MoveNext()
    {
        m_ValuePassed = Combine(m_ValuePassed, GetUnitValue());
        OnCountChanged(new CounterValueArgs(GetValueLeft()));
        // Asked after the change event, so a listener that raises the limit there puts completion
        // off.
        if (!GetCountCompleteCondition() || OnCountCompleted is null)
            return true;
        OnCountCompleted();
        return false;
    }

    /// <summary>
    /// A limit of 0 is complete before the first step.
    /// </summary>
    public virtual bool GetCountCompleteCondition() => Comparison(m_ValueLimit, m_ValuePassed) < 1;

    /// <summary>
    /// A frame with a delta of 0 doesn't start a time counter.
    /// </summary>
    public virtual bool GetCountStartCondition() => Comparison(m_ValuePassed, GetZeroValue()) > 0;

    public virtual object GetCountLeft() => GetValueLeft();

    public virtual object GetCountPassed() => GetValuePassed();

    /// <summary>
    /// Unboxing needs the exact type: a boxed int given to a float counter throws
    /// InvalidCastException.
    /// </summary>
    public virtual void ExpandCountLimit(object extra) => ExpandValueLimit((T)extra);

    public void OnCountChanged(CounterValueArgs args) => OnCounterValueChange?.Invoke(this, args);

    public void OnCountChanged(CounterEventArgs<object> args) => OnCountChanged(new CounterValueArgs((T)args.Value));

    public void OnExpandCountLimit(CounterValueArgs args) => OnExpandValueCount?.Invoke(this, args);

    public void OnExpandCountLimit(CounterEventArgs<object> args) => OnExpandCountLimit(new CounterValueArgs((T)args.Value));

    protected abstract T GetUnitValue();

    protected virtual T GetZeroValue() => default;

    protected abstract T Combine(T a, T b);

    protected abstract T Subtract(T a, T b);

    /// <summary>
    /// Follows CompareTo: below 0 when a is smaller, 0 when equal, above 0 when larger.
    /// </summary>
    protected abstract int Comparison(T a, T b);
}

/// <summary>A step is a move.</summary>
public sealed class TurnCounter(int limit, CountCompleteCallback onCompleted = null,
    EventHandler<ValueCounter<int>.CounterValueArgs> onChange = null, EventHandler<ValueCounter<int>.CounterValueArgs> onExpand = null)
    : ValueCounter<int>(limit, onCompleted, onChange, onExpand)
{
    protected override int GetUnitValue() => 1;

    protected override int Combine(int a, int b) => a + b;

    protected override int Subtract(int a, int b) => a - b;

    protected override int Comparison(int a, int b) => a.CompareTo(b);
}

/// <summary>A step is the seconds of the running frame.</summary>
public sealed class TimeCounter(float limit, CountCompleteCallback onCompleted = null,
    EventHandler<ValueCounter<float>.CounterValueArgs> onChange = null, EventHandler<ValueCounter<float>.CounterValueArgs> onExpand = null)
    : ValueCounter<float>(limit, onCompleted, onChange, onExpand)
{
    /// <summary>
    /// Read at each step, so two steps within a frame count that frame twice.
    /// </summary>
    protected override float GetUnitValue() => World.Current.Time.Delta;

    protected override float Combine(float a, float b) => a + b;

    protected override float Subtract(float a, float b) => a - b;

    protected override int Comparison(float a, float b) => a.CompareTo(b);
}
