using System;
using System.Numerics;
using Engine;
using MatchAudio;
using RorirIzido;

namespace GameCore;

/// <summary>The hammer as the player sees it: leaves its button, hovers over a cell, pounds it or sucks its gem in, and flies back.</summary>
/// <remarks>An anchor flies the curves and turns; the cleaner hangs above it.</remarks>
public class VacuumCleaner : BoosterBehavior
{
    /// <summary>Seconds of the way there, of the work, and of the way back.</summary>
    const float Step = 0.5f;

    public SpriteRenderer m_SpriteRenderer;
    public Particles m_TractionParticles;

    /// <summary>A copy takes the colour of the gem that went in.</summary>
    public Particles m_DropParticles;

    /// <summary>Where the anchor starts.</summary>
    public Transform m_FakeCenter;

    public SoundController CleanerSound;
    public Vector3 m_TargetOffset = new(0.5f, 0, 0);

    /// <summary>One use. The size is the target's scale.</summary>
    protected sealed record Trip(Image Icon, Transform Anchor, Vector3 Start, Vector3 Target, Vector3 Goal, float Size)
    {
        public Vector3 Control => (Start + Goal) / 2 + new Vector3(0, Math.Min(Start.Y, Goal.Y) - 2, 0);
    }

    /// <summary>Seconds from the strike until it is back.</summary>
    public float ComebackInterval => Step;

    Transform Cleaner => m_SpriteRenderer.Transform;

    Tween wayBack;

    public virtual Sequence VacuumAttackTween(RealCell target_cell, Image booster_icon)
    {
        var trip = SetOut(target_cell.Transform, booster_icon);
        return FlyAndWork(trip)
            .Append(Cleaner.MoveLocalYTo(0, 0.07f).Eased(Ease.InQuad))
            .AppendCallback(() => Withdraw(trip, new Sequence().Append(Cleaner.MoveLocalYTo(1.5f * trip.Size, 0.12f).Eased(Ease.OutQuad))));
    }

    public virtual Sequence VacuumInjectTween(GemRealAttribute gem_pure, Image booster_icon)
    {
        var trip = SetOut(gem_pure.Transform, booster_icon);
        return FlyAndWork(trip)
            .InsertCallback(Step, () =>
            {
                if (gem_pure != null && gem_pure.Get<SortingGroup>() is { } group)
                    (group.Layer, group.Order) = ("OverlayUI", m_SpriteRenderer.Order + 1);
            })
            .Insert(Step, gem_pure.Transform.MoveTo(PushAt(trip, 1, beyond: true), Step).Eased(Ease.InExpo))
            .Insert(Step, gem_pure.Renderer.FadeTo(0, Step).Eased(Ease.InExpo))
            .AppendCallback(() =>
            {
                Swallow(gem_pure);
                Withdraw(trip, Gulp(trip));
            });
    }

    /// <summary>Where the anchor is at a part of the work, 0 to 1. The gem goes a little beyond.</summary>
    protected virtual Vector3 PushAt(Trip trip, float part, bool beyond = false) =>
        CTweenBezier3.CalculateBezierPoint(1 + part * 0.1f * trip.Size, trip.Start, trip.Control, trip.Goal);

    protected virtual float WorkingScale(Trip trip) => trip.Size;

    protected virtual Sequence Gulp(Trip trip) => new Sequence()
        .Append(Cleaner.MoveLocalYTo(2 * trip.Size, 0.07f).Eased(Ease.OutQuad))
        .Append(Cleaner.MoveLocalYTo(1.5f * trip.Size, 0.12f).Eased(Ease.InOutQuad));

    Trip SetOut(Transform target, Image icon)
    {
        wayBack.Complete();
        Leave(icon);
        var anchor = SceneObject.AddChild("Moveble Anchor (Vacuum Cleaner)").Transform;
        anchor.Position = m_FakeCenter.Position with { Z = 0 };
        anchor.Rotation = m_FakeCenter.Rotation;
        Cleaner.Position = HomeOn(icon);
        Cleaner.Rotation = Quaternion.Identity;
        Cleaner.LocalScale = new Vector3(ScaleOn(icon));
        Cleaner.SceneObject.SetParent(anchor.SceneObject);
        m_SpriteRenderer.Layer = "OverlayUI";
        m_SpriteRenderer.Order = 1000;
        m_SpriteRenderer.SceneObject.Active = true;
        return new Trip(icon, anchor, anchor.Position, target.Position, target.Position with { Z = 0 } + m_TargetOffset, target.Scale.X);
    }

    // Where and how large the cleaner covers the picture on its button.
    Vector3 HomeOn(Image icon)
    {
        var place = (m_SpriteRenderer.Sprite.Pivot - icon.Rectangle.Pivot) * icon.Rectangle.Size;
        return icon.Transform.PointToWorld(new Vector3(place, 0)) with { Z = 0 };
    }

    float ScaleOn(Image icon) => icon.Rectangle.Width * icon.Transform.Parent.Scale.X / m_SpriteRenderer.Sprite.Area.Width;

    Sequence FlyAndWork(Trip trip)
    {
        var anchor = trip.Anchor;
        return new Sequence()
            .Insert(0, anchor.FlyAlong(trip.Start, trip.Control, trip.Goal, Step).Eased(Ease.InOutSine))
            .Insert(0, Cleaner.MoveLocalYTo(1.7f * trip.Size, Step).Eased(Ease.InOutSine))
            .Insert(0, Cleaner.ScaleTo(WorkingScale(trip), Step).Eased(Ease.InOutSine))
            .Insert(0, anchor.RotateBy(new Vector3(0, 0, 30), Step / 2).Eased(Ease.InSine))
            .Insert(Step / 2, anchor.RotateTo(anchor.WorldAngles, Step / 2).Eased(Ease.OutSine))
            .InsertCallback(Step, () =>
            {
                m_TractionParticles.Play();
                CleanerSound.PlayIfAny();
            })
            .Insert(Step, Tween.Value(0, 1, Step, part => anchor.Position = PushAt(trip, part)).Eased(Ease.OutCirc))
            .Insert(Step, anchor.ShakeRotation(Step, new Vector3(0, 0, 5), vibrations: 50, fades: false).Eased(Ease.InCirc))
            .InsertCallback(2 * Step, m_TractionParticles.Stop);
    }

    // The strike that follows finds nothing to show.
    void Swallow(GemRealAttribute gem)
    {
        m_DropParticles.StartColor = gem.HtmlColor.WithAlpha(1);
        m_DropParticles.PlayCopy(m_DropParticles.Transform.Position);
        if (gem != null)
            gem.Transform.LocalScale = Vector3.Zero;
    }

    void Withdraw(Trip trip, Sequence recoil)
    {
        var recoilTime = recoil.Duration;
        Vector3 from = default, control = default;
        wayBack = recoil
            .Append(Tween.Value(0, 1, Step, Fly).Eased(Ease.InOutSine).WhenStarted(Aim))
            .Insert(recoilTime, Cleaner.ScaleTo(ScaleOn(trip.Icon), Step))
            .WhenCompleted(() =>
            {
                m_SpriteRenderer.SceneObject.Active = false;
                Cleaner.SceneObject.SetParent(SceneObject);
                trip.Anchor.SceneObject.Destroy();
                trip.Icon.Color = Color.White;
            });

        void Aim()
        {
            from = Cleaner.Position;
            control = (from + trip.Goal) / 2 + new Vector3(0, Math.Max(from.Y, trip.Start.Y) + 2, 0);
        }

        void Fly(float way) => Cleaner.Position = CTweenBezier3.CalculateBezierPoint(way, from, control, HomeOn(trip.Icon));
    }
}

/// <summary>A cleaner that swells while it sucks, and draws back from the cell instead of pushing on over it.</summary>
public sealed class Vacuum : VacuumCleaner
{
    public Sprite m_VacuumSprite;
    public float m_MiddleScale = 1.3f;
    public float m_EndScale = 1;

    /// <summary>Where its work ends, from the target.</summary>
    public Vector3 m_FlyingOffset = new(0.5f, 1, 0);

    public override Sequence VacuumInjectTween(GemRealAttribute gem_pure, Image booster_icon)
    {
        var resting = m_SpriteRenderer.Sprite;
        var use = base.VacuumInjectTween(gem_pure, booster_icon);
        return use
            .InsertCallback(use.Duration / 2, () => m_SpriteRenderer.Sprite = m_VacuumSprite)
            .AppendCallback(() => m_SpriteRenderer.Sprite = resting);
    }

    protected override Vector3 PushAt(Trip trip, float part, bool beyond = false) =>
        CTweenBezier3.CalculateBezierPoint(beyond ? part + 0.1f * trip.Size : part, trip.Goal, trip.Target, trip.Target + m_FlyingOffset);

    protected override float WorkingScale(Trip trip) => m_MiddleScale;

    protected override Sequence Gulp(Trip trip) => new();
}
