using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows jars, and the goo that runs out of them.</summary>
public sealed class GooJarModule : Module<GooJarImagineModule>
{
    /// <summary>The tip of goo from a jar.</summary>
    public const string GooJarKey = "GooJar";

    public SoundController activateSound, touchSound, WinConditionSnd;

    protected override void Prepare(RealAttribute view, RealCell cell) => ((GooJarRealAttribute)view).OnSelected += () => touchSound.PlayOneShotIfAny();

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        var winConds = HoldProgress(collapse.Of(Type).Count);
        var sequence = ShowHits(collapse, table, (hit, view) =>
        {
            activateSound.PlayOneShotIfAny();
            winConds?.Arrive(WinConditionSnd);
            return view.Destruction(0);
        });
        return sequence?.Insert(0, BringForth(collapse.create, made => made.tip == GooJarKey, table, table.StrikeTimes.At));
    }
}
