using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows the chains that hold pieces in their cells.</summary>
public sealed class ChainModule : Module<ChainImagineModule>
{
    /// <summary>When chains break, and when the player pulls at one.</summary>
    public SoundController m_Sound, m_ClickSound;

    protected override void Prepare(RealAttribute view, RealCell cell) => ((ChainRealAttribute)view).OnClickAction += PlayClickSound;

    public void PlayClickSound() => m_ClickSound.PlayIfAny();

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table) =>
        ShowHits(collapse, table, sound: _ => m_Sound.PlayOneShotIfAny());
}
