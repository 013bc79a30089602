/*
 * Sets its own size to the circle's diameter and spreads its children along the angles it is
 * given. Arrange does all of it in one go, whether the layout asks for an axis, the component is
 * enabled or a setter has changed a setting. Setters get there through OnValueChanged, and only
 * while m_CustomRebuild is on.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;

namespace Game.Ui;

/// <summary>Places its children on a circle at equal steps, the first one step past the start.</summary>
public class CircleLayoutGroup : LayoutGroup
{
    public float m_Radius, m_MinAngle, m_MaxAngle = 360, m_StartAngle;

    /// <summary>A change of a setting moves the children at once.</summary>
    public bool m_CustomRebuild;

    public float Radius { get => m_Radius; set => Set(ref m_Radius, value); }
    public float MinAngle { get => m_MinAngle; set => Set(ref m_MinAngle, value); }
    public float MaxAngle { get => m_MaxAngle; set => Set(ref m_MaxAngle, value); }
    public float StartAngle { get => m_StartAngle; set => Set(ref m_StartAngle, value); }
    public bool CustomRebuild { get => m_CustomRebuild; set => Set(ref m_CustomRebuild, value); }
    public Rectangle SelfTransform => Rectangle;

    [Operation]
    public void OnValueChanged()
    {
        if (m_CustomRebuild && SceneObject != null)
            Arrange();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Arrange();
    }

    protected override LayoutSize MeasureChildren(Axis axis) => LayoutSize.Unsaid;

    /// <summary>
    /// The axis doesn't matter, since each call places the children in both directions.
    /// </summary>
    protected override void ArrangeChildren(Axis axis) => Arrange();

    void Set<T>(ref T setting, T value) where T : IEquatable<T>
    {
        if (setting.Equals(value))
            return;
        // Stored before the call, so that switching CustomRebuild on arranges the children right
        // away.
        setting = value;
        OnValueChanged();
    }

    void Arrange()
    {
        FindChildren();
        if (Children.Count == 0)
            return;
        Rectangle.Size = new(2 * m_Radius);
        // Dividing by one more than the count leaves a step free at both ends. Three children over
        // 360 degrees get steps of 90 and stand at 90, 180 and 270 past m_StartAngle. Only the
        // difference of the two limits counts.
        var step = (m_MaxAngle - m_MinAngle) / (Children.Count + 1);
        foreach (var (i, child) in Children.Index())
        {
            var (sin, cos) = MathF.SinCos((m_StartAngle + step * (i + 1)) * Angles.Degree);
            // A middle pivot makes the circle run through the children's centres, whatever their
            // sizes.
            child.Pivot = child.AnchorMin = child.AnchorMax = new(0.5f);
            child.LocalPosition = m_Radius * new Vector3(cos, sin, 0);
        }
    }
}
