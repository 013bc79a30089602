using Engine;

namespace GameCore;

/// <summary>The view of the carpet below a piece.</summary>
public sealed class IvyRealAttribute : RealAttribute
{
    public Particles m_DestroyParticles;

    /// <summary>The board doesn't wait for it.</summary>
    public override Tween? Create()
    {
        ren.SetFade(1);
        Expect(() => ren.FillCell(1, 0, 0.7f))();
        return null;
    }

    public override Tween? Destruction(float delay)
    {
        Burst(m_DestroyParticles);
        return new Sequence().Append(ren.FillCell(0, 1, 0.5f)).AppendCallback(Destroy);
    }
}

/// <summary>The view of what has grown over a piece.</summary>
public sealed class IvyUpperRealAttribute : RealAttribute
{
    /// <summary>Under 0, the frames of its growth.</summary>
    public SpritesDictionary m_Dictionary = [];

    /// <summary>Seconds.</summary>
    public float m_FrameTime = 0.02f;

    public Particles m_DestroyParticles;

    public override Tween? Create()
    {
        ren.Sprite = m_Dictionary[0][0];
        Expect(() => ren.PlayFrames(m_Dictionary[0], m_FrameTime))();
        return null;
    }

    public override Tween? BlockDrag() => Transform.JellyBounce(0.15f);

    public override Tween? Destruction(float delay)
    {
        Burst(m_DestroyParticles);
        return new Sequence().Append(ren.PlayFramesBack(m_Dictionary[0], m_FrameTime)).AppendCallback(Destroy);
    }
}
