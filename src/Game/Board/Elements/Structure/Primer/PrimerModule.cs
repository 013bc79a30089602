using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows primers. In a short chain one pops up on every gem, to burst with the real one.</summary>
public sealed class PrimerModule : Module<PrimerImagineModule>
{
    /// <summary>The tips of a short chain's gems, without a primer and with one, and of a long chain's; and what all three begin with.</summary>
    public const string PrimerNewKey = "PrimerNew", PrimerExistKey = "PrimerExist", PrimerSkipKey = "PrimerSkip", ModulePatternString = "Primer";

    /// <summary>Seconds until the gems of a short chain go.</summary>
    public const float AnimationTime = 0.4f;

    /// <summary>Seconds until the primers of a chain burst. Short chains burn from then on.</summary>
    public const float BurstTime = 0.15f;

    /// <summary>For a tap, and for the burst.</summary>
    public SoundController[] sounds = [];

    protected override RealAttribute TemplateOf(Attribute attribute) => attribute_prefabs[attribute.subtype];

    protected override void Prepare(RealAttribute view, RealCell cell) => ((PrimerRealAttribute)view).onClick += () => sounds.PlaySlot(0);

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        var bursts = collapse.Of(Type, ReactionType.Destroy);
        foreach (var gem in collapse.behaviours.FindAll(gem => gem.tip == PrimerNewKey && !bursts.Exists(burst => burst.coordinates == gem.coordinates)))
        {
            var primer = new Attribute(Type, gem.performed_attribute.ColorSubtype);
            CreateAttribute(primer, table[gem.coordinates]);
            bursts.Add(new CollapseBehaviour(gem.coordinates, primer, ReactionType.Destroy));
        }
        return ShowHits(bursts, table, sound: _ => sounds.PlaySlot(1));
    }
}
