/*
 * Makes the tween that CTweenView plays, from the group's current alpha to m_FadeValue.
 */
using Engine;

namespace OvellPlugins.Tweens.Views;

/// <summary>Fades the canvas group of its object in real time.</summary>
public class CTweenFadeView : CTweenView<float>
{
    public float m_FadeValue;

    CanvasGroup _canvasGroup;

    protected override void OnCreated() => _canvasGroup = Get<CanvasGroup>();

    /// <summary>
    /// CurrentTween chains calls onto the result, so a missing group gives an empty tween, not
    /// null.
    /// </summary>
    protected override CTween<float> GetTween(float? time = null) => _canvasGroup == null
        ? CTween.DoValue(0, static _ => { })
        : CTween.Do(_canvasGroup.Alpha, m_FadeValue, DurationOf(time), v => _canvasGroup.Alpha = v).SetUnscaledDeltaTime().Of(_canvasGroup);
}
