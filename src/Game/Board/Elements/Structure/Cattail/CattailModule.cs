using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows cattails.</summary>
public sealed class CattailModule : Module<CattailImagineModule>
{
    /// <summary>For a lost layer, and for the last one.</summary>
    public SoundController[] sounds = [];

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table) => ShowHits(collapse, table, sound: hits =>
    {
        SoundIf(hits, ReactionType.Decrease, sounds[0]);
        SoundIf(hits, ReactionType.Destroy, sounds[1]);
    });
}
