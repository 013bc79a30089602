using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows rabbits. Those that are caught fly to their goal as gems do.</summary>
public sealed class RabbitModule : Module<RabbitImagineModule>
{
    public const string RabbitKey = "Rabbit";

    public SoundController DecreaseSound, WinConditionSnd;
    public BehDataBox fly_away_box;

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table) => Collect(collapse, table, (view, goal, place) =>
    {
        if (goal == null)
            return view.Destruction(0);
        // The flight is the copy's, and outlives the view.
        Flights.TakeCopy(view).FlyInLine(place, goal, fly_away_box, table.Transform.Scale.X, WinConditionSnd);
        return null;
    }, _ => DecreaseSound.PlayOneShotIfAny());
}

/// <summary>The view of a rabbit.</summary>
public sealed class RabbittRealAttribute : RealAttribute
{
    /// <summary>Holds the picture; it is what bounces.</summary>
    public Transform m_Body;

    public SpriteRenderer SpriteRenderer;
    public Particles DecreaseParticles;

    /// <summary>Seconds in which it jumps up, and dives away.</summary>
    public float T0 = 0.1f, T1 = 0.14f;

    public override void Init(Attribute attribute)
    {
        ren = SpriteRenderer;
        base.Init(attribute);
    }

    public override Tween? Active() => m_Body.Squash();

    public override Tween? Decrease() => DecreaseTween();

    public Sequence DecreaseTween() => new Sequence()
        .Append(m_Body.ScaleTo(1.15f, T0).Eased(Ease.OutQuad))
        .Join(m_Body.MoveLocalYTo(0.15f, T0).Eased(Ease.OutQuad))
        .AppendCallback(() => Burst(DecreaseParticles))
        .Append(m_Body.ScaleTo(0, T1).Eased(Ease.InQuad))
        .Join(m_Body.MoveLocalYTo(-0.2f, T1).Eased(Ease.InQuad));

    public override Tween? Destruction(float delay) => DecreaseTween().AppendCallback(Destroy);
}
