using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows origami: every hit folds it further, and the last one lets the bird fly to its goal.</summary>
public sealed class OrigamiModule : Module<OrigamiImagineModule>
{
    /// <summary>For a fold, for the last hit, and at the goal.</summary>
    public SoundController[] sounds = [];

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        var goal = HoldProgress(collapse.Of(Type, ReactionType.Destroy).Count);
        return ShowHits(collapse, table, (hit, view) =>
        {
            if (hit.reaction == ReactionType.Destroy && goal != null)
                ((OrigamiRealAttribute)view).GetFlyObject().FlyToGoal(goal, 0.8f, sounds[2]);
            return ShowHit(hit, view);
        }, hits =>
        {
            SoundIf(hits, ReactionType.Decrease, sounds[0]);
            SoundIf(hits, ReactionType.Destroy, sounds[1]);
        });
    }
}
