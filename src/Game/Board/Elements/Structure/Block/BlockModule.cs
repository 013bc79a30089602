using System.Collections.Generic;
using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows blocks, and lets the gold in them fly to its goal.</summary>
public sealed class BlockModule : Module<BlockImagineModule>
{
    public SoundController DestructionSound;
    public SoundController GotProgressSound;

    /// <summary>Each new block takes one of its list by chance.</summary>
    public List<BlockRealAttribute> m_EmptyBlocks = [], m_GoldBlocks = [], m_BombBlocks = [];

    protected override RealAttribute TemplateOf(Attribute attribute) => attribute.GroundSubtype switch
    {
        GroundPrize.None => m_EmptyBlocks.Random(),
        GroundPrize.Gold => m_GoldBlocks.Random(),
        _ => m_BombBlocks.Random(),
    };

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        var goal = HoldProgress(BlockImagineModule.CountGold(collapse), BlockImagineModule.GoalSpecial);
        var sent = 0;
        return ShowHits(collapse, table, (hit, view) =>
        {
            if (hit.reaction == ReactionType.Destroy && ((BlockRealAttribute)view).GetFlyObject() is { } gold)
                SendOff(gold, goal, 0.8f + 0.13f * sent++);
            return ShowHit(hit, view);
        }, _ => DestructionSound.PlayOneShotIfAny());
    }

    /// <summary>Gold that no goal asks for shrinks where it is.</summary>
    void SendOff(SceneObject gold, WinConditionView goal, float time)
    {
        if (goal != null)
            gold.FlyToGoal(goal, time, GotProgressSound);
        else
            gold.TakeOff().ScaleTo(0, 0.35f).Eased(Ease.InBack).WhenCompleted(() => gold.Destroy());
    }
}
