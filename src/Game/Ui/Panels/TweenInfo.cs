using System.Numerics;
using Engine;
using RorirIzido;

namespace RarozUzod;

public enum TweenType { None = 0, Move = 1, Scale = 2, Fade = 3 }

public enum MoveDirection { Left = 0, Right = 1, Top = 2, Bottom = 3 }

/// <summary>One step of a panel's effect.</summary>
[Stored]
public class TweenInfo
{
    public TweenType m_TweenType;
    public CTweenEase m_EaseType;

    /// <summary>The side of the screen that a move comes from or goes to.</summary>
    public MoveDirection m_Direction;

    /// <summary>Where in the panel's time it begins and ends, 0 to 1.</summary>
    public Vector2 m_Duration = new(0, 1);

    public TweenInfo() { }

    public TweenInfo(TweenType type, CTweenEase ease) => (m_TweenType, m_EaseType) = (type, ease);

    /// <summary>The last number is the step's end, not its length.</summary>
    public TweenInfo(TweenType type, CTweenEase ease, float percent_delay, float percent_duration) : this(type, ease) =>
        m_Duration = new(percent_delay, percent_duration);

    public TweenType TweenType => m_TweenType;
    public CTweenEase EaseType => m_EaseType;
    public MoveDirection Direction => m_Direction;

    public float GetDelay(float time) => m_Duration.X * time;
    public float GetDuration(float time) => (m_Duration.Y - m_Duration.X) * time;
}
