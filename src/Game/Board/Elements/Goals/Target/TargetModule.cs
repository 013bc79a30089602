using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows target tiles. Those that a cart lays, the cart's module asks for.</summary>
public sealed class TargetModule : Module<TargetImagineModule>
{
    public SoundController DestructionSound;

    public override Tween? FirstCreateAttribute(Attribute attribute, RealCell cell)
    {
        var view = CreateView(attribute, cell);
        view.RaiseOrder(OrderOn(cell));
        return view.FirstCreate();
    }

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table) =>
        ShowHits(collapse.Of(Type).FindAll(hit => hit.reaction != ReactionType.Create), table, Answer, _ => DestructionSound.PlayOneShotIfAny());

    static Tween? Answer(CollapseBehaviour hit, RealAttribute view)
    {
        if (hit.reaction == ReactionType.Destroy)
            return view.Destruction(0);
        ((IHasDurability)view).SetDurability(hit.performed_attribute.durability);
        return hit.reaction == ReactionType.Increase ? view.Increase() : view.Decrease();
    }
}
