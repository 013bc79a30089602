using System.Numerics;
using Engine;
using RorirIzido;

namespace Game.Ui;

/// <summary>A rope whose three points are objects below it, so that a clip can move them. Whoever moves them calls <see cref="RedrawLine"/>.</summary>
public class TransformBezierRope : Component
{
    public const int PointsCount = 3;

    public Line m_Line;

    /// <summary>How many pieces the whole curve has.</summary>
    public int m_Quality = 30;

    /// <summary>How many of them are left out, half at each end. Even.</summary>
    public int m_Offset = 4;
    public Transform Point0, Point1, Point2;

    /// <summary>End pieces, which are turned but not moved.</summary>
    public Transform Anchor0, Anchor1;

    /// <summary>Degrees, added to their turns.</summary>
    public float Angle0 = 270, Angle1 = 270;

    /// <summary>Two places on the curve, 0 to 1: the first piece looks from x to y, the second from y to x.</summary>
    public Vector2 Direction0, Direction1;

    public Line Line => m_Line != null ? m_Line : m_Line = SceneObject.GetOrAdd<Line>();

    public Vector3 m_Point0 { get => this[0]; set => this[0] = value; }
    public Vector3 m_Point1 { get => this[1]; set => this[1] = value; }
    public Vector3 m_Point2 { get => this[2]; set => this[2] = value; }

    public int Quality
    {
        get => m_Quality;
        set
        {
            if (value == m_Quality)
                return;
            m_Quality = value;
            ResetLineQuality();
        }
    }

    public int Offset
    {
        get => m_Offset;
        set
        {
            if (value == m_Offset)
                return;
            m_Offset = value + value % 2;
            ResetLineQuality();
        }
    }

    public Vector3 this[int index] { get => GetPoint(index); set => SetPoint(index, value); }

    /// <summary>Zero for a point that isn't there.</summary>
    public Vector3 GetPoint(int index) => PointAt(index)?.LocalPosition ?? Vector3.Zero;

    public void SetPoint(int index, Vector3 value)
    {
        if (value == GetPoint(index))
            return;
        if (Point0 == null || Point1 == null || Point2 == null)
            CreateTransforms();
        PointAt(index)?.LocalPosition = value;
    }

    public void CreateTransforms()
    {
        Point0 = SceneObject.AddChild("Anchor0").Transform;
        Point1 = SceneObject.AddChild("Control").Transform;
        Point2 = SceneObject.AddChild("Anchor1").Transform;
    }

    /// <summary>Gives a new rope its line and its points.</summary>
    public void Reset()
    {
        CreateTransforms();
        ResetLineQuality();
    }

    public void ResetLineQuality()
    {
        Line.Count = int.Max(m_Quality - m_Offset + 1, 0);
        RedrawLine();
    }

    [Operation]
    public void RedrawLine()
    {
        for (var i = 0; i < Line.Count; i++)
            Line[i] = At((float)(i + m_Offset / 2) / m_Quality);
        Anchor0.IfAlive()?.TurnAlong(At(Direction0.Y) - At(Direction0.X), Angle0);
        Anchor1.IfAlive()?.TurnAlong(At(Direction1.X) - At(Direction1.Y), Angle1);
    }

    Transform PointAt(int index) => index switch { 0 => Point0, 1 => Point1, 2 => Point2, _ => null };

    Vector3 At(float t) => CTweenBezier3.CalculateBezierPoint(t, this[0], this[1], this[2]);
}
