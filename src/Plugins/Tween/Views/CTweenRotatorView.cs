/*
 * Turns its own object to m_RotateValue, while CTweenView adds the ease, loop and delay and plays
 * it.
 */
using System.Numerics;
using OvellPlugins.Tweens.Extentions;

namespace OvellPlugins.Tweens.Views;

public class CTweenRotatorView : CTweenView<Vector3>
{
    /// <summary>Degrees, in the world.</summary>
    public Vector3 m_RotateValue;

    protected override CTween<Vector3> GetTween(float? time = null) => Transform.DORotate(m_RotateValue, DurationOf(time));
}
