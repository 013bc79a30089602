using System;
using System.Numerics;
using Engine;

namespace Velmora.TowerOfChampions.View;

/// <summary>Moves a picture whose pivot is at its foot.</summary>
public static class AnimationAvatarJump
{
    public static Sequence Sit(Transform target) => new Sequence().Append(target.ScaleYTo(0.95f, 0.1f)).Append(target.ScaleYTo(1, 0.1f));

    /// <summary>Leaps to a place, and hangs there afterwards. The power says how far it rises above the higher of both ends, in units of the world.</summary>
    public static Sequence Jump(Transform target, Transform endValue, float jumpPower, float duration)
    {
        var up = endValue.Position.Y > target.Position.Y;
        var (rise, height) = up ? (0.7f, 1.2f * jumpPower) : (0.5f, 0.8f * jumpPower);

        // The tower may move meanwhile, so the way is counted from the place.
        var (start, peak) = (Vector3.Zero, 0f);
        return new Sequence().Append(Tween.Value(0, 1, duration, part =>
        {
            if (target.Parent != endValue)
            {
                target.SceneObject.SetParent(endValue.SceneObject);
                start = target.LocalPosition;
                peak = Math.Max(start.Y, 0) + height / endValue.Scale.Y;
            }
            var y = part < rise
                ? float.Lerp(start.Y, peak, Ease.OutQuad.At(part / rise))
                : float.Lerp(peak, 0, Ease.InQuad.At((part - rise) / (1 - rise)));
            target.LocalPosition = new(start.X * (1 - part), y, 0);
        }).Eased(Ease.Linear));
    }
}
