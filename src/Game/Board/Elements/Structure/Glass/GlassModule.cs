using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows glass bubbles.</summary>
public sealed class GlassModule : Module<GlassImagineModule>
{
    public SoundController DestractionSounds;
    public SoundController DecreaseSounds;

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table) => ShowHits(collapse, table, SimpleWinConditionCheck(collapse), hits =>
    {
        SoundIf(hits, ReactionType.Destroy, DestractionSounds);
        SoundIf(hits, ReactionType.Decrease, DecreaseSounds);
    });
}
