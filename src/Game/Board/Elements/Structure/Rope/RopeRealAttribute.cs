using System;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>The view of a rope on the border of its cell, with a pin at each end and one bead for each hit that it still takes.</summary>
public sealed class RopeRealAttribute : RealAttribute, IHasDurability
{
    /// <summary>For the right and the left side, and for the upper and the lower one.</summary>
    public Sprite Horizontal, Vertical;

    /// <summary>The markers are its children.</summary>
    public SpriteRenderer m_Rope;

    /// <summary>By durability, from 1 on; drawn for a rope that hangs.</summary>
    public SceneObject[] m_DurabilitySprites = [];

    /// <summary>Hundredths of a unit.</summary>
    public float m_CellSize = 151;

    /// <summary>The upper or left one first.</summary>
    public SpriteRenderer[] pins = [];

    public Particles m_DecreaseParticles, m_DestroyParticles;

    // Their names in the pool.
    public string DecreaseKey = "decrease_rope", DestroyKey = "destroy_rope";

    /// <summary>A swap across it was refused.</summary>
    public event Action OnBlockDragAction;

    int Durability;
    bool is_hor;

    /// <summary>Where the pins stand: the cell's upper left corner is (0, 0), its lower right one (1, 1).</summary>
    public Point[] Corners { get; private set; }

    public override void Init(Attribute attribute)
    {
        ren = m_Rope;
        base.Init(attribute);
        var side = attribute.SpecialDirection;
        var size = m_CellSize / 100;
        is_hor = side is Direction.Right or Direction.Left;
        ren.Sprite = is_hor ? Horizontal : Vertical;
        ren.Transform.LocalPosition = Point.FromDirection(side).ToVector3() * size / 2;
        foreach (var marker in m_DurabilitySprites)
            marker.Transform.LocalAngles = new Vector3(0, 0, is_hor ? 0 : 90);

        var first = new Point(side == Direction.Down ? 1 : 0, side == Direction.Right ? 1 : 0);
        Corners = [first, first + (is_hor ? Point.Down : Point.Right)];
        for (var i = 0; i < pins.Length; i++)
            pins[i].Transform.LocalPosition = size * (Corners[i].ToVector3() + new Vector3(-0.5f, 0.5f, 0));

        SharedParticles.Add(DecreaseKey, m_DecreaseParticles);
        SharedParticles.Add(DestroyKey, m_DestroyParticles);
        SetDurability(attribute.durability);
    }

    public void SetDurability(int durability)
    {
        Durability = durability;
        for (var i = 0; i < m_DurabilitySprites.Length; i++)
            m_DurabilitySprites[i].Active = i == durability - 1;
    }

    public void SwitchPin(int index, bool visible) => pins[Math.Clamp(index, 0, pins.Length - 1)].Enabled = visible;

    public override Tween? BlockDrag()
    {
        OnBlockDragAction?.Invoke();
        return ScaleTween();
    }

    public override Tween? Decrease()
    {
        SpawnNPlayNDespawnDrops(SharedParticles, DecreaseKey, ren.Transform.Position);
        SetDurability(Durability - 1);
        return ScaleTween();
    }

    Sequence ScaleTween() => new Sequence()
        .Append(ren.Transform.ScaleTo(is_hor ? new Vector3(0.8f, 1.1f, 1) : new Vector3(1.2f, 0.8f, 1), 0.2f).Eased(Ease.OutQuad))
        .Append(ren.Transform.ScaleTo(1, 0.2f).Eased(Ease.OutQuad));

    public override Tween? Destruction(float delay)
    {
        SpawnNPlayNDespawnDrops(SharedParticles, DestroyKey, ren.Transform.Position);
        ren.SceneObject.Active = false;
        return FadePins(0.5f).AppendCallback(Destroy);
    }

    public override Tween? HideAttribute(float fadeTime)
    {
        SetDurability(0);
        return FadePins(fadeTime).Insert(0, base.HideAttribute(fadeTime));
    }

    Sequence FadePins(float time) => new Sequence().Insert(0, pins[0].FadeTo(0, time)).Insert(0, pins[1].FadeTo(0, time));
}
