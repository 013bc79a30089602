using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GameCore.Modules;

/// <summary>With one move of the player a canary gets ready, with the next it flies to another bush. New ones come while there are too few.</summary>
[Serializable]
public sealed class CanaryImagineModule : ImagineModule, IWinConditionModule, IAfterCollapse, IRespawnRuleModule
{
    public List<CanaryInfo> canaries = [];
    IEnumerable<ImagineCell> bushesCells;
    public List<AttributeWeight> weigthGroup;
    public List<WinCondition> win_conditions = [];
    RespawnRule respawnRule;

    public override AttributeType Type => AttributeType.Canary;
    public int ExecutionOrder => (int)Type;
    public List<WinCondition> WinConditions => win_conditions;
    public List<WinConditionKey> AwailableConditions => [new(Type, 0) { description = "Канарейка" }];

    public RespawnRule RespawnRule
    {
        get => respawnRule ??= new(new Attribute(Type), requed: 10, target_count: 4, chance: 1);
        set => respawnRule = value;
    }

    public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse) => CountDestroyed(collapse);

    public bool SpawnRequest(ref Attribute[] spawned) => false;

    public override string FindFault(TableCarcase layout) => FindGardenColor(layout);

    /// <summary>Nothing lies over the canary.</summary>
    public bool IsOpenCanary(Point point) => table[point].attribute_group.Count < 3;

    public void PrintCanaryInfo() => canaries.ForEach(canary => EngineLog.Info($"{canary.coords}-{canary.prepared}"));

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        weigthGroup = table.PureColorSModule.generation_rule.WeigthGroup;
        canaries = table.CellsWith(Type).ConvertAll(cell => new CanaryInfo { coords = cell.coordinates });
        bushesCells = table.listed_table.Where(cell => cell.attribute_group.HasAttribute(AttributeType.Bushes));
        RespawnRule.spawned += canaries.Count;
        foreach (var bird in canaries.Select(BirdOf).Where(bird => !bird.SpecialBool))
            bird.ColorSubtype = DrawColor(weigthGroup);
    }

    Attribute BirdOf(CanaryInfo canary) => table[canary.coords].attribute_group.GetAttribute(Type);

    public void AfterCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        if (!CollapseStarter.IsMove(starters))
            return;
        var freeBushes = bushesCells.Where(Hops.IsVacant);
        canaries.RemoveAll(canary => BirdOf(canary) == null);
        foreach (var canary in canaries.Where(canary => !table[canary.coords].attribute_group.HasHidden()))
        {
            if (!canary.prepared)
            {
                canary.prepared = true;
                collapse.behaviours.Add(new CollapseBehaviour(canary.coords, BirdOf(canary), ReactionType.Special));
            }
            else if (freeBushes.Random() is { } bush)
            {
                Hops.Make(collapse, Type, table[canary.coords], bush, 1);
                canary.coords = bush.coordinates;
                canary.prepared = false;
            }
        }

        var missing = RespawnRule.target_count - canaries.Count;
        if (missing > 0 && !RespawnRule.Completed && World.Current.Random.Value <= RespawnRule.chance)
            foreach (var bush in freeBushes.Shuffle().Take(missing).TakeWhile(_ => !RespawnRule.Completed))
                Spawn(bush, collapse);
    }

    void Spawn(ImagineCell bush, CollapseResult collapse)
    {
        var bird = new Attribute(Type, DrawColor(weigthGroup));
        bush.attribute_group.AddAttribute(bird);
        collapse.behaviours.Add(new CollapseBehaviour(bush.coordinates, bird, ReactionType.Create));
        canaries.Add(new CanaryInfo { coords = bush.coordinates });
        RespawnRule.spawned++;
    }

    [Serializable]
    public sealed class CanaryInfo
    {
        public Point coords;

        /// <summary>It flies with the next move.</summary>
        public bool prepared;
    }
}
