using System;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>The view of a roller of one colour: it fills with paint, and leaves a road of it behind.</summary>
public sealed class RollerRealAttribute : RealAttribute, IHasDurability
{
    /// <summary>Turned to its side; below it, all faces right.</summary>
    public Transform rotationRoot;

    /// <summary>What rolls, the drum within its frame, and the gem's sign on the drum.</summary>
    public Transform roller, m_Drum, m_Sign;

    /// <summary>Lies over the dry drum.</summary>
    public SpriteRenderer m_Paint;
    public Line paintRoad;

    public int Durability, maxDurability;

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        SetRollerRotation((Direction)attribute.SpecialRoller.Direction);
        Durability = maxDurability = attribute.durability;
        m_Paint.Color = Color.White.WithAlpha(0);
    }

    public void SetRollerRotation(Direction dir)
    {
        rotationRoot.LocalAngles = new(0, 0, 90 - 90 * (int)dir);
        // The sign stands upright, wherever the roller goes.
        m_Sign.LocalAngles = -rotationRoot.LocalAngles;
    }

    public void SetDurability(int durability) => Durability = Math.Min(Durability, durability - 1);

    public void SetLoadIndicator(float time) => m_Paint.FadeTo(Math.Min(1 - (float)Durability / maxDurability, 1), time);

    public override Tween? BlockDrag() => new Sequence().Append(m_Drum.MoveLocalXTo(0.3f, 0.15f)).Append(m_Drum.MoveLocalXTo(0, 0.15f));

    public Tween Shake() => roller.ShakePosition(0.5f, new Vector3(0.1f), randomness: 5);

    /// <summary>Rolls there over everything, and paints its way.</summary>
    public Tween MoveRoller(Vector3 endPosition)
    {
        var start = Transform.Position;
        RaiseOrder(5000);
        return Tween.Value(start, endPosition, 0.7f, place =>
        {
            roller.Position = place;
            paintRoad.SetPoints([start, place]);
        }).Eased(Ease.OutExpo).Of(this);
    }

    public override Tween? Destruction(float delay) => new Sequence()
        .Insert(0, paintRoad.FadeTo(0, 0.7f))
        .Insert(0.65f, roller.ScaleTo(0, 0.15f))
        .AppendCallback(Destroy);

    public override Tween? HideAttribute(float fadeTime) => Transform.ScaleTo(0, fadeTime);
}
