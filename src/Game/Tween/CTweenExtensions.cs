using System.Numerics;
using Engine;

namespace RorirIzido.Extentions;

// What this copy of the tween engine has for itself.
partial class CTweenExtensions
{
    /// <summary>Scales evenly. Lasts its time also when the object is gone.</summary>
    public static CTween<Vector3> DoScale(this Transform t, float value, float duration) => t.DOScale(new Vector3(value), duration);

    /// <inheritdoc cref="DoScale(Transform, float, float)"/>
    public static CTween<Vector3> DoScale(this Transform t, float from, float to, float duration) =>
        CTween.Do(new Vector3(from), new Vector3(to), duration, new TweenableLocalScale(t).SetValue);

    /// <summary>Lasts its time also when the object is gone.</summary>
    public static CTween<Vector3> DOScale(this Transform t, Vector3 value, float duration)
    {
        var scale = new TweenableLocalScale(t);
        return CTween.Do(scale.GetValue, scale.SetValue, value, duration);
    }

    /// <summary>Moves up by that much, to where the object would come from its present place.</summary>
    public static CTween<Vector3> DOLocalMoveY(this Transform t, float value, float duration) =>
        t.DOLocalMove(t.LocalPosition + new Vector3(0, value, 0), duration);

    public static CTween<float> DoFade(this CanvasGroup cg, float value, float duration)
    {
        var alpha = new TweenableCanvasGroup(cg) { AutoDestroyTween = true };
        var tween = CTween.Do(alpha.GetValue, alpha.SetValue, value, duration);
        alpha.TweenID = tween.ID;
        return tween;
    }

    public static CTween<Color> DoFade(this Text text, float value, float duration) => text.DOFade(value, duration);

    public static CTween<Color> DoFade(this Text text, float from, float value, float duration) => text.DOFade(from, value, duration);

    public static CTween<Color> DOFade(this Outline outline, float value, float duration) =>
        CTween.Do(() => outline.Color, v => outline.Color = v, outline.Color.WithAlpha(value), duration).Of(outline);
}
