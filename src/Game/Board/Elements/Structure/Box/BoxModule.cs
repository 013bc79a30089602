using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows boxes.</summary>
public sealed class BoxModule : Module<BoxImagineModule>
{
    /// <summary>At every hit, and on top of it when the strongest box loses its straps.</summary>
    public SoundController[] DecreaseDestructionSounds = [];

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table) => ShowHits(collapse, table, sound: hits =>
    {
        DecreaseDestructionSounds.PlaySlot(0);
        if (hits.Exists(hit => hit.performed_attribute.durability == 3))
            DecreaseDestructionSounds.PlaySlot(1);
    });
}
