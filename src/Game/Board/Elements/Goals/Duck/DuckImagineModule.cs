using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using static GameCore.AttributeType;

namespace GameCore.Modules;

/// <summary>Ducks hop to another bush with every second move of the player; new ones come when the last has gone. The rule says what they carry.</summary>
[Serializable]
public sealed class DuckImagineModule : ImagineModule, IAfterCollapse, IRespawnRuleModule, IGenerationRuleModule
{
    const int MAX_COUNT_MOVE = 2;

    public AttributeGenerationRule generation_rule;
    public int ducks_on_table;
    public RespawnRule respawn_rule = new(new Attribute(Duck), requed: 1, target_count: 10, chance: 1);
    public List<AttributeWeight> weigthGroup;
    public AttributeType[] attributes = [Rainbow, BangPowerup, Fireworks, GooJar, Glass, RubikCube];
    public List<DuckInfo> ducks = [];
    IEnumerable<ImagineCell> bushesCells;

    // Without any weight all are equally likely.
    public DuckImagineModule() => generation_rule = new(Array.ConvertAll(attributes, type => new Attribute(type)))
    {
        curves = [new ColorCurve(1, 0, attributes.Length)],
    };

    public override AttributeType Type => Duck;
    public int ExecutionOrder => (int)Type;
    public ImagineTable Table => table;
    public RespawnRule RespawnRule { get => respawn_rule; set => respawn_rule = value; }
    public AttributeGenerationRule GenerationRule { get => generation_rule ??= new(); set => generation_rule = value; }

    public bool SpawnRequest(ref Attribute[] spawned) => false;

    public Attribute GetRandomAttribute() => GenerationRule.GetAttribute();

    public AttributeType[] GetPossibleAttributes() => attributes;

    public override IEnumerable<AttributeType> Brings(TableCarcase layout) => layout.CellsWith(Type)
        .Select(cell => cell.attribute_group.GetAttribute(Type)).Append(respawn_rule.attribute_to_respawn)
        .SelectMany(duck => duck.SpecialDuck.attributes ?? []).Concat(GenerationRule.Possible.Select(bonus => bonus.type));

    public override string FindFault(TableCarcase layout) => Brings(layout)
        .Where(type => !Enum.IsDefined(type) || AttributeManager.Data.GetData(type) is not { floating_attribute: true, fit_slot: true })
        .Select(type => $"A duck carries {type}, which can't take a gem's place.").FirstOrDefault();

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        ducks = table.CellsWith(Type).ConvertAll(cell => new DuckInfo { position = cell.coordinates });
        respawn_rule.spawned += ducks_on_table = ducks.Count;
        bushesCells = table.listed_table.Where(cell => cell.attribute_group.HasAttribute(Bushes));
        weigthGroup = table.PureColorSModule.generation_rule.WeigthGroup;
        GenerationRule.Init();
    }

    public void AfterCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        if (!CollapseStarter.IsMove(starters))
            return;
        ducks.RemoveAll(duck => !table[duck.position].attribute_group.HasAttribute(Type));
        if (ducks.Count == 0)
        {
            Respawn(collapse);
            return;
        }
        foreach (var duck in ducks.Where(duck => !table[duck.position].attribute_group.HasHidden()))
        {
            if (duck.countMove > 1)
                duck.countMove--;
            else if (AnyFreeBush(collapse) is { } bush)
            {
                var way = bush.coordinates - duck.position;
                Hops.Make(collapse, Type, table[duck.position], bush, Math.Abs(way.x) + Math.Abs(way.y));
                duck.position = bush.coordinates;
                duck.countMove = MAX_COUNT_MOVE;
            }
        }
    }

    void Respawn(CollapseResult collapse)
    {
        if (World.Current.Random.Value > respawn_rule.chance)
            return;
        var missing = Math.Min(respawn_rule.target_count, respawn_rule.requed - respawn_rule.spawned);
        for (; missing > 0 && AnyFreeBush(collapse) is { } bush; missing--)
        {
            var duck = respawn_rule.Spawn();
            bush.attribute_group.AddAttribute(duck);
            collapse.behaviours.Add(new CollapseBehaviour(bush.coordinates, duck, ReactionType.Create, DuckModule.DuckKey));
            ducks.Add(new DuckInfo { position = bush.coordinates });
        }
    }

    /// <summary>None that something has just left.</summary>
    ImagineCell AnyFreeBush(CollapseResult collapse) => bushesCells.Where(bush => Hops.IsVacant(bush)
        && !collapse.behaviours.Exists(behaviour => behaviour.coordinates == bush.coordinates && behaviour.reaction == ReactionType.Destroy)
        && !collapse.moves.Exists(move => move.StartPoint == bush.coordinates || move.EndPoint == bush.coordinates)).Random();

    [Serializable]
    public sealed class DuckInfo
    {
        public Point position;

        /// <summary>Moves until it hops.</summary>
        public int countMove = MAX_COUNT_MOVE;
    }
}
