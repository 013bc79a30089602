using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows roof tiles.</summary>
public sealed class TileModule : Module<TileImagineModule>
{
    /// <summary>1: the upper grade is lost, 2: the tile.</summary>
    public SoundController[] sounds = [];

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table) => ShowHits(collapse, table, SimpleWinConditionCheck(collapse), hits =>
    {
        SoundIf(hits, ReactionType.Decrease, sounds[1]);
        SoundIf(hits, ReactionType.Destroy, sounds[2]);
    });
}
