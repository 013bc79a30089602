using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>The view of a boom box: a lamp for each colour that it wants.</summary>
public sealed class BoomBoxRealAttribute : LargeRealAttribute
{
    /// <summary>Holds all that shows.</summary>
    public Transform m_Body;

    /// <summary>A row of sockets for each number of colours, from one on; each socket holds its lamp.</summary>
    public List<SceneObject> colorRoots = [];

    /// <summary>The lamps are gems: they differ by more than their colour.</summary>
    public Dictionary<PureGemColors, Sprite> colorDictionary = [];

    /// <summary>The lid.</summary>
    public SpriteRenderer m_CanRenderer;
    public Particles m_ShineParticles, m_RainbowBang;

    /// <summary>The lamps that are still lit.</summary>
    readonly List<(PureGemColors Color, SpriteRenderer Sprite)> lamps = [];

    RainbowRealAttribute[] m_Rainbows;

    public IEnumerable<PureGemColors> Colors => lamps.Select(lamp => lamp.Color);

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        SetInfo(attribute.SpecialBoombox);
    }

    public void SetInfo(BoomboxInfo info)
    {
        foreach (var (i, root) in colorRoots.Index())
        {
            root.Active = i + 1 == info.Colors.Count;
            if (root.Active)
                lamps.AddRange(info.Colors.Zip(root.Children, (color, socket) => (color, socket.Children[0].Get<SpriteRenderer>())));
        }
        foreach (var (color, sprite) in lamps)
            sprite.Sprite = colorDictionary[color];
    }

    public Sequence RemoveColor(PureGemColors color)
    {
        var lamp = lamps.Find(lamp => lamp.Color == color);
        lamps.Remove(lamp);
        var place = lamp.Sprite.Transform.Position;
        return new Sequence().AppendCallback(() => m_ShineParticles.PlayCopy(place)).Append(lamp.Sprite.FadeTo(0, 0.5f));
    }

    protected override Tween? Refuse() => m_Body.JellyBounce(0.15f);

    public override Tween? Decrease() => Transform.ShakeScale(0.5f, new Vector3(0.3f));

    /// <summary>Puts the two rainbows, unseen, where they are to meet.</summary>
    public void Load(RealAttribute rainbow)
    {
        m_Rainbows = Array.ConvertAll([-0.75f, 0.75f], x =>
        {
            var copy = rainbow.SceneObject.Clone(Transform.Position + new Vector3(x, 0.75f, 0), Quaternion.Identity).Get<RainbowRealAttribute>();
            copy.Init(new Attribute(AttributeType.Rainbow));
            copy.SetOrder(FlyingOrder);
            copy.Transform.LocalScale = Vector3.Zero;
            return copy;
        });
    }

    public RainbowRealAttribute GetRainbowAttr(int index) => m_Rainbows[index];

    /// <summary>The lid flies off, the rainbows jump out, and the box sinks.</summary>
    public override Tween? Destruction(float delay)
    {
        var lid = m_CanRenderer.Transform;
        var middle = Transform.Position;
        m_CanRenderer.SceneObject.SetParent(SceneObject);
        m_CanRenderer.Order = 1;
        SetOrder(FlyingOrder - 1);
        var sequence = new Sequence()
            .AppendCallback(() => Burst(m_RainbowBang))
            .Insert(0, lid.MoveLocalTo(new Vector3(2.5f, 1.5f, 0), 0.3f).Eased(Ease.OutQuad))
            .Insert(0, lid.RotateTo(new Vector3(0, 0, 300), 0.3f))
            .Insert(0.3f, lid.ScaleTo(0, 0.2f))
            .Insert(0.3f, m_CanRenderer.FadeTo(0, 0.2f))
            .Insert(0.2f, m_Body.MoveLocalYTo(-1, 0.3f))
            .Insert(0.2f, m_Body.ScaleTo(0, 0.3f));
        foreach (var rainbow in m_Rainbows.Select(view => view.Transform))
        {
            var place = rainbow.Position;
            sequence
                .Insert(0.15f, rainbow.FlyAlong(middle, place + Vector3.UnitY * 1.5f, place, 0.39f))
                .Insert(0.15f, rainbow.ScaleTo(1, 0.39f).Eased(Ease.OutQuad));
        }
        return sequence.AppendInterval(0.01f).AppendCallback(Destroy);
    }
}
