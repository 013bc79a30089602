using System.Linq;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>The view of a compass: its arrow and a light show where it points.</summary>
public sealed class CompassRealAttribute : RealAttribute, IHasDurability
{
    public SceneObject Arrow;
    public SpriteRenderer Bg;

    /// <summary>The dial once it is set free.</summary>
    public Sprite TargetSprite;

    /// <summary>Up, right, down, left.</summary>
    public SpriteRenderer[] SideLight = [];

    public Particles m_Sparks;

    /// <summary>Seconds of a turn.</summary>
    public float durationAnimation = 0.18f;

    int durability = 4;

    /// <summary>Degrees; the arrow is drawn pointing right.</summary>
    float Angle => 180 - 90 * durability;

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        SetDurability(attribute.durability);
        Decrease()?.Hurry();
    }

    public void SetDurability(int durability) => this.durability = durability;

    public override Tween? BlockDrag() => Transform.JellyBounce(0.15f);

    /// <summary>Turns by a quarter to its direction. Comes after <see cref="SetDurability"/>.</summary>
    public override Tween? Decrease()
    {
        var arrow = Tween.Value(Angle + 90, Angle, durationAnimation, angle => Arrow.Transform.LocalAngles = new Vector3(0, 0, angle));
        var turn = new Sequence().Append(arrow.Eased(Ease.Linear));
        foreach (var (side, light) in SideLight.Index())
            turn.Join(light.FadeTo(side == durability - 1 ? 1 : 0, durationAnimation));
        return turn;
    }

    public void SetFree()
    {
        Burst(m_Sparks);
        Bg.Sprite = TargetSprite;
        Arrow.Active = false;
        foreach (var light in SideLight)
            light.Enabled = false;
    }

    public override Tween? Destruction(float delay) => Transform.ScaleTo(0, delay).Eased(Ease.InBack, 1.5f).WhenCompleted(Destroy);
}
