/*
 * Builds the tweens that close and open a circle over the screen, with a caption that appears only
 * while the circle is full. The image's shader gets the fill and the screen's aspect as
 * parameters, and the camera taken in Initilize supplies the size in pixels.
 */
using Engine;
using Game.Foundation;
using RorirIzido;

namespace RarozUzod;

/// <summary>Covers the screen with a circle that its shader draws, and shows a caption on it.</summary>
public class ScreenCircleFade : Component
{
    public const float m_FillTime = 0.8f, m_TextTime = 0.25f;

    public RawImage m_Image;
    public Text m_Text;

    Camera m_Camera;
    int m_Width, m_Height;
    float m_Aspect;
    bool m_Inited;

    /// <summary>
    /// Only the first call has an effect. SetCircleFill reads the camera, so calling it directly
    /// must come after this.
    /// </summary>
    public void Initilize()
    {
        if (m_Inited)
            return;
        (m_Inited, m_Camera) = (true, World.Camera);
        SetCircleFill(0);
    }

    public CTween FadeTween(string text, bool activate, float fill_fade_time = m_FillTime, float text_fade_time = m_TextTime)
    {
        Initilize();
        // Covering fills the circle and then shows the caption; uncovering runs the same steps in
        // reverse, with the easing mirrored.
        var change = activate
            ? CTween.Queue(CTween.DoValue(fill_fade_time, SetCircleFill).SetEase(CTweenEase.EaseOutQuad), CTween.DoValue(text_fade_time, SetTextAlpha))
            : CTween.Queue(CTween.DoValueInvert(text_fade_time, SetTextAlpha), CTween.DoValueInvert(fill_fade_time, SetCircleFill).SetEase(CTweenEase.EaseInQuad));
        return CTween.Queue()
            .AppendCallback(() =>
            {
                (m_Text.Content, m_Image.Enabled) = (text, true);
                // Set before the change starts, so that the caption does not show while the circle
                // is still growing.
                SetTextAlpha(activate ? 0 : 1);
            })
            .Append(change)
            .AppendCallback(() => m_Image.Enabled = activate);
    }

    // The window may have another shape each time, and the circle is to stay round.
    public void SetCircleFill(float fill)
    {
        (m_Width, m_Height) = ((int)m_Camera.PixelSize.X, (int)m_Camera.PixelSize.Y);
        // The cast comes before the division; in whole numbers 1920 / 1080 would give 1.
        m_Aspect = (float)m_Width / m_Height;
        m_Image.Parameters.Set("_Aspect", m_Aspect);
        m_Image.Parameters.Set("_Fade", fill);
    }

    public void SetTextAlpha(float alpha) => m_Text.SetAlpha(alpha);
}
