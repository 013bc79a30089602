using System.Linq;
using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows balloons and their ropes, which have a template each.</summary>
public sealed class BalloonModule : Module<BalloonImagineModule>
{
    /// <summary>For a balloon that is tied, a rope that comes, a rope that snaps, and at the goal.</summary>
    public SoundController[] Sounds = [];

    protected override RealAttribute TemplateOf(Attribute attribute) => attribute_prefabs[attribute.type == Type ? 0 : 1];

    protected override void Prepare(RealAttribute view, RealCell cell)
    {
        if (view is BalloonRopeRealAttribute rope)
            rope.OnShown += () => Sounds.PlaySlot(1);
    }

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        var goal = HoldProgress(collapse.Of(Type, ReactionType.Destroy).Count);
        var cut = collapse.Of(AttributeType.BalloonRope, ReactionType.Destroy);
        var hits = collapse.behaviours
            .FindAll(hit => hit is { AttributeType: AttributeType.Balloon or AttributeType.BalloonRope, reaction: not ReactionType.Special });
        // The board creates nothing at the end of a turn.
        var ropes = BringForth(collapse.create, made => made.AttributeType == AttributeType.BalloonRope, table, _ => 0);
        return ropes.Insert(0, ShowHits(hits, table, (hit, view) =>
        {
            if (view is not BalloonRealAttribute balloon)
            {
                Sounds.PlaySlot(2);
                return view.Destruction(0);
            }
            if (hit.reaction == ReactionType.Destroy)
                return goal == null ? view.Destruction(1.3f) : view.SceneObject.FlyToGoal(goal, 1, Sounds[3]);
            Sounds.PlaySlot(0);
            return balloon.CheckActivBalloon();
        }, timeOf: TimeOf));

        // A balloon flies with the last of its ropes.
        float TimeOf(CollapseBehaviour hit) => hit is { AttributeType: AttributeType.Balloon, reaction: ReactionType.Destroy }
            ? table.StrikeTimes.Last(cut.FindAll(rope => BalloonImagineModule.BalloonOf(rope) == hit.coordinates).Select(rope => rope.coordinates))
            : table.StrikeTimes.At(hit.coordinates);
    }
}
