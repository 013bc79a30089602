using System.Collections.Generic;
using System.Linq;
using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows ice: a cover that thins with every hit.</summary>
public sealed class IceModule : Module<IceImagineModule>
{
    /// <summary>By the layers that a hit leaves.</summary>
    public List<SoundController> DecreaseSounds = [];

    public override Tween? FirstCreateAttribute(Attribute attribute, RealCell cell)
    {
        var view = CreateView(attribute, cell);
        view.RaiseOrder(OrderOn(cell));
        return view.FirstCreate();
    }

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table) =>
        ShowHits(collapse, table, SimpleWinConditionCheck(collapse, IceImagineModule.GoalSpecial), Crack);

    void Crack(List<CollapseBehaviour> hits)
    {
        var cracked = hits.Where(hit => hit.reaction is ReactionType.Decrease or ReactionType.Destroy);
        foreach (var layers in cracked.Select(hit => hit.performed_attribute.durability).Distinct())
            DecreaseSounds.PlaySlot(layers);
    }
}
