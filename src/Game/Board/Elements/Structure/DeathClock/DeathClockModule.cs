using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows clocks. When one has rung, the level is lost at the end of the turn, unless moves are bought.</summary>
public sealed class DeathClockModule : Module<DeathClockImagineModule>, IWoundByBoughtTurns
{
    /// <summary>The tick, the alarm, and for a clock that is cleared.</summary>
    public SoundController[] sounds = [];

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        var cleared = ShowHits(collapse.Of(Type, ReactionType.Destroy), table)
            ?.AppendInterval(DeathClockRealAttribute.BurstTime).AppendCallback(() => sounds[2].PlayOneShotIfAny());
        var ticks = collapse.Of(Type).FindAll(tick => tick.reaction != ReactionType.Destroy);
        if (ticks.Count == 0)
            return cleared;

        var sequence = new Sequence().Insert(0, cleared).InsertCallback(0, () => sounds[0].PlayOneShotIfAny());
        foreach (var tick in ticks)
            if (table[tick.coordinates].GetAttribute(Type) is DeathClockRealAttribute clock)
            {
                clock.SetDurability(tick.performed_attribute.durability);
                if (tick.reaction == ReactionType.Decrease)
                    sequence.Insert(0, clock.Decrease());
                else
                    sequence.Insert(0, clock.ClockDestruction()).InsertCallback(clock.TickTime, () => sounds[1].PlayIfAny());
            }
        if (ticks.Exists(tick => tick.reaction == ReactionType.Special))
            sequence.AppendCallback(() => LevelUIPanel.Instance.level_condition.DeathClockActivated = true);
        return sequence;
    }

    public void AddBoughtTurns(int turns, RealTable table)
    {
        Rules.SetTurnsToClocks(turns);
        AnimateClocks(turns, table);
    }

    public void AnimateClocks(int turns, RealTable table)
    {
        foreach (var cell in table.ListedTable)
            (cell.GetAttribute(Type) as DeathClockRealAttribute)?.SetTurns(turns);
    }
}
