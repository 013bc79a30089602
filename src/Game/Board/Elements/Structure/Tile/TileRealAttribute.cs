using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>The view of a roof tile, with or without its upper grade.</summary>
public sealed class TileRealAttribute : RealAttribute, IHasDurability
{
    public SpriteRenderer m_UpperGradeRenderer;

    /// <summary>What flies when the tile breaks, and when its upper grade does.</summary>
    public Particles[] m_LvlParticles = [];

    /// <summary>The upper grade takes one by chance.</summary>
    public Sprite[] m_UpperSprites = [];

    // The names of the particles in the pool.
    public string lvl1DurabilityKey = "lvl1_Tile", lvl2DurabilityKey = "lvl2_Tile";

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        SharedParticles.Add(lvl1DurabilityKey, m_LvlParticles[0]);
        SharedParticles.Add(lvl2DurabilityKey, m_LvlParticles[1]);
        m_UpperGradeRenderer.Sprite = m_UpperSprites.Random();
        SetDurability(attribute.durability);
    }

    public void SetDurability(int durability) => m_UpperGradeRenderer.Enabled = durability > 1;

    public override Tween? BlockDrag() => Transform.Waggle();

    public override Tween? Decrease()
    {
        SpawnNPlayNDespawnDrops(SharedParticles, lvl2DurabilityKey);
        return new Sequence().Append(m_UpperGradeRenderer.FadeTo(0, 0.3f)).Join(Transform.PunchScale(0.3f, new Vector3(-0.1f), elasticity: 0.5f));
    }

    public override Tween? Destruction(float delay)
    {
        SpawnNPlayNDespawnDrops(SharedParticles, lvl1DurabilityKey);
        return base.Destruction(delay);
    }
}
