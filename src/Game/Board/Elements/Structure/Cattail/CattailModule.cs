using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows cattails.</summary>
public sealed class CattailModule : Module<CattailImagineModule>
{
    /// <summary>For a lost layer, and for the last one.</summary>
    public SoundController[] sounds = [];

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table) => ShowHits(collapse, table)?.AppendCallback(() =>
    {
        SoundIf(collapse, ReactionType.Decrease, sounds[0]);
        SoundIf(collapse, ReactionType.Destroy, sounds[1]);
    });
}
