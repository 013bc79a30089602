/*
 * Makes tweens for the scale of a transform and the alpha of a canvas group. The forms that take
 * plain numbers spread them over all three axes and pass them on to the vector forms.
 */
using System.Numerics;
using Engine;

namespace OvellPlugins.Tweens.Extentions;

// What this copy of the tween engine has for itself.
partial class CTweenExtentions
{
    /// <summary>Scales evenly.</summary>
    public static CTween<Vector3> DoScale(this Transform t, float value, float duration) => t.DOScale(new Vector3(value), duration);

    /// <inheritdoc cref="DoScale(Transform, float, float)"/>
    public static CTween<Vector3> DoScale(this Transform t, float from, float to, float duration) =>
        t.DOScale(new Vector3(from), new Vector3(to), duration);

    /// <summary>
    /// The start is given as a getter, unlike in CTweenFadeView, which reads the alpha once, when
    /// it makes the tween.
    /// </summary>
    public static CTween<Vector3> DOScale(this Transform t, Vector3 value, float duration) =>
        CTween.Do(() => t.LocalScale, v => t.LocalScale = v, value, duration).Of(t);

    /// <inheritdoc cref="DoScale(Transform, float, float)"/>
    public static CTween<Vector3> DOScale(this Transform t, float from, float to, float duration) => t.DoScale(from, to, duration);

    public static CTween<float> DOFade(this CanvasGroup cg, float value, float duration) =>
        CTween.Do(() => cg.Alpha, v => cg.Alpha = v, value, duration).Of(cg);
}
