using System.Linq;
using System.Numerics;
using Engine;
using GameCore.Modules;
using MatchAudio;
using RorirIzido;

namespace GameCore;

/// <summary>Shows belts, and carries along the views that lie on them.</summary>
public sealed class ElevatorModule : Module<ElevatorImagineModule>
{
    /// <summary>By the corner of a ring that they are.</summary>
    public Sprite CornerLeftTop, CornerLeftBottom, CornerRightTop, CornerRightBottom;

    /// <summary>Each for the direction that is a quarter turn clockwise from its name.</summary>
    public Sprite StraightUp, StraightDown, StraightRight, StraightLeft;

    public SoundController MoveSound;

    /// <summary>Seconds of one step.</summary>
    public float move_time = 0.232f;

    protected override void Prepare(RealAttribute view, RealCell cell)
    {
        var belt = (ElevatorRealAttribute)view;
        var point = cell.coordinates;
        var ring = Rules.ElevatorsPoints.Find(ring => ring.Contains(point));
        var fedFrom = ring?.GetNode(point).Previous.Data ?? point;
        var directions = Rules.ElevatorDircetions;
        SetSpriteAndRotation(belt, directions[fedFrom], directions[point]);
        belt.PointTo(directions[point]);
    }

    public void SetSpriteAndRotation(ElevatorRealAttribute view, Direction prev, Direction curr) => view.SetSprite((prev, curr) switch
    {
        (Direction.Up, Direction.Left) or (Direction.Right, Direction.Down) => CornerRightTop,
        (Direction.Down, Direction.Right) or (Direction.Left, Direction.Up) => CornerLeftBottom,
        (Direction.Right, Direction.Up) or (Direction.Down, Direction.Left) => CornerRightBottom,
        (Direction.Left, Direction.Down) or (Direction.Up, Direction.Right) => CornerLeftTop,
        (_, Direction.Up) => StraightLeft,
        (_, Direction.Right) => StraightUp,
        (_, Direction.Down) => StraightRight,
        _ => StraightDown,
    }, flip: false);

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        var moves = collapse.moves.FindAll(move => move.groupType == TransactionGroup.Ordinary);
        if (collapse.collapse_type != CollapseResultType.TurnEnd || moves.Count == 0)
            return null;

        var sequence = new Sequence();
        foreach (var move in moves)
            Carry(move, table, sequence);
        if (moves.Exists(move => table[move.StartPoint].GetAttribute(AttributeType.Blanket) == null))
            MoveSound.PlayOneShotIfAny();
        return sequence;
    }

    void Carry(TransactionGroup move, RealTable table, Sequence sequence)
    {
        var (start, end) = (table[move.StartPoint], table[move.EndPoint]);
        var holder = start.SceneObject.AddChild("Carried");
        var views = start.Views.Where(view => move.moved_attributes.Any(element => element.type == view.Type)).ToList();
        foreach (var view in views)
        {
            start.Release(view);
            view.SceneObject.SetParent(holder);
            (view as BasketRealAttribute)?.Rotate(Rules.ElevatorDircetions[move.StartPoint] is Direction.Right or Direction.Left);
        }

        sequence.Insert(0, move.transactions[0].tag == Transaction.Tag.Teleport
            ? ((TeleportModule)table.GetModule(AttributeType.Teleport)).GetTPTween(holder.Transform, move.transactions[0], table, move_time)
            : holder.Transform.MoveTo(end.Transform.Position, move_time).Eased(Ease.InOutSine));
        sequence.InsertCallback(move_time, () =>
        {
            foreach (var view in views)
                end.AddAttribute(view, savePosition: false);
            holder.Destroy();
        });
    }
}

/// <summary>The view of one cell of a belt. The belt lies under the gems and its arrow over them, so they are drawn apart, in no group.</summary>
public sealed class ElevatorRealAttribute : RealAttribute
{
    /// <summary>Turned to the next cell, on whose border it is seen. Unturned it points to the right.</summary>
    public Transform m_Arrow;

    public override void Init(Attribute attribute)
    {
        data = attribute.data;
        SetOrder(DefaultOrder);
    }

    public override void SetOrder(int order) => Renderer.Order = order;

    public override void RaiseOrder(int by) => Renderer.Order += by;

    public void SetSprite(Sprite sprite, bool flip) => (ren.Sprite, ren.FlipX) = (sprite, flip);

    public void PointTo(Direction direction)
    {
        var way = Point.FromDirection(direction).ToVector3().AsVector2();
        m_Arrow.LocalAngles = new(0, 0, CTween.GetAngleFromDirection(way));
    }
}
