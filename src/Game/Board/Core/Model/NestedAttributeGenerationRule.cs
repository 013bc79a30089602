using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore;

/// <summary>Elements that come into the board inside others. Levels store it.</summary>
[Serializable]
public sealed class NestedAttributeGenerationRule : WeightedRule
{
    public List<GenerationAttribute> all_attributes = [];
    public List<ColorCurve> curves = [];

    /// <summary>The curve goes by the goals reached; otherwise by the turn.</summary>
    public bool use_complete_percent = true;

    /// <summary>How often one may come, 0 to 1.</summary>
    public float spawn_chance;

    public int current_curve_id;

    [NonSerialized] public List<AttributeWeight> weigth_group;

    public NestedAttributeGenerationRule() : this([], 0) { }

    /// <summary>Takes pairs of an element and the parent into which it comes.</summary>
    public NestedAttributeGenerationRule((Attribute attribute, Attribute parent)[] attributeTuples, float chance)
    {
        all_attributes.AddRange(attributeTuples.Select(pair => new GenerationAttribute { parent = pair.parent, attribute = pair.attribute }));
        spawn_chance = chance;
        ValidateWeigthGroup();
    }

    public override int TypesCount => all_attributes.Count;
    protected override List<ColorCurve> Curves => curves;
    protected override bool ByPercent => use_complete_percent;
    protected override int CurrentCurve { get => current_curve_id; set => current_curve_id = value; }
    protected override List<AttributeWeight> Weights => weigth_group ??= [];
    protected override Attribute Candidate(int id) => all_attributes[id].attribute;
    protected override bool IsEnabled(int id) => all_attributes[id].enable;
    protected override void Enable(int id, bool active) => all_attributes[id].enable = active;

    [Serializable]
    public sealed class GenerationAttribute
    {
        public Attribute parent;
        public Attribute attribute;
        public bool enable = true;
    }
}
