using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows goo. What comes of it during the level is added to its goal.</summary>
public sealed class GooModule : Module<GooImagineModule>
{
    public SoundController m_Create, m_Destroy, m_Tap;

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        CountSpreading(collapse);
        return ShowHits(collapse, table)?.AppendCallback(() => m_Destroy.PlayIfAny());
    }

    public override Tween? CreateAttribute(Attribute attribute, RealCell cell)
    {
        m_Create.PlayIfAny();
        return base.CreateAttribute(attribute, cell);
    }

    protected override void Prepare(RealAttribute view, RealCell cell)
    {
        var goo = (GooRealAttribute)view;
        goo.m_Tap = m_Tap;
        if (cell.GetMovableAttribute() is { } piece)
            goo.SetMaskedSprite(piece is IMasked masked ? masked.MaskedSprite : piece.Renderer?.Sprite);
        goo.OnFilled += () =>
        {
            if (goo.ShowsPiece)
                HideAttributeOnTable(cell.GetMovableAttribute(), cell);
        };
    }
}
