namespace Engine;

public static class Smoothing
{
    /// <summary>
    /// The next value on a soft way to a goal that may move: as if a spring pulled it that never swings beyond.
    /// </summary>
    /// <param name="velocity">Carried from frame to frame; 0 at first.</param>
    /// <param name="time">About how many seconds it takes.</param>
    /// <param name="fastest">Units a second.</param>
    public static float Follow(float value, float goal, ref float velocity, float time, float seconds, float fastest = float.PositiveInfinity)
    {
        if (seconds <= 0)
            return value;
        var pull = 2 / Math.Max(time, 0.0001f);
        // The exact solution for a spring without swing.
        var decay = MathF.Exp(-pull * seconds);
        var away = Math.Clamp(value - goal, -fastest * time, fastest * time);
        var near = value - away;
        var push = (velocity + pull * away) * seconds;
        var next = near + (away + push) * decay;
        velocity = (velocity - pull * push) * decay;
        if (goal > value != next > goal)
            return next;
        velocity = 0;
        return goal;
    }
}
