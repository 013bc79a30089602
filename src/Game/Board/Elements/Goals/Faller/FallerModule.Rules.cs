using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GameCore.Modules;

partial class FallerModule
{
    /// <summary>Fallers come from the spawners, and are collected when they reach a catcher.</summary>
    /// <remarks>Levels store it under the name that it has in here.</remarks>
    [Serializable]
    public sealed class FallerImagineModule : ImagineModule, IWinConditionModule, ICollapseExtender, ICollapseCauser, IControlAnotherTypes, IRespawnRuleModule
    {
        public RespawnRule respawn_rule = new(new Attribute(AttributeType.Faller), requed: 10, target_count: 4, chance: 0.1f);
        public List<WinCondition> win_conditions = [];

        [NonSerialized] List<ImagineCell> catchers;

        public int fallers_on_table;

        public override AttributeType Type => AttributeType.Faller;
        public int ExecutionOrder => 15;
        public AttributeType[] OhterTypes => [AttributeType.FallerCatcher];
        public RespawnRule RespawnRule { get => respawn_rule; set => respawn_rule = value; }
        public List<WinCondition> WinConditions => win_conditions;
        public List<WinConditionKey> AwailableConditions => [new(Type, 0) { description = "Коктейли" }];

        public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse) => CountDestroyed(collapse);

        public float ExecutionTime(CollapseResult collapse) => DestroyTime(collapse);

        public override void InitLogic(ImagineTable table)
        {
            base.InitLogic(table);
            catchers = table.CellsWith(AttributeType.FallerCatcher);
            respawn_rule.spawned += fallers_on_table = table.CellsWithAttribute(Type);
        }

        public bool SpawnRequest(ref Attribute[] spawned)
        {
            // Those that came or went in another way count as if they had come from here, or never had.
            var others = table.CellsWithAttribute(Type) - fallers_on_table;
            fallers_on_table += others;
            respawn_rule.spawned += others;
            if (respawn_rule.Completed || fallers_on_table >= respawn_rule.target_count || World.Current.Random.Value > respawn_rule.chance)
                return false;
            spawned = [respawn_rule.Spawn()];
            fallers_on_table++;
            return true;
        }

        public IEnumerable<ImagineCell> GetFallersOnCatchers() =>
            catchers.Where(cell => cell.attribute_group.HasAttribute(Type) && cell.attribute_group.Movable);

        public bool Collapsable() => GetFallersOnCatchers().Any();

        public void ExtendCollapse(CollapseResult collapse, CollapseStarter[] starters)
        {
            foreach (var cell in GetFallersOnCatchers())
            {
                collapse.behaviours.Add(new CollapseBehaviour(cell.coordinates, cell.attribute_group.ForcePerformAttribute(Type).Copy()));
                fallers_on_table--;
            }
        }
    }
}
