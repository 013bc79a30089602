using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using GameCore.Modules;

namespace GameCore;

/// <summary>The view of a blanket of any size, with a counter for each colour that it wants.</summary>
public sealed class BlanketRealAttribute : LargeRealAttribute
{
    public SpriteRenderer m_Fabric;

    /// <summary>Holds the counters.</summary>
    public Transform m_TargetParent;
    public List<BlanketTargetRenderer> m_TargetRenderers = [];

    /// <summary>By colour.</summary>
    public List<Sprite> m_TargetSprites = [];

    /// <summary>The roll, and the wool on it, which turns by its "_ScrollSpeed".</summary>
    public List<SpriteRenderer> m_RollerParts = [];
    public float m_RollerScrollOffset = -20;

    public BlanketImagineModule.Blanket GetBlanket() => (BlanketImagineModule.Blanket)Footprint;

    public override void Cover(RealCell anchor)
    {
        const float woolInset = 0.7f;
        base.Cover(anchor);
        var size = new Vector2(Footprint.Columns, Footprint.Rows) * SizeOf(anchor);
        m_Fabric.Size = size;
        foreach (var (part, width) in m_RollerParts.Zip([size.X + 0.4f, size.X + 0.4f - woolInset]))
            part.Size = new Vector2(width, part.Size.Value.Y);

        // The counters stand along the longer side, grow with the blanket, and shrink where that side is too short for them.
        var along = size.X >= size.Y ? Vector3.UnitX : -Vector3.UnitY;
        var room = Math.Max(size.X, size.Y) - 0.2f;
        var needed = m_TargetRenderers.Count * SizeOf(anchor);
        var wanted = Math.Clamp(0.8f * Math.Min(Footprint.Columns, Footprint.Rows), 1, 2);
        m_TargetParent.LocalScale = new Vector3(Math.Min(wanted, room / needed));
        foreach (var (i, counter) in m_TargetRenderers.Index())
        {
            var target = GetBlanket().Targets[i];
            counter.Transform.LocalPosition = along * SizeOf(anchor) * (i - (m_TargetRenderers.Count - 1) / 2f);
            counter.SetTarget(m_TargetSprites[(int)target.color], target.color, target.count);
        }
    }

    /// <summary>The counter that the next gem of that colour is to fly to.</summary>
    public BlanketTargetRenderer Await(PureGemColors color)
    {
        var counter = m_TargetRenderers.Find(counter => counter.TargetColor == color && counter.Wanted > 0);
        counter.Wanted--;
        return counter;
    }

    protected override Tween? Refuse() => m_TargetParent.SceneObject.Children.Aggregate(new Sequence(),
        (shakes, counter) => shakes.Insert(0, counter.Get<BlanketTargetRenderer>().Decrease()));

    /// <summary>The counters fade, the fabric rolls up from below, and the roll goes.</summary>
    /// <param name="rolls">Runs when the roll sets out.</param>
    public Sequence RollUp(Action rolls)
    {
        var roll = m_RollerParts[0].Transform;
        var wool = m_RollerParts[1];
        var size = m_Fabric.Size.Value;
        roll.LocalPosition = new Vector3(0, -size.Y / 2, 0);
        var sequence = new Sequence()
            .Insert(0.35f, FadeOut(m_TargetParent.SceneObject, 0.15f))
            .AppendCallback(() =>
            {
                wool.Parameters.Set("_ScrollSpeed", new Vector4(0, m_RollerScrollOffset, 0, 0));
                rolls();
            })
            .Append(Tween.Value(size.Y, 0, 0.6f, Hang).Eased(Ease.OutCubic).Of(this))
            .Join(roll.ScaleYTo(1.3f, 0.5f));
        foreach (var part in m_RollerParts)
            sequence.Join(part.FadeTo(1, 0.1f));
        return sequence
            .AppendCallback(() => wool.Parameters.Set("_ScrollSpeed", Vector4.Zero))
            .Append(roll.ScaleTo(new Vector3(1.15f, 0.8f, 1), 0.15f))
            .Append(roll.ScaleTo(new Vector3(0.5f, 1.2f, 1), 0.3f))
            .Join(FadeOut(roll.SceneObject, 0.3f))
            .AppendCallback(Destroy);

        // From the upper edge.
        void Hang(float height)
        {
            m_Fabric.Size = size with { Y = height };
            m_Fabric.Transform.LocalPosition = new Vector3(0, (size.Y - height) / 2, 0);
            roll.LocalPosition = new Vector3(0, size.Y / 2 - height, 0);
        }
    }
}
