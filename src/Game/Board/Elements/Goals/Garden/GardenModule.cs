using System.Linq;
using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows gardens: they grow with every hit, until their flowers fly out as gems.</summary>
public sealed class GardenModule : Module<GardenImagineModule>
{
    public const string GardenKey = "Garden";

    public SoundController DecreaseSound, FlyAwaySound;

    /// <summary>A flower in the air, and its trail.</summary>
    public SpriteRenderer m_FlyObject;

    public Particles m_GardenTrail;

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        if (!collapse.Touches(Type))
            return null;
        var gems = collapse.Of(AttributeType.PureColor, ReactionType.Create).FindAll(gem => gem.tip == GardenKey);
        var flights = new Sequence();
        foreach (var (hit, bunch) in collapse.Of(Type, ReactionType.Refill).Zip(gems.Chunk(GardenImagineModule.FlowersInGarden)))
        {
            var garden = (GardenRealAttribute)table[hit.coordinates].GetAttribute(Type);
            foreach (var (place, gem) in garden.m_FlowersTemplates.Zip(bunch))
                flights.Insert(table.StrikeTimes.At(hit.coordinates) + garden.T0 + garden.T1, new Throw(m_FlyObject, m_GardenTrail, place)
                    .To(table[gem.coordinates], gem.performed_attribute, collapse, table, view => ((GemRealAttribute)view).SpawnNPlayNDespawnDrops()));
        }
        return ShowHits(collapse, table, (hit, view) => hit.reaction == ReactionType.Refill ? view.Refill() : ShowHit(hit, view), hits =>
        {
            SoundIf(hits, ReactionType.Decrease, DecreaseSound);
            SoundIf(hits, ReactionType.Refill, FlyAwaySound);
        })?.Insert(0, flights);
    }
}

/// <summary>The view of a garden.</summary>
public sealed class GardenRealAttribute : GrowingRealAttribute
{
    /// <summary>Where the flowers fly from.</summary>
    public Transform[] m_FlowersTemplates = [];

    protected override bool IsShown(int stage, int durability) => durability == stage + 1;

    public void ResetDurability()
    {
        Durability = GardenImagineModule.GardenDurability;
        SetGrowLevel(Durability);
    }

    /// <summary>Loses its flowers, and sprouts again.</summary>
    public override Tween? Refill()
    {
        var sequence = DecreaseTween().AppendCallback(ResetDurability);
        var start = T0 + T1 + 0.2f;
        foreach (var (number, sprout) in GrowStatus[^1].FindAll<SpriteRenderer>(inactiveToo: true).Index())
        {
            sprout.Color = Color.White.WithAlpha(0);
            sequence.Insert(start + 0.1f * number, sprout.FadeTo(1, 0.4f));
        }
        return sequence;
    }
}
