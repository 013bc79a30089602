using System.Numerics;
using Engine;
using GameCore.Modules;

namespace GameCore;

/// <summary>The view of a block: one part for each layer, laid over each other.</summary>
public class BlockRealAttribute : RealAttribute, IHasDurability
{
    /// <summary>From the innermost layer on: its picture, and what flies when it is lost.</summary>
    public SpriteRenderer[] BlockParts = [];
    public Particles[] DestructionParticles = [];

    /// <summary>With the layer's number, the name of those in the pool.</summary>
    public string m_BangParticlesKey = "BlockDestroyParticles";

    /// <summary>The gold inside; other blocks have none.</summary>
    public SceneObject FlyAwayObject;

    int curDurability;

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        SetDurability(attribute.durability);
        for (var layer = 0; layer < DestructionParticles.Length; layer++)
            SharedParticles.Add(m_BangParticlesKey + layer, DestructionParticles[layer]);
    }

    public void SetDurability(int durability)
    {
        curDurability = durability;
        for (var layer = 0; layer < BlockParts.Length; layer++)
            BlockParts[layer].SceneObject.Active = layer < durability;
    }

    public SceneObject GetFlyObject() => FlyAwayObject;

    public override Tween? BlockDrag() => World.Tweens.AnyOf(Transform) ? null : Transform.PunchScale(0.25f, new Vector3(-0.05f), vibrations: 12);

    public override Tween? Decrease()
    {
        SpawnNPlayNDespawnDrops(SharedParticles, m_BangParticlesKey + (curDurability - 1));
        SetDurability(curDurability - 1);
        World.Tweens.CompleteOf(Transform);
        return Transform.PunchScale(0.3f, new Vector3(-0.14f), vibrations: 10, elasticity: 0.6f);
    }

    public override Tween? Destruction(float delay)
    {
        SpawnNPlayNDespawnDrops(SharedParticles, m_BangParticlesKey + 0);
        return Transform.ScaleTo(0, 0.12f).Eased(Ease.InBack).WhenCompleted(Destroy);
    }

    public override Tween? HideAttribute(float fadeTime)
    {
        SetDurability(0);
        return base.HideAttribute(fadeTime);
    }
}

/// <summary>A block that shows the power-up inside it.</summary>
public sealed class BombBlockRealAttribute : BlockRealAttribute
{
    public SpriteRenderer m_BombRenderer;

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        SetBombSprite(AttributeManager.Data.GetData(AttributeType.BangPowerup).presentation_image[(int)BlockImagineModule.PowerupIn(attribute)]);
    }

    public void SetBombSprite(Sprite sprite) => m_BombRenderer.Sprite = sprite;
}
