using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore.Modules;

/// <summary>Clocks count down at the end of every turn; their durability is the turns that are left. One with a special text is spared.</summary>
[Serializable]
public sealed class DeathClockImagineModule : ImagineModule, IGenerationRuleModule, ITurnFinisher, IAfterCollapse, IDeathClockRule
{
    const int Colors = 6;

    /// <summary>The gems' weights.</summary>
    public List<AttributeWeight> weigthGroup = [];

    public AttributeGenerationRule generation_rule =
        new([.. Enumerable.Range(0, Colors).Select(color => new Attribute(AttributeType.DeathClock, 1, color))])
        {
            curves = [new ColorCurve(1, 1, Colors) { turn_activator = 1 }],
        };

    /// <summary>The turns of a clock from a spawner.</summary>
    public int GeneratedDurability = 5;

    public DeathClockImagineModule() => Init([]);

    public override AttributeType Type => AttributeType.DeathClock;

    /// <summary>After all other kinds.</summary>
    public int ExecutionOrder => Enum.GetValues<AttributeType>().Length;

    public AttributeGenerationRule GenerationRule { get => generation_rule; set => generation_rule = value; }

    int IDeathClockRule.GeneratedDurability => GeneratedDurability;

    IEnumerable<Attribute> Clocks => table.CellsWith(Type).Select(cell => cell.attribute_group.GetAttribute(Type));

    public override void Init(object[] parametres) => generation_rule.Init();

    public override string FindFault(TableCarcase layout) => FindGardenColor(layout);

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        weigthGroup = table.PureColorSModule.generation_rule.WeigthGroup;
        ChainsCheck(table.CellsWith(Type), weigthGroup);
    }

    public void ExtendTurnEndCollapse(CollapseResult collapse)
    {
        if (LevelFacts.IsLevelDone())
            return;
        foreach (var cell in table.CellsWith(Type))
        {
            if (cell.attribute_group.HasHidden() || cell.attribute_group.GetAttribute(Type) is not { special: null or "" } clock)
                continue;
            clock.durability--;
            collapse.behaviours.Add(new(cell.coordinates, clock, clock.durability > 0 ? ReactionType.Decrease : ReactionType.Special));
        }
    }

    /// <summary>A move of the player's own that hits no clock sets them all going.</summary>
    public void AfterCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        if (Spreading.IsDue(collapse, starters, Type))
            foreach (var clock in Clocks)
                clock.special = "";
    }

    public void SetTurnsToClocks(int turns)
    {
        foreach (var clock in Clocks)
            clock.durability += turns;
    }
}
