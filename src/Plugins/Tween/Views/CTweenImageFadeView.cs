/*
 * Fades m_Target to m_FadeValue when CTweenView plays it, and can switch an image on or off at
 * once.
 */
using Engine;
using OvellPlugins.Tweens.Extentions;

namespace OvellPlugins.Tweens.Views;

public class CTweenImageFadeView : CTweenView<Color>
{
    public Image m_Target;
    public float m_FadeValue;

    /// <summary>
    /// Without a target, a tween of no length that writes nothing takes its place.
    /// </summary>
    protected override CTween<Color> GetTween(float? time = null) => m_Target == null
        ? CTween.Do(Color.White, Color.White, 0, static _ => { })
        : m_Target.DOFade(m_FadeValue, DurationOf(time));

    /// <summary>Shows or hides the image of the view's own object.</summary>
    [Operation]
    public void SetVisibility(bool state)
    {
        if (Get<Image>() is { } image)
            image.Enabled = state;
    }
}
