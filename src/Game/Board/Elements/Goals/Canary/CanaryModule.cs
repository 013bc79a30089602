using System.Numerics;
using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows canaries: they fly in, get ready, fly from bush to bush, and to their goal. The board waits for none of it.</summary>
public sealed class CanaryModule : Module<CanaryImagineModule>
{
    const int FlightOrder = RealAttribute.FlyingOrder - 10;

    /// <summary>Seconds of a flight to or from the board.</summary>
    const float FlightTime = 0.5f;

    public SoundController m_FlightOutSound, m_FlightInSound, m_WinSound, m_TapSound;

    public override Tween? CreateAttribute(Attribute attribute, RealCell cell)
    {
        var canary = CreateView(attribute, cell);
        canary.SetOrder(Rules.IsOpenCanary(cell.coordinates) ? canary.Order : canary.DefaultOrder + OrderOn(cell));
        return canary.Create();
    }

    protected override void Prepare(RealAttribute view, RealCell cell)
    {
        view.OverrideSpriteOrder(FlightOrder);
        ((CanaryRealAttribute)view).OnClickCallback += m_TapSound.PlayIfAny;
    }

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        // In this order: a bush that one leaves may be taken by the next, as soon as the player has seen it leave.
        var sequence = Collect(collapse, table, (view, goal, _) => Leave((CanaryRealAttribute)view, goal)) ?? new Sequence();
        foreach (var (canary, bush) in Hops.MoveViews<CanaryRealAttribute>(collapse, table))
            sequence.InsertCallback(table.StrikeTimes.At(bush.coordinates), canary.Expect(() =>
                Fly(canary, bush.Transform.Position, Vector3.Distance(canary.Transform.Position, bush.Transform.Position) < 2 ? 0.3f : 0.6f, m_FlightOutSound)));
        foreach (var ready in collapse.Of(Type, ReactionType.Special))
            (table[ready.coordinates].GetAttribute(Type) as CanaryRealAttribute)?.SetIdleAnimation(1);
        return sequence.Insert(0, BringForth(collapse.Of(Type, ReactionType.Create), _ => true, table, _ => table.StrikeTimes.End, FlyIn));
    }

    Vector3 FarAway() => LevelUIPanel.Instance.Transform.Position + new Vector3(-10, World.Random.Value < 0.5f ? -10 : 10, 0);

    Tween? FlyIn(RealAttribute canary)
    {
        var bush = canary.Transform.Position;
        canary.Transform.Position = FarAway();
        return Fly((CanaryRealAttribute)canary, bush, FlightTime, m_FlightInSound);
    }

    static Sequence Fly(CanaryRealAttribute canary, Vector3 bush, float time, SoundController sound)
    {
        sound.PlayOneShotIfAny();
        return canary.MoveCanary(bush.X, bush.Y, time);
    }

    Sequence Leave(CanaryRealAttribute canary, WinConditionView goal)
    {
        var to = goal != null ? goal.fly_point.Position : FarAway();
        m_FlightOutSound.PlayOneShotIfAny();
        return canary.MoveCanary(to.X, to.Y, FlightTime)
            .Insert(CanaryRealAttribute.TakeOffTime, canary.SceneObject.TakeOff().ScaleTo(goal != null ? goal.IconScale : 1, FlightTime))
            .ThenArrive(canary.SceneObject, goal, m_WinSound);
    }
}
