using System.Linq;
using System.Numerics;
using Engine;
using Game.Foundation;

namespace RorirIzido;

/// <summary>Moves its object, or another one, along a quadratic Bezier curve.</summary>
public class CTweenBezier3View : CTweenView<Vector3>
{
    /// <summary>When set, its place counts as the goal.</summary>
    public Transform SecondAnchor;

    /// <summary>Into how many points the path is cut for those who draw it.</summary>
    public int Quality = 30;

    public Points3Event m_OnPoints3Changed = new();
    public Points2Event m_OnPoints2Changed = new();
    public IntEvent m_OnQualityChangeEvent = new();

    /// <summary>Start, control point and goal, in the world.</summary>
    public Vector3[] Points = new Vector3[3];

    /// <summary>Reads zero for a point that isn't there, and ignores what is written to it.</summary>
    public Vector3 this[int index]
    {
        get => index >= 0 && index < Points.Length ? Points[index] : Vector3.Zero;
        set
        {
            if (index >= 0 && index < Points.Length)
                Points[index] = value;
        }
    }

    public override CTween<Vector3> GetTween(float? time = null) => GetTween(Transform, time);

    public CTween<Vector3> GetTween(Transform t, float? time = null)
    {
        if (SecondAnchor != null)
            Points[2] = SecondAnchor.Position;
        return new CTweenBezier3(v => t.Position = v, () => Points[0], Points[1], Points[2], DurationOf(time)).Of(t);
    }

    [Operation]
    public void UpdatePoints()
    {
        var path = CTweenBezier3.GetBezierPath(Quality, Points[0], Points[1], Points[2]);
        m_OnPoints3Changed.Raise(path);
        m_OnPoints2Changed.Raise([.. path.Select(point => new Vector2(point.X, point.Y))]);
    }

    [Operation]
    public void UpdateQuality() => m_OnQualityChangeEvent.Raise(Quality);
}
