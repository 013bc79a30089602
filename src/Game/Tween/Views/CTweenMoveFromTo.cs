using System.Numerics;

namespace RorirIzido;

/// <summary>Moves its object between two places against the parent.</summary>
public class CTweenMoveFromTo : CTweenView<Vector3>
{
    public Vector2 Start;
    public Vector2 End;

    public override CTween<Vector3> GetTween(float? time = null) =>
        CTween.Do(new Vector3(Start, 0), new Vector3(End, 0), DurationOf(time), v => Transform.LocalPosition = v).Of(Transform);
}
