using System.Numerics;
using Engine;

namespace RorirIzido;

/// <summary>Moves the anchors of a rectangle, which keeps its place between them.</summary>
public class CTweenMoveFromToAnchors : CTweenView<float>
{
    public Vector2 m_StartMin;
    public Vector2 m_StartMax;
    public Vector2 m_EndMin;
    public Vector2 m_EndMax;
    public Rectangle m_RectTransform;

    /// <summary>Brings the anchors to their start at once.</summary>
    public override CTween<float> GetTween(float? time = null)
    {
        Place(0);
        return CTween.DoValue(DurationOf(time), Place).Of(m_RectTransform);
    }

    void Place(float way) => m_RectTransform.SetAnchors(
        Vector2.Lerp(m_StartMin, m_EndMin, way), Vector2.Lerp(m_StartMax, m_EndMax, way));
}
