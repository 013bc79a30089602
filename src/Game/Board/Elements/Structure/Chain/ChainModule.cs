using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows the chains that hold pieces in their cells.</summary>
public sealed class ChainModule : Module<ChainImagineModule>
{
    /// <summary>When chains break, and when the player pulls at one.</summary>
    public SoundController m_Sound, m_ClickSound;

    public override Tween? CreateAttribute(Attribute attribute, RealCell cell)
    {
        var chain = (ChainRealAttribute)CreateView(attribute, cell);
        chain.RaiseOrder(OrderOn(cell));
        chain.OnClickAction += PlayClickSound;
        return chain.Create();
    }

    public void PlayClickSound() => m_ClickSound.PlayIfAny();

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table) => ShowHits(collapse, table)?.AppendCallback(() => m_Sound.PlayOneShotIfAny());
}
