using System;
using System.Globalization;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>A picture with a "+3" that rises from the board and fades: what an event has gained there.</summary>
public abstract class RisingScore : Component
{
    const float GrowTime = 0.25f, StayTime = 0.45f, FadeTime = 0.3f;

    public TextMesh m_Text;
    public SpriteRenderer m_Renderer;

    protected void Rise(float delay, Vector2 from, float height, int count, Action onComplete)
    {
        m_Text.Content = "+" + count.ToString(CultureInfo.InvariantCulture);
        m_Text.Color = m_Text.Color.WithAlpha(1);
        m_Renderer.Color = m_Renderer.Color.WithAlpha(1);
        Transform.Position = new(from, 0);
        Transform.LocalScale = Vector3.Zero;
        new Sequence()
            .Insert(delay, Transform.MoveYTo(from.Y + height, GrowTime + StayTime + FadeTime).Eased(Ease.Linear))
            .Insert(delay, Transform.ScaleTo(1, GrowTime).Eased(Ease.OutQuad))
            .Insert(delay + GrowTime + StayTime, m_Renderer.FadeTo(0, FadeTime).Eased(Ease.Linear))
            .Insert(delay + GrowTime + StayTime, m_Text.FadeTo(0, FadeTime).Eased(Ease.Linear))
            .AppendCallback(onComplete)
            .Of(this);
    }
}
