using System.Numerics;
using Engine;
using GameCore.Modules;

namespace GameCore;

/// <summary>The view of what lies under target tiles, standing or on its side.</summary>
public class BuriedRealAttribute : LargeRealAttribute
{
    /// <summary>Seconds of one swing.</summary>
    protected const float Swing = 0.175f;

    /// <summary>Upright, with its pivot at the lower left.</summary>
    public SpriteRenderer m_Picture;

    protected float ScaleFactor => ((Buried)Footprint).ScaleFactor;

    public override void Cover(RealCell anchor)
    {
        base.Cover(anchor);
        m_Picture.Transform.LocalScale = new Vector3(ScaleFactor);
        m_Picture.Transform.LocalPosition = new Vector3(m_Picture.Sprite.Area.Size * -ScaleFactor / 2, 0);
        Transform.LocalAngles = new(0, 0, ((Buried)Footprint).IsVerical ? 0 : 270);
    }

    /// <summary>Rises over the board, swells, and swings out about that angle.</summary>
    protected Sequence Wobble(float swing, float angle)
    {
        SetOrder(FlyingOrder - 1);
        var sequence = new Sequence();
        foreach (var by in (float[])[-15, 10, -5, 0])
            sequence.Append(Transform.RotateTo(new Vector3(0, 0, angle + by), swing).Eased(Ease.InOutQuad));
        return sequence
            .Insert(0, Transform.ScaleTo(1.3f, swing).Eased(Ease.OutQuad))
            .Insert(swing, Transform.ScaleTo(1, 3 * swing).Eased(Ease.InOutQuad));
    }
}
