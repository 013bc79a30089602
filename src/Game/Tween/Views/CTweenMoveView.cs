using System.Numerics;
using Engine;
using RorirIzido.Extentions;

namespace RorirIzido;

/// <summary>Moves its object from where it is to a place in the world.</summary>
public class CTweenMoveView : CTweenView<Vector3>
{
    /// <summary>When set, its place counts as the second point.</summary>
    public Transform SecondAnchor;

    public Vector3[] Points = new Vector3[2];

    public override CTween<Vector3> GetTween(float? time = null)
    {
        FollowAnchor();
        return Transform.DOMove(Points[1], DurationOf(time));
    }

    /// <summary>Puts the object on the second point at once; the tween brings it to the first.</summary>
    public CTween<Vector3> GetReverseTween(float? time = null)
    {
        FollowAnchor();
        Transform.Position = Points[1];
        return Transform.DOMove(Points[0], DurationOf(time));
    }

    void FollowAnchor()
    {
        if (SecondAnchor != null)
            Points[1] = SecondAnchor.Position;
    }
}
