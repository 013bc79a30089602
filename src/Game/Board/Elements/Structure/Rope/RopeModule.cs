using System.Collections.Generic;
using System.Linq;
using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows ropes. Where several meet, they share one pin.</summary>
public sealed class RopeModule : Module<RopeImagineModule>, ILastInit
{
    /// <summary>One of each is chosen by chance: when a swap is refused, and when a rope is hit.</summary>
    public SoundController[] blockSounds = [], decreaseSounds = [];

    readonly List<(RopeRealAttribute View, Point Cell)> standing = [];

    protected override void Prepare(RealAttribute view, RealCell cell)
    {
        var rope = (RopeRealAttribute)view;
        rope.OnBlockDragAction += OnTapAction;
        standing.Add((rope, cell.coordinates));
    }

    public void LastInitModule() => UpdatePins();

    public void OnTapAction() => blockSounds.Random().PlayIfAny();

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        var hits = collapse.Of(Type).FindAll(hit => hit.reaction != ReactionType.Special);
        return ShowHits(hits, table, sound: _ => decreaseSounds.Random().PlayOneShotIfAny())?.AppendCallback(() =>
        {
            standing.RemoveAll(rope => hits.Exists(hit => hit.reaction == ReactionType.Destroy && hit.coordinates == rope.Cell));
            UpdatePins();
        });
    }

    /// <summary>On each corner the pin of the topmost rope shows, so that it covers the ends of all.</summary>
    public void UpdatePins()
    {
        var pinned = new HashSet<Point>();
        foreach (var (view, cell) in standing.Where(rope => rope.View != null).OrderByDescending(rope => rope.View.Get<SortingGroup>().Order))
            foreach (var (index, corner) in view.Corners.Index())
                view.SwitchPin(index, pinned.Add(cell + corner));
    }
}
