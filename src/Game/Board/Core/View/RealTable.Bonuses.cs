using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using DataManagement;
using Engine;
using Game.Events;
using Game.Tester;
using MatchAudio;

namespace GameCore;

/// <summary>Puts elements on the board that no turn has made: chosen before the level, given by events, bought with more moves.</summary>
/// <remarks>The rules have each at once; its view follows in an animation, during which its cell is busy.</remarks>
partial class RealTable
{
    public LevelCondition m_LevelCondition;
    public SoundController m_BonusSound, m_ExtraTurnsSound;

    /// <summary>May be missing.</summary>
    public TestingBoostersPanel m_TestingBoosterPanel, m_TestingGemsPanel;

    public void SetConditionPanel(LevelCondition conditionPanel) => m_LevelCondition = conditionPanel;

    /// <summary>For the kind that gives moves; it brings the label up to date itself.</summary>
    public void AddTurns(int count) => m_LevelCondition.AddTurns(count);

    // ---- one element

    /// <summary>Chooses a gem whose place the element can take.</summary>
    /// <param name="helpingSpawn">A rainbow comes beside a gem that is asked for.</param>
    public bool GetCellToReplace(Attribute attribute, out ImagineCell cell, bool helpingSpawn = false, List<Point> excludeCells = null)
    {
        var candidates = imagine.listed_table
            .Where(one => one.attribute_group is { Movable: true } stack && stack.HasAttribute(AttributeType.PureColor)
                && !stack.HasAttributes(AttributeType.ButterflySpawner, AttributeType.Primer) && excludeCells?.Contains(one.coordinates) != true)
            .Mix();
        cell = null;
        if (attribute.type == AttributeType.Rainbow)
        {
            candidates.RemoveAll(one => imagine.RainbowSModule?.blocked_points.Contains(one.coordinates) == true);
            var wanted = LevelCondition.GetWinConditionSubtype(AttributeType.PureColor).FirstOrDefault();
            if (helpingSpawn)
                cell = candidates.Find(one => one.Neighbours.Any(next => next.attribute_group.GetAttribute(AttributeType.PureColor)?.subtype == wanted));
        }
        cell ??= candidates.Find(one => imagine.BangSModule?.Priority_points.Contains(one.coordinates) == true) ?? candidates.FirstOrDefault();
        return cell != null;
    }

    public Sequence CreateAttribute(Attribute createdAttribute, ImagineCell rnd_cell)
    {
        var cell = this[rnd_cell.coordinates];
        var removed = Replace(rnd_cell, createdAttribute);
        var old = ViewsOf(removed, cell);
        var sequence = new Sequence()
            .InsertCallback(0, () =>
            {
                Remove(old);
                m_BonusSound.PlayOneShotIfAny();
            })
            .Insert(0, GetModule(createdAttribute.type).FirstCreateAttribute(createdAttribute, cell));
        Occupy(cell.coordinates, AnimationType.Collapse, sequence);
        return sequence;
    }

    /// <returns>What had to go.</returns>
    static Attribute[] Replace(ImagineCell cell, Attribute element)
    {
        var stack = cell.attribute_group;
        Attribute[] removed = [stack.RemoveAtOrder(element.data.order), stack.RemoveAttribute(AttributeType.EventAttribute)];
        stack.AddAttribute(element);
        return Array.FindAll(removed, one => one is not null);
    }

    static RealAttribute[] ViewsOf(Attribute[] elements, RealCell cell) => Array.ConvertAll(elements, element => cell.GetAttribute(element.type));

    static void Remove(RealAttribute[] views)
    {
        foreach (var view in views)
            if (view != null)
                view.Destroy();
    }

    /// <summary>A tester's tap puts the element that was chosen on a panel on the cell.</summary>
    bool PlaceForTester(RealCell cell)
    {
        foreach (var panel in new[] { m_TestingBoosterPanel, m_TestingGemsPanel })
            if (panel != null && panel.BoosterIsSelected(out var element))
            {
                ReplaceAttribute(cell, out _, out _, element.Copy());
                return true;
            }
        return false;
    }

    public void ReplaceAttribute(RealCell sender, out Attribute blocker, out Point blockerPoint, Attribute attr)
    {
        (blocker, blockerPoint) = (null, default);
        if (!IsFree(sender) || !imagine.PermissibleClick(sender.coordinates, ref blocker, ref blockerPoint))
            return;
        Remove(ViewsOf(Replace(imagine[sender.coordinates], attr), sender));
        GetModule(attr.type).CreateAttribute(attr, sender);
    }

    // ---- before the first move

    /// <summary>Those taken along while they were unlimited. That may end before they would be paid for, at the first move.</summary>
    readonly List<int> freeBoosters = [];

    public bool IsBoosterFree(int id) => freeBoosters.Contains(id);

    /// <summary>The events have their way with the board, then come the boosters that the player has chosen.</summary>
    IEnumerator PlaceStartBonuses(List<GameEventController> gameEvents)
    {
        var changes = new Sequence();
        foreach (var gameEvent in gameEvents)
            Guard.Run(gameEvent, one =>
            {
                if (one.EventIsActive && one.DoSomethingWithTable(this, out var change))
                    changes.Append(change);
            });
        yield return (Tween)changes;

        var boosters = Profile.Boosters;
        var chosen = Enumerable.Range(0, boosters.Length).Where(boosters.IsBoosterUsed).ToList();
        freeBoosters.AddRange(chosen.Where(boosters.IsBoosterInfinite));
        if (chosen.Count > 0)
            yield return Wait.Seconds(0.5f);
        var placing = new Sequence();
        if (boosters.AdsBooster is var gift && gift.GetRewardBoosterAvailable())
            placing.Insert(0, CreateBoosterByType(gift.Type, gift.Subtype, gift.Count));
        foreach (var id in chosen)
            placing.Insert(0, CreateBoosterById(id, boosters.GetBooster(id).UseCount));
        yield return (Tween)placing;
    }

    public Sequence CreateBoosterByType(AttributeType type, int subtype, int count) =>
        Place(Enumerable.Range(0, Math.Max(count, 0)).Select(_ => new Attribute(type, 1, subtype)), helpingSpawn: false);

    /// <param name="useCount">How often the player has used it: the first rainbow is placed where it helps.</param>
    public Sequence CreateBoosterById(int id, int useCount) => Place(id switch
    {
        0 => [new(AttributeType.BangPowerup, BangType.Bomb), new(AttributeType.BangPowerup, BangType.Bomb)],
        1 => [new(AttributeType.Rainbow)],
        2 => [new(AttributeType.Rainbow), new(AttributeType.BangPowerup, BangType.Rocket)],
        _ => [],
    }, helpingSpawn: useCount < 1);

    /// <summary>What finds no place becomes a move.</summary>
    Sequence Place(IEnumerable<Attribute> elements, bool helpingSpawn)
    {
        var sequence = new Sequence();
        var unplaced = 0;
        foreach (var element in elements)
            if (GetCellToReplace(element, out var cell, helpingSpawn))
                sequence.Insert(0, CreateAttribute(element, cell));
            else
                unplaced++;
        return unplaced == 0 ? sequence : sequence.InsertCallback(0, () => GiveTurns(unplaced));
    }

    void GiveTurns(int count)
    {
        m_LevelCondition.AddBoughtTurns(count);
        m_LevelCondition.CountUpTurnsLable();
        m_ExtraTurnsSound.PlayIfAny();
    }

    /// <summary>A copy of the element's view flies from a place in the world to the cell.</summary>
    public Sequence CreateFakeAttribute(Attribute attr, Vector3 position, ImagineCell cell, float time)
    {
        var templates = GetModule(attr.type).attribute_prefabs;
        var copy = (templates.ElementAtOrDefault(attr.subtype) ?? templates[0]).SceneObject.Clone(position, Quaternion.Identity);
        var target = this[cell.coordinates].Transform.Position;
        copy.Transform.LocalScale = Vector3.Zero;
        return new Sequence()
            .AppendCallback(() =>
            {
                copy.Transform.LocalScale = Vector3.One;
                var group = copy.GetOrAdd<SortingGroup>();
                (group.Layer, group.Order) = (GameDefines.AttributesLayer, RealAttribute.FlyingOrder);
            })
            .Append(copy.Transform.FlyAlong(position, (position + target) / 2 - new Vector3(0, 4, 0), target, time).Eased(Ease.OutQuad))
            .AppendCallback(() => copy.Destroy(0.3f));
    }

    /// <summary>The rewards of a win streak fly from the middle to their cells, one after the other.</summary>
    public Sequence GetAppearanceWinStreakTween(Dictionary<Attribute, List<ImagineCell>> dictionary, Tween? turnsTween)
    {
        const float flight = 1, step = 0.1f;
        var sequence = new Sequence();
        var start = 0.3f;
        foreach (var (reward, cells) in dictionary)
            foreach (var cell in cells)
            {
                var element = new Attribute(reward.type, 1, reward.subtype);
                sequence.Insert(start, CreateFakeAttribute(element, Vector3.Zero, cell, flight));
                sequence.Insert(start + flight, CreateAttribute(element, cell));
                start += step;
            }
        return sequence.Insert(start, turnsTween);
    }

    // ---- after the last move

    public void ContinueGame(ExtraBonus bonus)
    {
        var carried = bonus.attributes.Where(element => element.type == AttributeType.AddTurns).Sum(element => element.SpecialInt);
        GiveTurns(bonus.turns + carried);
        foreach (var clocks in modules_dict.Values.OfType<IWoundByBoughtTurns>())
            clocks.AddBoughtTurns(bonus.turns, this);
        m_LevelCondition.DeathClockActivated = false;

        var elements = bonus.attributes.Where(element => element.type != AttributeType.AddTurns).Select(element => element.Copy()).ToList();
        if (elements.Count > 0)
        {
            // The board has other moves then.
            IsTurnPlaying = true;
            new Sequence().AppendInterval(0.5f).Append(Place(elements, helpingSpawn: false));
        }

        if (bonus.VacuumCleaner > 0)
        {
            var vacuum = LevelUIPanel.Instance.HammerAbility;
            Profile.Boosters.AddBooster(new()
            {
                BoosterIndex = (int)vacuum.type,
                Amount = bonus.VacuumCleaner,
                Scene = "Game",
                Reason = "extra_turn",
            });
            DataManager<Repository>.Save();
            vacuum.ActualityBButtonIcon();
            BoosterShopController.UpdateInfoDelegate?.Invoke();
        }
        WaitForTip();
    }
}
