using System.Numerics;
using Engine;

namespace OvellPlugins.Tweens.Views;

/// <summary>Moves its object away from where it stood when it was created, a random bit higher each time.</summary>
public class CTweenMoveLocalView : CTweenView<Vector3>
{
    /// <summary>The most by which the goal can be higher.</summary>
    public float m_RandomYValue = 10;

    /// <summary>The most seconds that can be added to the delay.</summary>
    public float m_RandomDelayValue = 0.3f;
    public Vector2 Offset;
    public bool m_RandomDelay;

    Vector3 _startPosition;

    protected override void OnCreated() => _startPosition = Transform.LocalPosition;

    /// <summary>The bare movement, without ease, loop and delay.</summary>
    public CTween<Vector3> GetTween() => GetTween(null);

    protected override CTween<Vector3> GetTween(float? time = null)
    {
        var goal = _startPosition + new Vector3(Offset.X, Offset.Y + World.Random.Range(0, m_RandomYValue), 0);
        return CTween.Do(_startPosition, goal, DurationOf(time), v => Transform.LocalPosition = v).Of(Transform);
    }

    protected override float GetDelay() => m_RandomDelay ? Delay + World.Random.Range(0, m_RandomDelayValue) : Delay;

    // These count from the next tween on.
    public void SetDelay(float delay) => Delay = delay;
    public void SetRandomDelay(float value) => m_RandomDelayValue = value;
    public void SetTime(float value) => Time = value;
    public void SetPlayOnStart(bool value) => m_PlayFromStart = value;
}
