/*
 * Passes the collapse to ShowHits with a callback that plays the stone sound, if there is one.
 */
using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows stones.</summary>
public sealed class StoneModule : Module<StoneImagineModule>
{
    public SoundController Sound;

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table) =>
        ShowHits(collapse, table, sound: _ => Sound.PlayOneShotIfAny());
}
