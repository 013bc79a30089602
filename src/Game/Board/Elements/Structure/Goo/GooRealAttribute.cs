using System;
using System.Collections.Generic;
using Engine;
using MatchAudio;

namespace GameCore;

/// <summary>The view of goo: it forms and melts in blotches, and the piece below shows through.</summary>
public sealed class GooRealAttribute : RealAttribute, IHasDurability
{
    const float FormingTime = 0.7f, MeltingTime = 0.5f;

    public int Durability = 2;
    public Particles m_Explode, m_Creation, m_TapParticles;
    public string m_ExplodeKey = "m_ExplodeParticles", m_CreationKey = "m_CreationParticles", m_TapParticlesKey = "m_TapParticles";

    /// <summary>Other pictures for the lower level; one is taken by chance.</summary>
    public List<Sprite> m_Skins = [];

    /// <summary>For each level its picture, and its shape.</summary>
    public SpriteRenderer[] m_DurabilityRenderers = [];
    public Sprite[] m_GooMasks = [];

    public SpriteRenderer m_Lv2ShadowRenderer, m_MaskedSpriteRenderer;
    public SpriteMask m_Mask;
    public SoundController m_Tap, m_Form;

    /// <summary>It covers its cell now.</summary>
    public event Action OnFilled;

    public bool ShowsPiece => m_MaskedSpriteRenderer.Enabled;

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        SetDurability(attribute.durability);
        if (m_Skins.Count > 0)
            m_DurabilityRenderers[0].Sprite = m_Skins[World.Random.Range(0, m_Skins.Count)];
        ClearMaskedSprite();
        SharedParticles.Add(m_ExplodeKey, m_Explode);
        SharedParticles.Add(m_CreationKey, m_Creation);
        SharedParticles.Add(m_TapParticlesKey, m_TapParticles);
    }

    public void SetDurability(int durability)
    {
        Durability = durability;
        for (var level = 0; level < m_DurabilityRenderers.Length; level++)
            m_DurabilityRenderers[level].Enabled = level == durability - 1;
        m_Lv2ShadowRenderer.Enabled = durability > 1;
        m_Mask.Sprite = m_GooMasks[durability - 1];
    }

    public void SetMaskedSprite(Sprite sprite) => (m_MaskedSpriteRenderer.Sprite, m_MaskedSpriteRenderer.Enabled) = (sprite, sprite is not null);

    public void ClearMaskedSprite() => SetMaskedSprite(null);

    /// <summary>The board doesn't wait for it.</summary>
    public override Tween? Create()
    {
        Expect(FirstCreate)();
        return null;
    }

    public override Tween? FirstCreate()
    {
        m_DurabilityRenderers[Durability - 1].SetFade(1);
        m_Lv2ShadowRenderer.Color = m_Lv2ShadowRenderer.Color.WithAlpha(0);
        return new Sequence()
            .AppendCallback(() =>
            {
                m_Form.PlayOneShotIfAny();
                SpawnNPlayNDespawnDrops(SharedParticles, m_CreationKey);
            })
            .Append(FillCell(1, 0, FormingTime, Durability - 1))
            .Join(m_Lv2ShadowRenderer.FadeTo(1, FormingTime))
            .AppendCallback(() => OnFilled?.Invoke());
    }

    public override Tween? BlockDrag()
    {
        m_Tap.PlayIfAny();
        SpawnNPlayNDespawnDrops(SharedParticles, m_TapParticlesKey);
        return null;
    }

    public override Tween? Decrease()
    {
        SpawnNPlayNDespawnDrops(SharedParticles, m_ExplodeKey);
        (m_Lv2ShadowRenderer.Enabled, m_DurabilityRenderers[0].Enabled) = (false, true);
        return FillCell(0, 1, MeltingTime, 1);
    }

    public override Tween? Destruction(float delay)
    {
        SetDurability(1);
        SpawnNPlayNDespawnDrops(SharedParticles, m_ExplodeKey);
        ClearMaskedSprite();
        return new Sequence().Append(FillCell(0, 1, MeltingTime, 0)).AppendCallback(Destroy);
    }

    Tween FillCell(float from, float to, float time, int index) => m_DurabilityRenderers[index].FillCell(from, to, time);
}
