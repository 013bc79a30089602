using System.Numerics;
using Engine;
using RorirIzido;

namespace Game.Ui;

/// <summary>Lays a line along a Bezier curve, with end pieces that stand at its ends and turn with it.</summary>
public abstract class BezierRope<T> : Component
{
    public Line Line;

    /// <summary>How many pieces the line has.</summary>
    public int Quality = 30;
    public Transform Anchor0;

    /// <summary>Degrees, added to the way that the rope leaves the end piece.</summary>
    public float Angle0 = 270;
    public Transform Anchor1;
    public float Angle1 = 270;

    public abstract int PointsCount { get; }
    public abstract T this[int index] { get; set; }

    public abstract Vector3 GetPoint(int index);
    public abstract void SetPoint(int index, Vector3 value);

    /// <summary>Gives it a shape to begin with.</summary>
    public abstract void Reset();

    public void ResetLineQuality()
    {
        Line.Count = Quality + 1;
        RedrawLine();
    }

    public virtual void RedrawLine()
    {
        for (var i = 0; i <= Quality; i++)
            Line[i] = At((float)i / Quality);
        Place(Anchor0, GetPoint(0), GetPoint(1), Angle0);
        Place(Anchor1, GetPoint(PointsCount - 1), GetPoint(PointsCount - 2), Angle1);
    }

    protected abstract Vector3 At(float t);

    void Place(Transform anchor, Vector3 end, Vector3 next, float angle)
    {
        if (anchor == null)
            return;
        anchor.Position = end + (Line.IsInWorld ? Vector3.Zero : Transform.Position);
        anchor.TurnAlong(next - end, angle);
    }
}

public abstract class BezierRopeQuadratic<T> : BezierRope<T>
{
    public T Point0, Point1, Point2;

    public override int PointsCount => 3;

    public override T this[int index]
    {
        get => index switch { 0 => Point0, 1 => Point1, 2 => Point2, _ => default };
        set
        {
            switch (index)
            {
                case 0:
                    Point0 = value;
                    break;
                case 1:
                    Point1 = value;
                    break;
                case 2:
                    Point2 = value;
                    break;
            }
        }
    }

    protected override Vector3 At(float t) => CTweenBezier3.CalculateBezierPoint(t, GetPoint(0), GetPoint(1), GetPoint(2));
}

public abstract class BezierRopeCubic<T> : BezierRope<T>
{
    public override int PointsCount => 4;

    protected override Vector3 At(float t) => CTweenBezier4.CalculateBezierPoint(t, GetPoint(0), GetPoint(1), GetPoint(2), GetPoint(3));
}

public class BezierRopeQuadraticVector : BezierRopeQuadratic<Vector3>
{
    public override Vector3 GetPoint(int index) => this[index];
    public override void SetPoint(int index, Vector3 value) => this[index] = value;

    public override void Reset() => (Point1, Point2) = (new(1, 1, 0), new(2, 0, 0));
}

static class RopeEnds
{
    public static void TurnAlong(this Transform anchor, Vector3 way, float angle) =>
        anchor.Rotation = Angles.ToRotation(new(0, 0, CTween.GetAngleFromDirection(way.AsVector2()) + angle));
}
