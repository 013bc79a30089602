using System;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>The view of a casket, whose lid flies open.</summary>
public sealed class MysteryBoxRealAttribute : RealAttribute
{
    /// <summary>Seconds from a hit until it begins to shrink away.</summary>
    public const float OpenTime = 1;

    const float Beat = 0.15f;

    public SpriteRenderer m_Lid, openTopRenderer, shine;

    /// <summary>What shows while it is shut, and when it is open.</summary>
    public SpriteRenderer[] caskets = [];

    public Particles particles;

    /// <summary>Asks for a sound by its slot.</summary>
    public event Action<int> soundAction;

    public override void Init(Attribute attribute)
    {
        ren = m_Lid;
        base.Init(attribute);
    }

    public override Tween? Active()
    {
        soundAction?.Invoke(0);
        return ren.Transform.JellyBounce(0.15f);
    }

    public override Tween? Destruction(float delay)
    {
        soundAction?.Invoke(1);
        caskets[0].Enabled = false;
        caskets[1].Enabled = true;
        return new Sequence()
            .Append(Transform.ScaleTo(new Vector3(1.12f, 0.88f, 1), Beat))
            .Append(Transform.ScaleTo(new Vector3(0.88f, 1.12f, 1), Beat))
            .Join(ren.Transform.MoveLocalYTo(0.12f, Beat))
            .AppendCallback(Open)
            .Append(Transform.ScaleTo(1, Beat))
            .Insert(2 * Beat, shine.FadeTo(1, 0.5f))
            .Insert(2 * Beat, shine.Transform.RotateTo(new Vector3(0, 0, -60), OpenTime))
            .Insert(OpenTime, base.Destruction(delay));
    }

    void Open()
    {
        Burst(particles);
        ren.Enabled = false;
        openTopRenderer.Enabled = true;
        shine.Enabled = true;
    }

    public override Tween? HideAttribute(float fadeTime) => Transform.ScaleTo(0, 0.2f);
}
