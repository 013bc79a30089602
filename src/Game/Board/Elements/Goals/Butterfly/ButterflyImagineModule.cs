/*
 * Moves butterflies up the board when a turn ends and decides where new ones appear. InitLogic
 * sets up the queries for butterflies and spawners, so it has to run before ExtendTurnEndCollapse,
 * which lets the butterflies climb through Move and then tries the spawners with CanSpawn and
 * Spawn. Climbs and spawns change the table at once and are noted in the collapse, from which
 * ButterflyModule plays them. An escape is merely noted: the butterfly stays on the table until
 * its flight has been shown.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using static GameCore.AttributeType;

namespace GameCore.Modules;

/// <summary>After every move of the player the butterflies climb by one cell, those on a catcher escape, and new ones come at the spawners.</summary>
[Serializable]
public sealed class ButterflyImagineModule : ImagineModule, IWinConditionModule, ITurnFinisher, IRespawnRuleModule, IControlAnotherTypes
{
    static readonly AttributeType[] fixedKinds =
        [Target, Teleport, Elevator, Statue, Wall, FallerCatcher, Spawner, Basket, ButterflySpawner, ButterflyCatcher, Ivy, Sunflower, Bushes, Rope, FireworkBox];

    /// <summary>
    /// A spawner whose cell holds one of these waits, as Spawn would otherwise wipe out what can be
    /// moved there.
    /// </summary>
    static readonly AttributeType[] spawnerBlockers = [Butterfly, Faller, Vial, GooJar, Glass, BangPowerup, AddTurns, WizardHat, Rabbit, Rainbow];

    public List<AttributeWeight> weigthGroup;
    public List<WinCondition> win_conditions = [];

    /// <summary>
    /// Here target_count caps the butterflies on the board at one time, and chance is drawn for
    /// each free spawner on each turn.
    /// </summary>
    public RespawnRule RespawnRule { get; set; } = new(new Attribute(Butterfly), requed: 10, target_count: 4, chance: 0.1f);

    // They look at the board anew at every use.
    IEnumerable<ImagineCell> butterflies, spawners;

    public override AttributeType Type => Butterfly;
    public int ExecutionOrder => 21;
    public AttributeType[] OhterTypes => [ButterflySpawner, ButterflyCatcher];
    public List<WinCondition> WinConditions => win_conditions;
    public List<WinConditionKey> AwailableConditions => [new(Type, 0) { description = "Бабочки" }];

    public KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse) => CountDestroyed(collapse);

    /// <summary>
    /// Turns down every request and leaves the array as it is; new butterflies come through
    /// ExtendTurnEndCollapse instead.
    /// </summary>
    public bool SpawnRequest(ref Attribute[] spawned) => false;

    public override string FindFault(TableCarcase layout) => FindGardenColor(layout);

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        butterflies = table.listed_table.Where(cell => cell.attribute_group.HasAttribute(Butterfly));
        spawners = table.listed_table.Where(cell => cell.attribute_group.HasAttribute(ButterflySpawner));
        weigthGroup = table.PureColorSModule.generation_rule.WeigthGroup;
        // Butterflies that the level starts with count as spawned.
        RespawnRule.spawned += butterflies.Count();
        ChainsCheck(butterflies, weigthGroup);
    }

    /// <summary>
    /// The query runs while Move changes the cells. A butterfly that has climbed is then in a cell
    /// already passed, so it moves once a turn; from the bottom up it would be met again and again.
    /// </summary>
    public void ExtendTurnEndCollapse(CollapseResult collapse)
    {
        // From the top down: each makes room for the one below it.
        foreach (var cell in butterflies)
            Move(cell, collapse.moves);
        // Also returns when the level has no butterfly goal, because null does not match the
        // pattern.
        if (LevelCondition.ConditionsCalculator.Find(new WinConditionKey(Type, 0)) is not { Completed: false })
            return;
        // The cap may be reached midway, so the shuffle keeps the same spawners from always going
        // first. CanSpawn counts anew each time: with three butterflies on the board and a cap of
        // four, one spawn shuts out the rest.
        foreach (var spawner in spawners.Shuffle())
            if (CanSpawn(spawner) && RespawnRule.chance >= World.Current.Random.Value)
                Spawn(spawner, collapse);
    }

    /// <summary>Whether the element stays in its cell when a butterfly passes.</summary>
    public bool AttributeToSwipeCheck(Attribute attribute) => fixedKinds.Contains(attribute.type) || attribute.type == AttributeType.Generator;

    void Move(ImagineCell cell, List<TransactionGroup> moves)
    {
        var stack = cell.attribute_group;
        var at = cell.coordinates;
        if (stack.DragBlocker != null || IsWalled(cell, Direction.Up))
            return;
        // The null marks an escape for the view. As the butterfly still stands here, one directly
        // below cannot climb this turn.
        if (stack.HasAttribute(ButterflyCatcher))
        {
            moves.Add(Way(TransactionGroup.ButterflyClimb, at, at, null));
            return;
        }
        // TrueForAll also holds for an empty cell, so a butterfly climbs only where it can change
        // places with something loose.
        if (cell.Up is not { attribute_group: { BlockFall: false } above } upper
            || above.HasAttribute(Butterfly) || IsWalled(upper, Direction.Down) || above.attributes.TrueForAll(AttributeToSwipeCheck))
            return;

        // Both cells are emptied before either is filled; otherwise the second removal would also
        // take what had just been put in.
        var rising = stack.RemoveAttributes(Moves);
        var sinking = above.RemoveAttributes(Moves);
        above.AddAttribute(rising);
        stack.AddAttribute(sinking);
        moves.Add(Way(TransactionGroup.ButterflyClimb, at, upper.coordinates, rising));
        // What one butterfly has pushed down, the next one pushes further.
        var push = Way(TransactionGroup.ButterflyPush, upper.coordinates, at, sinking);
        // Take a gem in row 3, counted from the top, over butterflies in rows 4 and 5. The first
        // pushes it to row 4, the second to row 5, and both steps end up in one group. The view
        // collects everything from its starting cell before placing anything, so a separate push
        // from row 4 would not find the gem there.
        if (moves.Find(move => move.groupType == TransactionGroup.ButterflyPush && move.EndPoint == upper.coordinates) is { } earlier)
        {
            earlier.Absorb(push);
            earlier.MergeTransactions();
        }
        else
            moves.Add(push);

        bool Moves(Attribute element) => !AttributeToSwipeCheck(element);
    }

    static TransactionGroup Way(int type, Point from, Point to, Attribute[] moved) =>
        new(moved) { groupType = type, transactions = [new(from, to, 1, Transaction.Tag.Simple)] };

    /// <summary>
    /// An edge may be closed from either of its two cells, so Move asks the lower one about its top
    /// and the upper one about its bottom.
    /// </summary>
    static bool IsWalled(ImagineCell cell, Direction side) =>
        cell.attribute_group.HasAttribute(element => element.type is Wall or Rope && element.SpecialDirection == side);

    bool CanSpawn(ImagineCell spawner)
    {
        if (RespawnRule.Completed || butterflies.Count() >= RespawnRule.target_count)
            return false;
        var isCrowded = spawner.Up?.attribute_group.HasAttribute(Butterfly) == true;
        return !isCrowded && spawner.attribute_group.Movable && !spawner.attribute_group.HasAttributes(spawnerBlockers);
    }

    /// <summary>
    /// Nothing records what is replaced here; the view finds it among the movable views of its own
    /// cell.
    /// </summary>
    void Spawn(ImagineCell spawner, CollapseResult collapse)
    {
        var butterfly = new Attribute(Butterfly, DrawColor(weigthGroup));
        spawner.attribute_group.RemoveMovableAttributes();
        spawner.attribute_group.AddAttribute(butterfly);
        collapse.create.Add(new CollapseBehaviour(spawner.coordinates, butterfly, ReactionType.Create));
        RespawnRule.spawned++;
    }
}
