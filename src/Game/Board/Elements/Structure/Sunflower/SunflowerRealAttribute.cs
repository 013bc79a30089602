/*
 * Draws a sunflower by the hits it still needs, one less than the attribute's durability.
 */
using Engine;

namespace GameCore;

public sealed class SunflowerRealAttribute : RealAttribute, IHasDurability
{
    /// <summary>The hits that it still needs.</summary>
    public int Durability = 2;

    /// <summary>The frames in which it opens, by the hits that it needs before them.</summary>
    public SpritesDictionary m_Dictionary = [];

    /// <summary>Seconds.</summary>
    public float m_FrameTime;

    public SpriteRenderer m_Flower;
    public Particles m_Petals;

    public override void Init(Attribute attribute)
    {
        ren = m_Flower;
        base.Init(attribute);
        SetDurability(attribute.durability);
    }

    public void SetDurability(int durability)
    {
        Durability = durability - 1;
        // Durability 3 needs 2 hits and shows the first frame of entry 2. Durability 1 needs none,
        // and as no frames follow, the last one of entry 1 stands for the bloom.
        ren.Sprite = Durability > 0 ? m_Dictionary[Durability][0] : m_Dictionary[1][^1];
    }

    public override Tween? BlockDrag() => ren.Transform.Squash();

    public override Tween? Decrease()
    {
        Burst(m_Petals);
        return ren.Transform.JellyBounce(0.15f).Insert(0, ren.PlayFrames(m_Dictionary[Durability], m_FrameTime));
    }

    /// <summary>
    /// Entry 2 holds the frames that lead to half open, so played backwards they close the flower
    /// again.
    /// </summary>
    public override Tween? Increase() => ren.PlayFramesBack(m_Dictionary[2], m_FrameTime);
}
