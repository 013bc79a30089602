using System.Collections.Generic;
using Engine;

namespace GameCore;

/// <summary>The view of one end of a teleport: a portal on a side of its cell, or nothing.</summary>
public sealed class TeleportRealAttribute : RealAttribute
{
    /// <summary>Units from the cell's middle.</summary>
    const float Distance = 0.9f;

    public SpriteRenderer m_Portal;

    /// <summary>By the side.</summary>
    public Dictionary<Direction, Sprite> m_TeleportSprites = [];
    public Dictionary<Direction, Particles> m_TeleportpPaticles = [];

    TeleportInfo info;

    public override void Init(Attribute attribute)
    {
        ren = m_Portal;
        base.Init(attribute);
        info = attribute.SpecialTeleport;
        ren.SceneObject.Active = IsVisible();
        SetPosition();
    }

    public bool IsVisible() => info.visible;

    public Direction GetDirection() => (TeleportDirection)info.Direction switch
    {
        TeleportDirection.Bottom => Direction.Down,
        TeleportDirection.Left => Direction.Left,
        TeleportDirection.Right => Direction.Right,
        _ => Direction.Up,
    };

    public void SetPosition()
    {
        ren.Sprite = m_TeleportSprites[GetDirection()];
        ren.Transform.LocalPosition = Distance * TeleportModule.GetVectorFromDirection(GetDirection());
        foreach (var (side, particles) in m_TeleportpPaticles)
            particles.SceneObject.Active = side == GetDirection();
    }

    public override Tween? HideAttribute(float fadeTime)
    {
        foreach (var particles in m_TeleportpPaticles.Values)
            particles.SceneObject.Active = false;
        return base.HideAttribute(fadeTime);
    }
}
