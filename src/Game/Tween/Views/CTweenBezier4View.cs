using System;
using System.Linq;
using System.Numerics;
using Engine;
using Game.Foundation;

namespace RorirIzido;

/// <summary>Moves its object from where it is along a cubic Bezier curve.</summary>
public class CTweenBezier4View : CTweenView<Vector3>
{
    /// <summary>When set, its place counts as the goal.</summary>
    public Transform SecondAnchor;

    /// <summary>Into how many points the path is cut for those who draw it.</summary>
    public int Quality = 30;

    /// <summary>Start, two control points and goal, in the world.</summary>
    public Vector3[] Points = new Vector3[4];

    public Points3Event m_OnPoints3Changed = new();
    public Points2Event m_OnPoints2Changed = new();
    public IntEvent m_OnQualityChangeEvent = new();

    public Vector3Event m_OnSetStartPosition = new();
    public QuaternionEvent m_OnSetStartRotation = new();

    /// <summary>Degrees.</summary>
    public float m_StartRotationOffset;

    public Vector3Event m_OnSetEndPosition = new();
    public QuaternionEvent m_OnSetEndRotation = new();

    /// <summary>Degrees.</summary>
    public float m_EndRotationOffset;

    public override CTween<Vector3> GetTween(float? time = null)
    {
        if (SecondAnchor != null)
            Points[3] = SecondAnchor.Position;
        return new CTweenBezier4(v => Transform.Position = v, () => Transform.Position, Points[1], Points[2], Points[3], DurationOf(time)).Of(Transform);
    }

    public Vector3 GetPointAt(float t) => CTweenBezier4.CalculateBezierPoint(t, Points[0], Points[1], Points[2], Points[3]);

    /// <summary>Tells the path and where its ends lie; both ends are turned to look away from it.</summary>
    [Operation]
    public void UpdatePoints()
    {
        var last = Math.Max(Quality, 2) - 1;
        Vector3[] path = [.. Enumerable.Range(0, last + 1).Select(i => GetPointAt((float)i / last))];
        m_OnPoints3Changed.Raise(path);
        m_OnPoints2Changed.Raise([.. path.Select(point => new Vector2(point.X, point.Y))]);

        m_OnSetStartPosition.Raise(Points[0]);
        m_OnSetEndPosition.Raise(Points[3]);
        m_OnSetStartRotation.Raise(Facing(Points[0] - Points[1], m_StartRotationOffset));
        m_OnSetEndRotation.Raise(Facing(Points[3] - Points[2], m_EndRotationOffset));
    }

    [Operation]
    public void UpdateQuality()
    {
        m_OnQualityChangeEvent.Raise(Quality);
        UpdatePoints();
    }

    static Quaternion Facing(Vector3 way, float offset) =>
        Angles.ToRotation(new(0, 0, CTween.GetAngleFromDirection(new(way.X, way.Y)) + offset));
}
