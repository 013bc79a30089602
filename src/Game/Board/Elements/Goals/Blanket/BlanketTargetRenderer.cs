using System.Globalization;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>A blanket's counter of one colour.</summary>
public sealed class BlanketTargetRenderer : Component
{
    const float FlashTime = 0.15f;

    /// <summary>The gem; the badge, which holds the number and the check mark.</summary>
    public SpriteRenderer targetRenderer, counter1Renderer;
    public TextMesh m_CounterText;
    public SpriteRenderer m_CheckMark;

    Tween pulse;

    public PureGemColors TargetColor { get; private set; }

    /// <summary>The number that it shows, and what is left of that when the gems on their way have arrived.</summary>
    public int Shown { get; private set; }
    public int Wanted { get; set; }

    public void SetTarget(Sprite sprite, PureGemColors color, int count)
    {
        targetRenderer.Sprite = sprite;
        TargetColor = color;
        Wanted = count;
        SetCounterText(count);
    }

    public void SetCounterText(int count)
    {
        Shown = count;
        m_CounterText.Content = count.ToString(CultureInfo.InvariantCulture);
        m_CounterText.Enabled = counter1Renderer.Enabled = count > 0;
        m_CheckMark.Enabled = count <= 0;
    }

    /// <summary>Where gems fly to.</summary>
    public Vector3 GetTargetRenderer() => targetRenderer.Transform.Position;

    /// <summary>Shakes the gem, unless it shakes already.</summary>
    public Tween? Decrease() => World.Tweens.AnyOf(targetRenderer.Transform)
        ? null
        : targetRenderer.Transform.ShakePosition(0.2f, new Vector3(0.2f, 0, 0), vibrations: 20);

    /// <summary>A gem has arrived.</summary>
    public void DecreaseCounter()
    {
        SetCounterText(Shown - 1);
        Decrease();
        pulse.Complete();
        pulse = counter1Renderer.Transform.ScaleTo(1.2f, FlashTime).Looped(2, LoopKind.ThereAndBack);
    }
}
