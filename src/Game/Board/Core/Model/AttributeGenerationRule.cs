/*
 * Hands the weighted choice in the base class its data: candidates, their switches, the curves and
 * the weights. An id is an index into all_attributes, so reordering or removing entries changes
 * what an id means.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore;

/// <summary>The elements that refill a board. Levels store it.</summary>
[Serializable]
public sealed class AttributeGenerationRule : WeightedRule
{
    public List<GenerationAttribute> all_attributes = [];
    public List<ColorCurve> curves = [];

    /// <summary>The curve goes by the goals reached; otherwise by the turn.</summary>
    public bool use_complete_percent = true;

    public int current_curve_id;

    /// <summary>
    /// Not stored with the level, so it can be null until Weights is first read; reach it through
    /// that property.
    /// </summary>
    [NonSerialized] public List<AttributeWeight> weigth_group;

    public AttributeGenerationRule() : this([]) { }

    public AttributeGenerationRule(Attribute[] possible_attributes)
    {
        // The elements are wrapped, not copied, and start enabled; two of them get ids 0 and 1.
        all_attributes.AddRange(possible_attributes.Select(attribute => new GenerationAttribute { attribute = attribute }));
        // Runs after the filling, when TypesCount already covers the new entries.
        ValidateWeigthGroup();
    }

    /// <summary>
    /// Disabled entries count too, which keeps ids steady when one is switched off.
    /// </summary>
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
        public Attribute attribute;
        public bool enable = true;
    }
}
