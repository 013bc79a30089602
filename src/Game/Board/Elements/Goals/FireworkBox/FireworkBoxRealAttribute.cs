using System.Collections.Generic;
using System.Numerics;
using Engine;
using GameCore.Modules;

namespace GameCore;

public sealed class FireworkBoxRealAttribute : BuriedRealAttribute
{
    public Projectile m_PetardPrefab;

    /// <summary>Each petard takes one of them.</summary>
    public List<Sprite> m_PetardSprites = [];

    public Particles m_BangParticleSystem;

    public int petardsCount => Footprint.Points.Count;

    /// <summary>Shakes, and is about to burst.</summary>
    public Sequence OpenBoxTween() => Wobble(Swing, ((Buried)Footprint).IsVerical ? 0 : 270)
        .Insert(4 * Swing - 0.05f, Transform.ScaleTo(new Vector3(0.8f, 1.1f, 1), 0.8f * Swing).Eased(Ease.InOutQuad))
        .Insert(5 * Swing - 0.05f, Transform.ScaleTo(new Vector3(1.2f, 1, 1), 0.8f * Swing).Eased(Ease.InOutQuad));

    public Projectile NewPetard()
    {
        var petard = m_PetardPrefab.SceneObject.Clone(Transform.Position, Quaternion.Identity).Get<Projectile>();
        petard.Picture.Sprite = m_PetardSprites[World.Random.Range(0, m_PetardSprites.Count)];
        return petard;
    }

    public override Tween? Destruction(float delay)
    {
        m_BangParticleSystem.PlayCopy(Transform.Position).Transform.LocalScale = new Vector3(1.5f * ScaleFactor);
        return base.Destruction(delay);
    }
}
