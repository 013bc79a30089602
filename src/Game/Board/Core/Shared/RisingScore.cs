using System;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>A picture with a "+3" that rises from the board and fades: what an event has gained there.</summary>
public abstract class RisingScore : Component
{
    const float GrowTime = 0.25f, StayTime = 0.45f, FadeTime = 0.3f;

    /// <summary>Seconds until one has left room for the next, and the cells that one takes.</summary>
    const float Apart = 0.4f, Width = 0.7f;

    public TextMesh m_Text;
    public SpriteRenderer m_Renderer;

    Vector2 start;
    double startsAt;

    protected void Rise(float delay, Vector2 from, float height, int count, Action onComplete)
    {
        m_Text.Content = "+" + count.ToString(CultureInfo.InvariantCulture);
        m_Text.Color = m_Text.Color.WithAlpha(1);
        m_Renderer.Color = m_Renderer.Color.WithAlpha(1);
        Transform.Position = new(from, 0);
        Transform.LocalScale = Vector3.Zero;
        delay = WaitForOthers(delay, from);
        new Sequence()
            .Insert(delay, Transform.MoveYTo(from.Y + height, GrowTime + StayTime + FadeTime).Eased(Ease.Linear))
            .Insert(delay, Transform.ScaleTo(1, GrowTime).Eased(Ease.OutQuad))
            .Insert(delay + GrowTime + StayTime, m_Renderer.FadeTo(0, FadeTime).Eased(Ease.Linear))
            .Insert(delay + GrowTime + StayTime, m_Text.FadeTo(0, FadeTime).Eased(Ease.Linear))
            .AppendCallback(onComplete)
            .Of(this);
    }

    /// <summary>Scores of the same place rise one after the other.</summary>
    float WaitForOthers(float delay, Vector2 from)
    {
        (start, startsAt) = (from, World.Time.Now + delay);
        var others = World.FindAll<RisingScore>().Where(other => other != this && Vector2.Distance(other.start, from) < Width);
        foreach (var other in others.OrderBy(other => other.startsAt))
            if (Math.Abs(other.startsAt - startsAt) < Apart)
                startsAt = other.startsAt + Apart;
        return (float)(startsAt - World.Time.Now);
    }
}
