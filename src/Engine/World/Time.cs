namespace Engine;

/// <summary>The world's clocks: game time, which the scale slows down and stops, real time, and the date.</summary>
public sealed class Time
{
    readonly IClock clock;

    internal Time(IClock clock) => this.clock = clock;

    /// <summary>Seconds of game time that this frame covers.</summary>
    public float Delta { get; private set; }
    /// <summary>Seconds that this frame covers, whatever the scale.</summary>
    public float RealDelta { get; private set; }
    public float Scale { get; set; } = 1;

    /// <summary>Seconds of game time since the world began.</summary>
    public double Now { get; private set; }
    /// <summary>Seconds since the world began, whatever the scale.</summary>
    public double RealNow { get; private set; }

    /// <summary>The number of the running frame; 0 before the first.</summary>
    public int Frame { get; private set; }

    public DateTime UtcNow => clock.UtcNow;
    public DateTime LocalNow => clock.UtcNow.ToLocalTime();

    internal void Advance(float seconds)
    {
        Frame++;
        RealDelta = seconds;
        Delta = seconds * Scale;
        RealNow += RealDelta;
        Now += Delta;
        clock.Advance(seconds);
    }
}

/// <summary>Where the date comes from.</summary>
public interface IClock
{
    DateTime UtcNow { get; }
    void Advance(float seconds);
}

/// <summary>The device's clock.</summary>
public sealed class SystemClock : IClock
{
    public DateTime UtcNow => DateTime.UtcNow;
    public void Advance(float seconds) { }
}

/// <summary>A clock that moves only with the world's steps, or when it is set.</summary>
public sealed class SteppedClock(DateTime start) : IClock
{
    public SteppedClock() : this(new DateTime(2027, 1, 4, 12, 0, 0, DateTimeKind.Utc)) { }

    public DateTime UtcNow { get; set; } = start;
    public void Advance(float seconds) => UtcNow += TimeSpan.FromSeconds(seconds);
}
