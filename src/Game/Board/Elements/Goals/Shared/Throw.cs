using System;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>Shows how an element is thrown to the cell that the rules have given it.</summary>
/// <param name="Picture">The template of what flies.</param>
/// <param name="Sprite">What it shows, if not its own picture.</param>
sealed record Throw(SpriteRenderer Picture, Particles Trail, Transform From, Sprite Sprite = null)
{
    const float Time = 0.6f;

    /// <summary>The element's view stands on the cell at once, unseen until the landing: a later collapse may look for it there.</summary>
    public Sequence To(RealCell cell, Attribute element, CollapseResult collapse, RealTable table, Action<RealAttribute> landed = null)
    {
        var replaced = TakeGem(cell, collapse);
        table.GetModule(element.type).CreateAttribute(element, cell, out var view);
        view.SceneObject.Active = false;

        var copy = Picture.SceneObject.Clone(From.Position, From.Rotation, table.SceneObject);
        copy.Active = false;
        copy.Transform.LocalScale = new Vector3(0.5f);
        copy.Get<SpriteRenderer>().Sprite = Sprite.IfAlive() ?? Picture.Sprite;
        var trail = Trail.SceneObject.Clone(From.Position, Quaternion.Identity, copy).Get<Particles>();
        var flight = new Sequence()
            .AppendCallback(() => copy.Active = true)
            .Append(copy.Transform.FlyAwayObject(cell.Transform.Position, Time, 1))
            .AppendCallback(Land);
        table.Occupy(cell.coordinates, AnimationType.Arrival, flight);
        return flight;

        void Land()
        {
            trail.Stop();
            trail.SceneObject.SetParent(table.SceneObject);
            trail.SceneObject.Destroy(trail.Duration);
            copy.Destroy();
            if (replaced != null)
                replaced.Destroy();
            if (view == null)
                return;
            view.SceneObject.Active = true;
            landed?.Invoke(view);
        }
    }

    /// <summary>The gem that has to make room; none if the collapse shows its end anyway.</summary>
    static RealAttribute TakeGem(RealCell cell, CollapseResult collapse)
    {
        if (cell.GetAttribute(AttributeType.PureColor) is not { } gem
            || collapse.Of(AttributeType.PureColor, ReactionType.Destroy).Exists(gone => gone.coordinates == cell.coordinates))
            return null;
        cell.Release(gem);
        return gem;
    }
}
