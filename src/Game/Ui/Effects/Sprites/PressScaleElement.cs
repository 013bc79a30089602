using System.Numerics;
using Engine;

namespace Game.Ui;

/// <summary>Gives way while it is pressed.</summary>
public class PressScaleElement : Component, IPressable
{
    public Vector3 m_PressScaleValue = new(0.9f, 0.9f, 0);
    public float m_Time = 0.2f;

    Vector3 defaultScale = Vector3.One;

    public void OnPointerDown(PointerEvent pointer) => Transform.ScaleTo(m_PressScaleValue, m_Time);
    public void OnPointerUp(PointerEvent pointer) => Transform.ScaleTo(defaultScale, m_Time);

    /// <summary>As if somebody had pressed it.</summary>
    [Operation] public void TutorialClick() => new Sequence().Append(Transform.ScaleTo(m_PressScaleValue, m_Time / 2)).Append(Transform.ScaleTo(defaultScale, m_Time));

    protected override void OnStarted() => defaultScale = Transform.LocalScale;
}
