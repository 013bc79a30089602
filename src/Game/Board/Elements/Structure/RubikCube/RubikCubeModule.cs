using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows puzzle cubes: every hit turns one, and a solved one flies to its goal.</summary>
public sealed class RubikCubeModule : Module<RubikCubeImagineModule>
{
    public SoundController DecreaseSounds;
    public SoundController ArrivalSound;

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        var goal = HoldProgress(collapse.Of(Type, ReactionType.Destroy).Count);
        return ShowHits(collapse, table, (hit, view) =>
            hit.reaction == ReactionType.Destroy && goal != null ? view.SceneObject.FlyToGoal(goal, 0.8f, ArrivalSound) : ShowHit(hit, view),
            _ => DecreaseSounds.PlayOneShotIfAny());
    }
}
