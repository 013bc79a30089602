/*
 * Plays what a collapse did to hats. It gathers the destroyed hats and the rabbits created with
 * the tip HatKey, throws each rabbit from its hat to its cell, and lays these throws over the
 * tween of the hits. Rabbits that are missing from the collapse are credited straight to the
 * goal's label. The hat's view shows its stages by durability.
 */
using System;
using System.Linq;
using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows hats: a rabbit more looks out with every hit, until they all jump.</summary>
public sealed class WizardHatModule : Module<WizardHatImagineModule>
{
    public const string HatKey = "WizardHat";

    public SoundController DecreaseSound, FlyAwaySound;

    /// <summary>A rabbit in the air, and its trail.</summary>
    public SpriteRenderer m_FlyObject;

    public Particles m_GardenTrail;

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        if (!collapse.Touches(Type))
            return null;
        var hats = collapse.Of(Type, ReactionType.Destroy);
        var rabbits = collapse.Of(AttributeType.Rabbit, ReactionType.Create).FindAll(rabbit => rabbit.tip == HatKey);
        // Two hats owe 6 rabbits; if the collapse created only 4, the other 2 are credited when
        // the last hat is struck.
        var jumps = CreditHomeless(WizardHatImagineModule.RabbitsInHat * hats.Count - rabbits.Count, table.StrikeTimes.Last(hats.Select(hat => hat.coordinates)));
        // Rabbits are dealt in the order they were created, three to a hat. With 2 hats and 4
        // rabbits the first hat throws 3 and the second 1, as Zip stops at the shorter side.
        foreach (var (hat, litter) in hats.Zip(rabbits.Chunk(WizardHatImagineModule.RabbitsInHat)))
            foreach (var (place, rabbit) in ((WizardHatRealAttribute)table[hat.coordinates].GetAttribute(Type)).m_RabbitsTemplates.Zip(litter))
                jumps.Insert(table.StrikeTimes.At(hat.coordinates), new Throw(m_FlyObject, m_GardenTrail, place)
                    .To(table[rabbit.coordinates], rabbit.performed_attribute, collapse, table, view => view.Active()));
        return ShowHits(collapse, table, sound: hits =>
        {
            SoundIf(hits, ReactionType.Decrease, DecreaseSound);
            SoundIf(hits, ReactionType.Destroy, FlyAwaySound);
        })?.Insert(0, jumps);
    }

    /// <summary>Rabbits that found no cell count as caught.</summary>
    /// <returns>Lasts until the label tells so, at that time.</returns>
    Sequence CreditHomeless(int count, float time)
    {
        var sequence = new Sequence();
        // The sequence is returned even when empty, because the caller inserts the throws into it.
        if (count == 0 || LevelUIPanel.Instance.level_condition.GetWinConditionView(AttributeType.Rabbit, 0) is not { } goal)
            return sequence;
        CountUnseen(goal, count);
        return sequence.InsertCallback(time, () =>
        {
            // Read when the callback runs, so progress shown by then is included, and the label
            // doesn't pass Current.
            goal.labelCount = Math.Min(goal.shown_progress + count, goal.Current);
            goal.ScaleTween();
        });
    }
}

/// <summary>The view of a hat.</summary>
public sealed class WizardHatRealAttribute : GrowingRealAttribute
{
    /// <summary>Where the rabbits jump from.</summary>
    public Transform[] m_RabbitsTemplates = [];

    /// <summary>
    /// Durability 3 shows stage 0 only, and durability 1 shows stages 0 to 2.
    /// </summary>
    protected override bool IsShown(int stage, int durability) => stage <= 3 - durability;

    public override Tween? Destruction(float delay) => DecreaseTween().Append(Transform.ScaleTo(0, T2).Eased(Ease.InBack)).AppendCallback(Destroy);
}
