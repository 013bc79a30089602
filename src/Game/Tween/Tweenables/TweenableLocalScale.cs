/*
 * Lets a tween read and write a transform's local scale, reading zero once the transform is gone.
 */
using System.Numerics;
using Engine;

namespace RorirIzido.Extentions;

public class TweenableLocalScale(Transform context) : TweenableContext<Vector3, Transform>(context, missing: Vector3.Zero)
{
    protected override Vector3 Value
    {
        get => Context.LocalScale;
        set => Context.LocalScale = value;
    }
}
