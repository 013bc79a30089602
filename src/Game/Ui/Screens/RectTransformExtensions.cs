/*
 * Sets or animates one edge at a time, leaving the other coordinate of the same offset as it was.
 */
using Engine;
using RorirIzido;

namespace Game.Ui;

/// <summary>The distances of a rectangle's edges from its anchors, counted inwards.</summary>
public static class RectTransformExtensions
{
    public static void SetLeft(this Rectangle rt, float left) => rt.OffsetMin = rt.OffsetMin with { X = left };
    /// <summary>
    /// The upper offset grows outwards, so the sign is turned: 10 is stored as -10 and pulls the
    /// edge inwards.
    /// </summary>
    public static void SetRight(this Rectangle rt, float right) => rt.OffsetMax = rt.OffsetMax with { X = -right };
    public static void SetTop(this Rectangle rt, float top) => rt.OffsetMax = rt.OffsetMax with { Y = -top };
    public static void SetBottom(this Rectangle rt, float bottom) => rt.OffsetMin = rt.OffsetMin with { Y = bottom };

    /// <summary>
    /// The start is read when this is called, not when the tween plays.
    /// </summary>
    public static CTween<float> DoLeft(this Rectangle rt, float left, float duration) => CTween.Do(rt.OffsetMin.X, left, duration, rt.SetLeft).Of(rt);
    public static CTween<float> DoRight(this Rectangle rt, float right, float duration) => CTween.Do(-rt.OffsetMax.X, right, duration, rt.SetRight).Of(rt);
}
