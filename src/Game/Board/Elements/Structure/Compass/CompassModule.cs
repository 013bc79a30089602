using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows compasses: they turn, and fly to their goal when they are set free.</summary>
public sealed class CompassModule : Module<CompassImagineModule>
{
    /// <summary>At the goal, and when they turn.</summary>
    public SoundController[] sounds = [];

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        var freed = collapse.Of(Type, ReactionType.Destroy);
        var goal = HoldProgress(freed.Count, CompassImagineModule.GoalKey);
        return ShowHits([.. collapse.Of(Type, ReactionType.Decrease), .. freed], table, (hit, view) =>
        {
            var compass = (CompassRealAttribute)view;
            if (hit.reaction == ReactionType.Decrease)
            {
                compass.SetDurability(hit.performed_attribute.durability);
                return compass.Decrease();
            }
            compass.SetFree();
            return goal == null ? compass.Destruction(0.7f) : compass.SceneObject.FlyToGoal(goal, 0.75f + 0.15f * freed.IndexOf(hit), sounds[0]);
        }, hits => SoundIf(hits, ReactionType.Decrease, sounds[1]));
    }
}
