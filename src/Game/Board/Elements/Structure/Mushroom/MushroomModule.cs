using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows mushrooms. The last hit is seen before they all burst.</summary>
public sealed class MushroomModule : Module<MushroomImagineModule>
{
    const float BurstDelay = 0.3f;

    public SoundController decreaseSound, destroySound;

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        var hits = ShowHits(collapse.Of(Type, ReactionType.Decrease), table, sound: _ => decreaseSound.PlayOneShotIfAny());
        var bursts = collapse.Of(Type, ReactionType.Destroy);
        if (bursts.Count == 0)
            return hits;
        var sequence = hits?.AppendInterval(BurstDelay) ?? new Sequence();
        foreach (var cell in bursts.ConvertAll(burst => table[burst.coordinates]))
        {
            var view = cell.GetAttribute(Type);
            TakeOut(view, cell, table);
            sequence.AppendCallback(() => view.Expect(() => view.Destruction(0))());
        }
        return sequence.AppendCallback(() => destroySound.PlayOneShotIfAny());
    }
}
