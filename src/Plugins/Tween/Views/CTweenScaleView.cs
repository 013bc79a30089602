/*
 * Scales its own object to m_EndScale, under the settings and control of CTweenView.
 */
using System.Numerics;
using OvellPlugins.Tweens.Extentions;

namespace OvellPlugins.Tweens.Views;

public class CTweenScaleView : CTweenView<Vector3>
{
    /// <summary>
    /// Unless changed, this takes the z scale to 0.
    /// </summary>
    public Vector3 m_EndScale = new(1, 1, 0);

    protected override CTween<Vector3> GetTween(float? time = null) => Transform.DOScale(m_EndScale, DurationOf(time));
}
