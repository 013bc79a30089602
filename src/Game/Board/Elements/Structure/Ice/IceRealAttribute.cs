using System.Numerics;
using Engine;
using Game.Foundation;

namespace GameCore;

/// <summary>The view of ice. It lies behind its gem and before it, so its parts are drawn apart, in no group.</summary>
public sealed class IceRealAttribute : RealAttribute, IHasDurability
{
    const int BehindGem = -2;

    /// <summary>One look for each thickness. Of two or more parts, the first lies behind the gem.</summary>
    public SceneObject[] m_DurabiltyObjects = [];

    /// <summary>The shards, by the layers that a hit leaves.</summary>
    public Particles[] m_DurabiltyParticles = [];

    public Particles m_ShineParticles;

    /// <summary>When the player tries to move the gem.</summary>
    public Particles m_TapParticles;

    /// <summary>Seconds in which it is squashed, and springs back.</summary>
    public float T0 = 0.1f, T2 = 0.15f;

    public int Durability = 3;

    Tween shake;

    public override void Init(Attribute attribute)
    {
        data = attribute.data;
        SetDurability(attribute.durability);
        SetDurabilityLevel(Durability);
    }

    public void SetDurability(int durability) => Durability = durability;

    void SetDurabilityLevel(int layers)
    {
        for (var i = 0; i < m_DurabiltyObjects.Length; i++)
            m_DurabiltyObjects[i].Active = layers == i + 1;
    }

    public override void RaiseOrder(int by) => SetOrder(DefaultOrder + by);

    public override void SetOrder(int order)
    {
        foreach (var look in m_DurabiltyObjects)
            foreach (var part in look.Children)
                part.Get<SpriteRenderer>().Order = look.Children.Count > 1 && part.SiblingIndex == 0 ? BehindGem : order;
    }

    /// <summary>Freezes over.</summary>
    public override Tween? FirstCreate()
    {
        var sequence = new Sequence();
        foreach (var part in SceneObject.FindAll<SpriteRenderer>())
        {
            part.Parameters.Set("_Fade", 1);
            sequence.Insert(0, part.TweenProperty("_Fade", 1, 0, 1));
        }
        return sequence;
    }

    /// <summary>Shakes together with its gem.</summary>
    public override Tween? BlockDrag()
    {
        // What falls can't shake: it would end where it began.
        if (World.Tweens.AnyOf(Transform.Parent))
            return null;
        Burst(m_TapParticles);
        return shake = Transform.Parent.ShakePosition(0.2f, new Vector3(0.1f, 0, 0), vibrations: 20);
    }

    public override Tween? Decrease() => DecreaseTween(Durability - 1);

    public override Tween? Destruction(float delay) => DecreaseTween(0).AppendCallback(Destroy);

    public void PlayDecrease() => DecreaseTween(--Durability);

    /// <summary>Lasts until the layer breaks; the ice then springs back by itself.</summary>
    Sequence DecreaseTween(int target)
    {
        shake.Complete();
        World.Tweens.CompleteOf(Transform);
        var height = Transform.LocalPosition.Y;
        return new Sequence()
            .Append(Transform.ScaleTo(new Vector3(1.2f, 0.8f, 1), T0).Eased(Ease.InQuad))
            .Join(Transform.MoveLocalYTo(height - 0.2f, T0).Eased(Ease.InQuad))
            .AppendCallback(() =>
            {
                Burst(m_DurabiltyParticles[target]);
                Burst(m_ShineParticles);
                SetDurabilityLevel(target);
                Transform.ScaleTo(1, T2).Eased(Ease.OutBack, 3.5f);
                Transform.MoveLocalYTo(height, T2).Eased(Ease.OutBack, 3.5f);
            });
    }

    public override Tween? HideAttribute(float fadeTime)
    {
        SetDurabilityLevel(0);
        return null;
    }
}
