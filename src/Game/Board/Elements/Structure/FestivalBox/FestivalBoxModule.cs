using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

public sealed class FestivalBoxModule : Module<FestivalBoxImagineModule>
{
    public SoundController DecreaseDestructionSound;

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table) =>
        ShowHits(collapse, table, SimpleWinConditionCheck(collapse), _ => DecreaseDestructionSound.PlayOneShotIfAny());
}
