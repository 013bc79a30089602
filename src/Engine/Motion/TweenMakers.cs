/*
 * Builds tweens by pairing a function that reads a property as a Vector4 with one that writes it
 * back, and a Way that works out the values between. Each public method ends in the internal Make,
 * many through a private helper for one property, and Make wraps the pieces in a RunningChange and
 * returns the handle. Narrower values sit in the leading components with zeros behind them, so one
 * kind of Way serves numbers, vectors and colours alike. The read and write functions are static
 * and capture nothing; what they work on is handed to them as their first argument.
 */
using System.Numerics;

namespace Engine;

/// <summary>The tweens that things can be told to make. Each starts from the value found when it starts.</summary>
public static class TweenMakers
{
    // ---- places

    public static Tween MoveTo(this Transform transform, Vector3 position, float seconds) =>
        Make(transform, seconds, static t => V(t.Position), static (t, v) => t.Position = V(v), To(position));

    /// <summary>
    /// Y and Z are taken afresh at each write, so a tween of another axis can run at the same time;
    /// MoveTo writes all three and would override it.
    /// </summary>
    public static Tween MoveXTo(this Transform transform, float x, float seconds) =>
        Make(transform, seconds, static t => F(t.Position.X), static (t, v) => t.Position = t.Position with { X = v.X }, To(x));

    /// <summary>
    /// The height travels in the X component, where F puts every single number, hence v.X going
    /// into Y.
    /// </summary>
    public static Tween MoveYTo(this Transform transform, float y, float seconds) =>
        Make(transform, seconds, static t => F(t.Position.Y), static (t, v) => t.Position = t.Position with { Y = v.X }, To(y));

    /// <summary>Moves against the parent.</summary>
    public static Tween MoveLocalTo(this Transform transform, Vector3 position, float seconds) => Move(transform, seconds, To(position));

    public static Tween MoveLocalXTo(this Transform transform, float x, float seconds) =>
        Make(transform, seconds, static t => F(t.LocalPosition.X), static (t, v) => t.LocalPosition = t.LocalPosition with { X = v.X }, To(x));

    public static Tween MoveLocalYTo(this Transform transform, float y, float seconds) =>
        Make(transform, seconds, static t => F(t.LocalPosition.Y), static (t, v) => t.LocalPosition = t.LocalPosition with { Y = v.X }, To(y));

    /// <summary>
    /// The swings are drawn at this call from the current world's random source; only the start is
    /// read later. Vibrations count per second: 10 over 0.5 seconds give 5 steps, which are 4
    /// swings and the return to the start.
    /// </summary>
    public static Tween ShakePosition(this Transform transform, float seconds, Vector3 strength, int vibrations = 10, float randomness = 90, bool snaps = false, bool fades = true) =>
        Move(transform, seconds, SwingWay.Shake(strength, seconds, vibrations, randomness, snaps, fades));

    /// <summary>
    /// Writes the whole local position, so it contends with a local X or Y tween running on the
    /// same transform.
    /// </summary>
    static Tween Move(Transform transform, float seconds, Way way) =>
        Make(transform, seconds, static t => V(t.LocalPosition), static (t, v) => t.LocalPosition = V(v), way);

    // ---- sizes

    public static Tween ScaleTo(this Transform transform, float scale, float seconds) => transform.ScaleTo(new Vector3(scale), seconds);

    public static Tween ScaleTo(this Transform transform, Vector3 scale, float seconds) => Scale(transform, seconds, To(scale));

    public static Tween ScaleXTo(this Transform transform, float x, float seconds) =>
        Make(transform, seconds, static t => F(t.LocalScale.X), static (t, v) => t.LocalScale = t.LocalScale with { X = v.X }, To(x));

    public static Tween ScaleYTo(this Transform transform, float y, float seconds) =>
        Make(transform, seconds, static t => F(t.LocalScale.Y), static (t, v) => t.LocalScale = t.LocalScale with { Y = v.X }, To(y));

    /// <summary>
    /// Snapping stays off because it rounds the offset to whole numbers: a strength of 0.2 would
    /// round to 0 and show nothing.
    /// </summary>
    public static Tween ShakeScale(this Transform transform, float seconds, Vector3 strength, int vibrations = 10, float randomness = 90, bool fades = true) =>
        Scale(transform, seconds, SwingWay.Shake(strength, seconds, vibrations, randomness, false, fades));

    /// <summary>
    /// Nothing here is random. With the defaults over 1 second the offsets run 1, -0.9, 0.8 and so
    /// on, times the strength, down to 0; with elasticity 0 it never swings past the start.
    /// </summary>
    public static Tween PunchScale(this Transform transform, float seconds, Vector3 strength, int vibrations = 10, float elasticity = 1) =>
        Scale(transform, seconds, SwingWay.Punch(strength, seconds, vibrations, elasticity));

    static Tween Scale(Transform transform, float seconds, Way way) =>
        Make(transform, seconds, static t => V(t.LocalScale), static (t, v) => t.LocalScale = V(v), way);

    // ---- rotations, in degrees against the parent

    /// <summary>Turns the shortest way.</summary>
    public static Tween RotateTo(this Transform transform, Vector3 angles, float seconds) =>
        Make(transform, seconds,
            static t => new(t.LocalRotation.X, t.LocalRotation.Y, t.LocalRotation.Z, t.LocalRotation.W),
            static (t, v) => t.LocalRotation = new(v.X, v.Y, v.Z, v.W), TurnWay.To(Angles.ToRotation(angles)));

    /// <summary>Turns by that much from where it stands.</summary>
    public static Tween RotateBy(this Transform transform, Vector3 angles, float seconds) => Spin(transform, seconds, StraightWay.By(V(angles)));

    /// <summary>
    /// A strength along Z alone works too: with X at 0 the first swing is at 90 degrees and Z takes
    /// the sine, so it gets the full strength.
    /// </summary>
    public static Tween ShakeRotation(this Transform transform, float seconds, Vector3 strength, int vibrations = 10, float randomness = 90, bool fades = true) =>
        Spin(transform, seconds, SwingWay.Shake(strength, seconds, vibrations, randomness, false, fades));

    /// <summary>
    /// There is at least one swing however short the time: 10 vibrations over 0.1 seconds give 1,
    /// which is raised to 2 steps, out and back.
    /// </summary>
    public static Tween PunchRotation(this Transform transform, float seconds, Vector3 strength, int vibrations = 10, float elasticity = 1) =>
        Spin(transform, seconds, SwingWay.Punch(strength, seconds, vibrations, elasticity));

    /// <summary>
    /// Works on angles rather than on the quaternion, so that RotateBy with 360 passes through a
    /// full turn; the shortest turn to that same rotation would not move at all.
    /// </summary>
    static Tween Spin(Transform transform, float seconds, Way way) =>
        Make(transform, seconds, static t => V(t.LocalAngles), static (t, v) => t.LocalAngles = V(v), way);

    // ---- interface

    public static Tween FadeTo(this CanvasGroup group, float alpha, float seconds) =>
        Make(group, seconds, static g => F(g.Alpha), static (g, v) => g.Alpha = v.X, To(alpha));

    /// <summary>Changes how much of the image is shown, 0 to 1.</summary>
    public static Tween FillTo(this Image image, float amount, float seconds) =>
        Make(image, seconds, static i => F(i.FillAmount), static (i, v) => i.FillAmount = v.X, To(amount));

    // ---- looks

    public static Tween ColorTo(this Renderer renderer, Color color, float seconds) =>
        Make(renderer, seconds, static r => r.Color, static (r, v) => r.Color = v, StraightWay.To(color));

    /// <summary>
    /// Red, green and blue are taken afresh at each write, so they may change meanwhile; ColorTo
    /// writes the alpha as well and would contend with this.
    /// </summary>
    public static Tween FadeTo(this Renderer renderer, float alpha, float seconds) =>
        Make(renderer, seconds, static r => F(r.Color.A), static (r, v) => r.Color = r.Color.WithAlpha(v.X), To(alpha));

    /// <summary>Changes a named value for the shader, a number or a colour, wherever the material is used.</summary>
    public static Tween ParameterTo(this Material material, string name, Vector4 value, float seconds) =>
        Make(material, (material, name), seconds,
            static x => x.material.Parameters.TryGet(x.name, out Vector4 now) ? now : default,
            static (x, v) => x.material.Parameters.Set(x.name, v), StraightWay.To(value));

    /// <summary>The same for this renderer alone. It begins with the material's value where the renderer has none of its own.</summary>
    public static Tween ParameterTo(this Renderer renderer, string name, Vector4 value, float seconds) =>
        Make(renderer, (renderer, name), seconds,
            static x => ParameterOf(x.renderer, x.name),
            static (x, v) => x.renderer.Parameters.Set(x.name, v), StraightWay.To(value));

    static Vector4 ParameterOf(Renderer renderer, string name)
    {
        // The tween writes to the renderer's own parameters, so a later one must look here first
        // to go on from where the last one stopped.
        if (renderer.Parameters.TryGet(name, out Vector4 own))
            return own;
        // Comparing with true also covers a renderer without a material, where the call yields
        // null; the start is then zero in all components.
        return renderer.Material?.Parameters.TryGet(name, out Vector4 shared) == true ? shared : default;
    }

    /// <summary>
    /// For the usual case in which the object changed is also the one the tween belongs to.
    /// ParameterTo needs a name besides, so it passes the two separately.
    /// </summary>
    static Tween Make<T>(T target, float seconds, Func<T, Vector4> read, Action<T, Vector4> write, Way way) where T : EngineObject =>
        Make(target, target, seconds, read, write, way);

    /// <param name="read">Null where the way knows its start.</param>
    internal static Tween Make<T>(EngineObject? target, T thing, float seconds, Func<T, Vector4>? read, Action<T, Vector4> write, Way way) =>
        new(new RunningChange<T>(thing, seconds, read, write, way) { Target = target });

    /// <summary>
    /// Only the end is set here; the change is worked out as end minus start once the start has
    /// been read.
    /// </summary>
    static StraightWay To(float value) => StraightWay.To(F(value));
    static StraightWay To(Vector3 value) => StraightWay.To(V(value));
    /// <summary>
    /// The unused components are 0 in both start and end, so their change stays 0.
    /// </summary>
    static Vector4 F(float value) => new(value, 0, 0, 0);
    static Vector4 V(Vector3 value) => new(value, 0);
    static Vector3 V(Vector4 value) => new(value.X, value.Y, value.Z);
}
