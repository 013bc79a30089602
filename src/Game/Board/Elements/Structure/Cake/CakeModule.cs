using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows cakes. Several that are hit together lose their parts one after the other.</summary>
public sealed class CakeModule : Module<CakeImagineModule>
{
    /// <summary>For a part that goes, and at the goal.</summary>
    public SoundController[] sounds = [];

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        var goal = HoldProgress(collapse.Of(Type, ReactionType.Destroy).Count);
        var hits = collapse.Of(Type);
        return ShowHits(hits, table, (hit, view) =>
        {
            var steps = new Sequence().AppendInterval(hits.IndexOf(hit) * CakeRealAttribute.PartTime)
                .AppendCallback(() => sounds.PlaySlot(0))
                .Append(((CakeRealAttribute)view).CustomDecrease(hit.performed_attribute.ColorSubtype));
            return hit.reaction == ReactionType.Destroy ? steps.AppendCallback(() => goal?.Arrive(sounds[1])).Append(view.Destruction(0)) : steps;
        })?.AppendInterval(hits.Count * CakeRealAttribute.PartTime);
    }
}
