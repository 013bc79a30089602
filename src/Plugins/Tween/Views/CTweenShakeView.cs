using System;
using System.Numerics;
using Engine;

namespace OvellPlugins.Tweens.Views;

/// <summary>Throws its object to and fro about its place, and brings it back.</summary>
public class CTweenShakeView : CTweenView<Vector3>
{
    public int m_ShakeCount = 10;

    /// <summary>How far, in the world.</summary>
    public Vector3 m_Strength = new(1, 1, 0);

    /// <summary>Each move takes the given time, the way back too.</summary>
    protected override CTween<Vector3> GetTween(float? time = null) =>
        new Shake(Transform, m_Strength, m_ShakeCount, DurationOf(time)).Of(Transform);

    sealed class Shake(Transform target, Vector3 strength, int count, float moveTime)
        : CTween<Vector3>(() => target.Position, v => target.Position = v, target.Position, moveTime * (count + 1))
    {
        protected override Vector3 CurrentValue(float percent)
        {
            var way = percent * (count + 1);
            var move = Math.Min((int)way, count);
            return Vector3.Lerp(Turn(move), Turn(move + 1), EaseMethod(way - move));
        }

        /// <summary>Where the object turns round after that many moves.</summary>
        Vector3 Turn(int moves)
        {
            if (moves == 0)
                return StartValue;
            if (moves > count)
                return GoalValue;
            return moves % 2 == 1 ? GoalValue - strength : GoalValue + strength;
        }
    }
}
