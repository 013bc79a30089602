using System;
using Engine;
using GlobalExtentions.Math;

namespace Meta.Rooms;

public enum TypeFader { OutUp = 0, InUp = 1 }

/// <summary>Fades a figure in quickly, or out slowly.</summary>
public class SkeletalAlphaFader : Component
{
    const string m_StraightAlpha = "_Alpha";

    Renderer m_Renderer;
    Action m_EndOut;
    bool m_IsFading;
    float speed;

    // The first is the opacity that it has, the second the one that it nears.
    float endAlpha = 1, startAlpha;

    /// <param name="resetOut">Whoever waits for an earlier fade hears of its end now.</param>
    public void LoadSkeletal(Renderer renderer, Action endOut, bool resetOut, TypeFader typeFader)
    {
        if (resetOut)
            m_EndOut?.Invoke();
        var comes = typeFader == TypeFader.InUp;
        endAlpha = comes ? 1 : 0;
        startAlpha = comes ? 0 : 1;
        speed = comes ? 1 / 0.35f : 1 / 0.1f;
        m_EndOut = endOut;
        m_Renderer = renderer;
        m_IsFading = true;
    }

    protected override void OnFrame()
    {
        if (!m_IsFading)
            return;
        if (endAlpha.IsNear(startAlpha))
        {
            var then = m_EndOut;
            (m_IsFading, m_EndOut) = (false, null);
            then?.Invoke();
            return;
        }
        var step = speed * World.Time.Delta;
        endAlpha += System.Math.Clamp(startAlpha - endAlpha, -step, step);
        m_Renderer.Parameters.Set(m_StraightAlpha, endAlpha);
    }
}
