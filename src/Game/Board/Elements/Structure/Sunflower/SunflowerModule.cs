/*
 * Gives each sunflower hit its sound and its opening or closing frames, then sets the view to the
 * durability that the hit left.
 */
using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

public sealed class SunflowerModule : Module<SunflowerImagineModule>
{
    /// <summary>For one that opens half-way, one that closes, and one that blooms.</summary>
    public SoundController[] sounds = [];

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table) => ShowHits(collapse, table, (hit, view) =>
    {
        var closes = hit.reaction == ReactionType.Increase;
        var durability = hit.performed_attribute.durability;
        sounds[closes ? 1 : durability > SunflowerImagineModule.InBloom ? 0 : 2].PlayOneShotIfAny();
        // Decrease picks its frames by the durability before the hit, so the new one may be set
        // only afterwards.
        return new Sequence()
            .Append(closes ? view.Increase() : view.Decrease())
            .AppendCallback(() => ((IHasDurability)view).SetDurability(durability));
    });
}
