using System.Numerics;
using Engine;

namespace Game.Foundation;

public static class TransformExtention
{
    /// <summary>Degrees; any turn about x and y is lost.</summary>
    public static void SetLocalZAngle(this Transform transform, float value) => transform.LocalAngles = new(0, 0, value);

    public static void SetScale(this Transform transform, float value) => transform.LocalScale = new(value);

    /// <summary>Takes over place, rotation and size in the world; the parent stays.</summary>
    public static Transform CopyFrom(this Transform trans, Transform source)
    {
        trans.CopyWorldFrom(source);
        return trans;
    }

    /// <summary>Moves the object to the middle of a parent, at that parent's scale; its rotation in the world stays.</summary>
    /// <returns>Nothing when one of them is missing.</returns>
    public static T SetAnIdenticalParent<T>(this T target, Transform parent) where T : Component
    {
        if (target == null || parent == null)
            return null;
        target.SceneObject.SetParent(parent.SceneObject);
        target.Transform.LocalScale = Vector3.One;
        target.Transform.LocalPosition = Vector3.Zero;
        return target;
    }
}
