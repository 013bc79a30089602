using Engine;
using Game.Foundation;
using RorirIzido;

namespace Game.Ui;

/// <summary>Two images, one over the other, by which one picture fades into the next.</summary>
public class ImageSpriteSmoothChanger : Component
{
    public Image m_Back, m_Front;
    public Color m_Clear = Color.White.WithAlpha(0), m_White = Color.White;

    public Rectangle rectTransform => Rectangle;

    /// <summary>At once.</summary>
    public void SetSprite(Sprite sprite)
    {
        (m_Back.Sprite, m_Front.Sprite) = (m_Front.Sprite, sprite);
        ShowFront();
    }

    public CTween Change(Sprite sprite, float time = 0.2f) => CTween.Group(
        CTween.Action(() =>
        {
            m_Back.Sprite = m_Front.Sprite;
            if (m_Front.Sprite != sprite)
            {
                m_Front.Sprite = sprite;
                m_Back.Color = m_White;
                m_Front.Color = m_Clear;
            }
        }),
        CTween.Do(m_Back.GetFade, m_Back.SetAlpha, 0, time),
        CTween.Do(m_Front.GetFade, m_Front.SetAlpha, 1, time));

    protected override void OnEnabled() => ShowFront();

    void ShowFront() => (m_Back.Color, m_Front.Color) = (m_Clear, m_White);
}
