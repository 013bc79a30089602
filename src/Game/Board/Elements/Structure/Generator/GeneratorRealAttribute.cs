using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>The view of a generator. It stands above its cell, and opens its switch for what comes out.</summary>
public sealed class GeneratorRealAttribute : RealAttribute
{
    /// <summary>Laid out for as many pictures as there are of them.</summary>
    public SpriteRenderer[] attributeRenderers = [];

    public Transform m_SwitchTransform;
    public Vector2 m_SwitchEndPos;
    public float m_SwitchMoveTime;

    event Action soundEvent;

    Vector2 startPos;
    bool isOpen;
    Tween moveSeq;

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        startPos = m_SwitchTransform.LocalPosition.AsVector2();
    }

    public void SetAttributeImages(List<Sprite> sprites)
    {
        foreach (var (renderer, sprite) in attributeRenderers.Zip(sprites))
            renderer.Sprite = sprite;
        (float X, float Y, float Scale)[] places = sprites.Count switch
        {
            1 => [(0, 0.05f, 0.55f)],
            2 => [(0.244f, 0.036f, 0.4f), (-0.253f, 0.036f, 0.4f)],
            _ => [],
        };
        foreach (var (renderer, place) in attributeRenderers.Zip(places))
        {
            renderer.Transform.LocalPosition = new(place.X, place.Y, 0);
            renderer.Transform.LocalScale = new(place.Scale);
        }
    }

    public void SetSoundCallback(Action action)
    {
        soundEvent -= action;
        soundEvent += action;
    }

    /// <summary>Slides the switch out, or back; null when it is there already, or on its way.</summary>
    public Tween? MoveSwitch(bool isReturn)
    {
        if (isOpen != isReturn)
            return null;
        isOpen = !isReturn;
        if (isOpen)
            soundEvent?.Invoke();
        moveSeq.Kill();
        return moveSeq = m_SwitchTransform.MoveLocalTo(new Vector3(isOpen ? m_SwitchEndPos : startPos, 0), m_SwitchMoveTime).Eased(Ease.OutSine);
    }
}
