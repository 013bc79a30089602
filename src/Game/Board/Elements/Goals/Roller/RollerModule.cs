using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows rollers: gems fly into them, and a full one rolls to the board's edge and hits all on its way.</summary>
public sealed class RollerModule : Module<RollerImagineModule>
{
    /// <summary>In the tips of gems that a roller takes, and of a roller that is full.</summary>
    public const string RollerKey = "Roller", RollerFilledKey = "Filled";

    /// <summary>When a full one shakes, sets out, and hits.</summary>
    public SoundController rollerActivateSound, rollerSound, rollerUseSound;

    /// <summary>When gems leave, and when each arrives.</summary>
    public SymphonySounds collapseSnd;
    public SoundController goalSound;

    protected override RealAttribute TemplateOf(Attribute attribute) => attribute_prefabs[attribute.subtype];

    /// <summary>An element whose colour the level leaves free takes one of the gems' here.</summary>
    public override Tween? CreateAttribute(Attribute attribute, RealCell cell)
    {
        if (!attribute.SpecialRoller.IsColored)
            attribute.ColorSubtype = ImagineModule.DrawColor(Rules.weigthGroup);
        return base.CreateAttribute(attribute, cell);
    }

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        const float soakTime = 0.284f;
        if (!collapse.Touches(Type))
            return null;

        var sequence = new Sequence();
        var gems = (PureColorModule)table.GetModule(AttributeType.PureColor);
        var unsent = collapse.Of(AttributeType.PureColor).FindAll(gem => gem.tip.Contains(RollerKey));
        sequence.InsertCallback(table.StrikeTimes.First(unsent.Select(gem => gem.coordinates)), () => collapseSnd.PlayOneShot());
        foreach (var hit in collapse.Of(Type))
        {
            var cell = table[hit.coordinates];
            var roller = hit.performed_attribute;
            var view = (RollerRealAttribute)cell.GetAttribute(Type);
            var count = int.Parse(hit.tip.Replace(RollerFilledKey, ""), CultureInfo.InvariantCulture);
            var taken = unsent.Where(gem => gem.performed_attribute.subtype == roller.subtype).Take(count).ToList();
            foreach (var gem in taken)
            {
                unsent.Remove(gem);
                var flight = gems.HandOver(gem.coordinates, table, cell.Transform.Position);
                sequence.Insert(table.StrikeTimes.At(gem.coordinates), flight.AppendCallback(() => Arrive(view, roller.durability)));
            }
            if (!hit.tip.Contains(RollerFilledKey))
                continue;
            TakeOut(view, cell, table);
            sequence.InsertCallback(table.StrikeTimes.Last(taken.Select(gem => gem.coordinates)), () => Roll(hit, view, table, PureColorModule.HandOverTime + soakTime));
        }
        return sequence.AppendInterval(soakTime);
    }

    void Arrive(RollerRealAttribute view, int durability)
    {
        goalSound.PlayOneShotIfAny();
        if (view == null)
            return;
        view.BlockDrag();
        view.SetDurability(durability);
        view.SetLoadIndicator(0.2f);
    }

    /// <summary>From the cell before the roller to the board's edge.</summary>
    public static List<Point> CalculateRollerPoints(CollapseBehaviour roller, ImagineTable table)
    {
        var path = new List<Point>();
        var side = (Direction)roller.performed_attribute.SpecialRoller.Direction;
        for (var cell = table[roller.coordinates].GetNeigbour(side); cell != null; cell = cell.GetNeigbour(side))
            path.Add(cell.coordinates);
        return path;
    }

    // It runs by itself: a collapse may be cut short, and the roll must keep its time.
    void Roll(CollapseBehaviour roller, RollerRealAttribute view, RealTable table, float start)
    {
        var path = CalculateRollerPoints(roller, table.imagine);
        var end = table[path.Count > 0 ? path[^1] : roller.coordinates].Transform.Position;
        table.BlockTable(start + 2);
        new Sequence().Of(this)
            .Insert(start, view.Shake().WhenStarted(() => rollerActivateSound.PlayOneShotIfAny()))
            .InsertCallback(start + 0.5f, () =>
            {
                view.MoveRoller(end);
                rollerSound.PlayOneShotIfAny();
            })
            .InsertCallback(start + 0.8f, () =>
            {
                table.imagine[roller.coordinates].attribute_group.RemoveAttribute(Type);
                view.Destruction(0);
                Hit(path, roller.coordinates, table);
            });
    }

    void Hit(List<Point> path, Point from, RealTable table)
    {
        rollerUseSound.PlayOneShotIfAny();
        var hits = table.imagine.PerformAction(InteractionType.Roller, path);
        // The last rainbow on the way goes off, as if it were tapped, unless it has yet to come. Without one, the starter stands where none can be.
        var rainbow = path.FindLastIndex(point =>
            table.imagine[point].attribute_group.HasAttribute(AttributeType.Rainbow) && !table.imagine.HasTween(point, AnimationType.Arrival));
        var starter = rainbow < 0
            ? new CollapseStarter(from, 0, RollerKey, StarterType.Roller)
            : new CollapseStarter(path[rainbow], InteractionType.Roller, RollerKey, StarterType.Roller);
        CollapseStarter[] starters = [starter];
        table.Strike(hits, starters, starters);
    }
}
