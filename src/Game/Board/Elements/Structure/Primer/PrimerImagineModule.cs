using System;
using System.Collections.Generic;
using System.Linq;
using GlobalExtentions.String;

namespace GameCore.Modules;

/// <summary>A primer rides on a gem. When that is matched, it takes along every gem of the chain that nothing holds any more.</summary>
[Serializable]
public sealed class PrimerImagineModule : ImagineModule, INestedGenerationRule, ICollapseExtender
{
    static readonly PureGemColors[] colors = Enum.GetValues<PureGemColors>();

    public NestedAttributeGenerationRule nested_rule =
        new([.. colors.Select(color => (new Attribute(AttributeType.Primer, color), new Attribute(AttributeType.PureColor, color)))], 0)
        {
            curves = [new ColorCurve(1, 0, colors.Length) { turn_activator = 1 }],
        };

    public override AttributeType Type => AttributeType.Primer;
    public int ExecutionOrder => (int)Type;
    public NestedAttributeGenerationRule NestedGenerationRule { get => nested_rule; set => nested_rule = value; }

    public bool CanSpawn() => nested_rule.spawn_chance > Engine.World.Current.Random.Value;

    public AttributeType GetParentAttributeType() => nested_rule.all_attributes[0].parent.type;

    public float ExecutionTime(CollapseResult collapse) => DestroyTime(collapse);

    public override string FindFault(TableCarcase layout) => layout.CellsWith(Type)
        .Where(cell => !cell.attribute_group.HasAttribute(AttributeType.PureColor))
        .Select(cell => $"The primer at {cell.coordinates} has no gem.").FirstOrDefault();

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        nested_rule.Init();
        foreach (var stack in table.CellsWith(Type).Select(cell => cell.attribute_group))
            if (stack.GetAttribute(Type) is { SpecialBool: false } primer)
                primer.ColorSubtype = stack.color;
    }

    public void ExtendCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        var primers = collapse.Of(Type);
        foreach (var primer in primers)
            if (primer.tip.Contains(RainbowModule.RainbowChainKey))
            {
                // A power-up that has just come to its cell is spared.
                if (!collapse.create.Exists(made => made.coordinates == primer.coordinates))
                    collapse.behaviours.AddRange(table.Perform(InteractionType.Bang, primer.coordinates));
                primer.tip += PrimerModule.PrimerExistKey;
            }
            else if (collapse.chains.Find(chain => chain.coordinates.Contains(primer.coordinates)) is { } chain)
                SetOff(chain, primers, collapse);
    }

    void SetOff(CollapseChain chain, List<CollapseBehaviour> primers, CollapseResult collapse)
    {
        foreach (var point in chain.coordinates)
        {
            var stack = table[point].attribute_group;
            // What a mystery box has just given is no part of the chain.
            var isGiven = collapse.create.Exists(made => made.coordinates == point && made.tip == MysteryBoxModule.MysteryBoxKey);
            if (isGiven || !stack.Movable && !stack.IsEmpty)
                continue;
            foreach (var left in stack.RemoveAttributes(element => element.type == AttributeType.PureColor || AttributeGroup.GemRiders.Contains(element.type)))
                collapse.behaviours.Add(new CollapseBehaviour(point, left, ReactionType.Destroy));

            // A gem that a roller or a blanket has taken keeps its tip, and flies there.
            var gem = collapse.Of(AttributeType.PureColor).Find(gem => gem.coordinates == point);
            if (gem is null || gem.tip.ContainsAny(RollerModule.RollerKey, BlanketModule.BlanketKey))
                continue;
            if (chain.Length > 3)
                gem.tip = PrimerModule.PrimerSkipKey;
            else if (primers.Exists(primer => primer.coordinates == point))
                gem.tip = PrimerModule.PrimerExistKey;
            else
                gem.tip = PrimerModule.PrimerNewKey;
        }
    }
}
