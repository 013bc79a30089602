using System.Numerics;
using Engine;
using Game.Foundation;

namespace GameCore;

/// <summary>Small movements that many views answer with. Each begins and ends with the part at rest in its parent's middle.</summary>
public static class Jolts
{
    /// <summary>Is pressed down, and springs back.</summary>
    public static Sequence Squash(this Transform part, float down = 0.1f, float up = 0.14f) => new Sequence()
        .Append(part.ScaleTo(new Vector3(1.2f, 0.8f, 1), down).Eased(Ease.InQuad))
        .Join(part.MoveLocalYTo(-0.2f, down).Eased(Ease.InQuad))
        .Append(part.ScaleTo(1, up).Eased(Ease.OutBack, 3.5f))
        .Join(part.MoveLocalYTo(0, up).Eased(Ease.OutBack, 3.5f));

    /// <summary>Wobbles like jelly, up and down by that height.</summary>
    public static Sequence JellyBounce(this Transform part, float time, float height = 0.05f) => new Sequence()
        .Append(part.MoveLocalYTo(height, time / 2))
        .Join(part.ScaleTo(new Vector3(1.1f, 0.99f, 1), time / 2))
        .Append(part.MoveLocalYTo(-height, time * 2 / 3))
        .Join(part.ScaleTo(1, time * 2 / 3))
        .Append(part.MoveLocalYTo(0, time));

    /// <summary>Rocks a little to either side, at a pace of its own.</summary>
    public static Sequence Sway(this Transform part)
    {
        var random = World.Current.Random;
        var across = random.Range(0.02f, 0.04f);
        var down = random.Range(0.01f, 0.015f);
        var time = random.Range(0.6f, 1);
        var sway = new Sequence();
        foreach (var place in (Vector3[])[new(-across, -down, 0), Vector3.Zero, new(across, -down, 0), Vector3.Zero])
            sway.Append(part.MoveLocalTo(place, time).Eased(Ease.Linear));
        return sway;
    }

    /// <summary>Shakes its head.</summary>
    public static Sequence Waggle(this Transform part) => new Sequence()
        .Append(part.RotateTo(new Vector3(0, 0, 7), 0.06f))
        .Append(part.RotateTo(new Vector3(0, 0, -6), 0.1f))
        .Append(part.RotateTo(Vector3.Zero, 0.14f).Eased(Ease.OutBack, 3));

    /// <summary>Takes another picture under a flash of its shape.</summary>
    public static Sequence FlashTo(this SpriteRenderer picture, Sprite next, SpriteRenderer flash)
    {
        flash.Transform.LocalScale = Vector3.One;
        return new Sequence()
            .InsertCallback(0.1f, () => picture.Sprite = next)
            .Insert(0.1f, flash.FadeTo(1, 0.2f))
            .Insert(0.2f, flash.Transform.ScaleTo(new Vector3(1, 1.15f, 1), 0.4f).Eased(Ease.OutBack))
            .Insert(0.4f, flash.FadeTo(0, 0.1f));
    }

    /// <summary>Sets how far a picture of a dissolving material is gone, 0 to 1.</summary>
    public static void SetFade(this Renderer picture, float fade) => picture.Parameters.Set("_Fade", fade);

    /// <summary>Lets such a picture dissolve, or form.</summary>
    public static Tween FillCell(this Renderer picture, float from, float to, float time) => picture.TweenProperty("_Fade", from, to, time);
}
