using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GameCore.Modules;

/// <summary>A mystery box that is hit becomes another element, which is drawn by weight.</summary>
[Serializable]
public sealed class MysteryBoxImagineModule : ImagineModule, ICollapseExtender, IGenerationRuleModule
{
    /// <summary>What it can become. When no weight is above 0, all are alike.</summary>
    public AttributeGenerationRule generation_rule;

    /// <summary>The gems' weights.</summary>
    public List<AttributeWeight> weigthGroup = [];

    public AttributeType[] attributes =
    [
        AttributeType.AddTurns, AttributeType.Box, AttributeType.Ice, AttributeType.BangPowerup, AttributeType.Fireworks, AttributeType.Goo,
        AttributeType.Chain, AttributeType.Glass, AttributeType.Block, AttributeType.FestivalBox, AttributeType.Stone,
    ];

    public MysteryBoxImagineModule() =>
        generation_rule =
            new([.. attributes.Select(type => new Attribute(type))]) { curves = [new ColorCurve(1, 0, attributes.Length) { turn_activator = 1 }] };

    public override AttributeType Type => AttributeType.MysteryBox;
    public int ExecutionOrder => (int)Type;
    public AttributeGenerationRule GenerationRule { get => generation_rule; set => generation_rule = value; }

    public AttributeType[] GetPossibleAttributes() => attributes;

    public float ExecutionTime(CollapseResult collapse) => DestroyTime(collapse);

    public override string FindFault(TableCarcase layout) =>
        generation_rule.Possible.Any() ? FindGardenColor(layout) : "The mystery boxes hold nothing.";

    public override IEnumerable<AttributeType> Brings(TableCarcase layout) => generation_rule.Possible.Select(held => held.type);

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        weigthGroup = table.PureColorSModule.generation_rule.WeigthGroup;
        generation_rule.Init();
        ChainsCheck(table.CellsWith(Type), weigthGroup);
    }

    /// <summary>A box opens once, however often it is hit; a hit that says how it came about stands for all.</summary>
    public void ExtendCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        foreach (var hit in collapse.Of(Type).OrderBy(hit => hit.tip == ""))
            if (table[hit.coordinates].attribute_group.RemoveAttribute(Type) is { } box)
            {
                hit.reaction = ReactionType.Destroy;
                Reveal(box, hit.coordinates, collapse);
            }
            else
                collapse.behaviours.Remove(hit);
    }

    void Reveal(Attribute box, Point point, CollapseResult collapse)
    {
        var held = WeigthUtility.SelectItemFromWeightGroup(generation_rule.WeigthGroup).attribute.Fresh();
        if (held.IsColorable)
        {
            held.subtype = box.subtype;
            held.SpecialBool = true;
        }
        switch (held.type)
        {
            case AttributeType.BangPowerup:
                held.PowerupSubtype = World.Current.Random.Range(0, 3) == 0 ? BangType.Bomb : BangType.Petard;
                break;
            case AttributeType.Stone:
                held.durability = 2;
                break;
            case AttributeType.AddTurns:
                held.SpecialInt = 1;
                break;
            case AttributeType.Ice or AttributeType.Chain:
                Put(WeigthUtility.SelectItemFromWeightGroup(weigthGroup).attribute.Fresh());
                break;
        }
        Put(held);

        void Put(Attribute element) => collapse.create.Add(table.Put(point, element, MysteryBoxModule.MysteryBoxKey));
    }
}
