using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GameCore.Modules;

/// <summary>A cart loses a point to each collapse that touches it. When it breaks, it lays tiles all around, and statues under them.</summary>
[Serializable]
public sealed class TargetCartImagineModule : ImagineModule, ICollapseExtender
{
    const int MostLayers = 3;

    // From the anchor, in the order in which they are laid: a block of two layers, and a ring of one around it.
    static readonly (int Row, int Column)[] block =
        [(0, 0), (0, 1), (1, 0), (1, 1), (0, -1), (0, 2), (1, -1), (1, 2), (-2, -1), (-2, 0), (-2, 1), (-2, 2), (-1, -1), (-1, 0), (-1, 1), (-1, 2)];
    static readonly (int Row, int Column)[] ring =
        [(-2, -2), (-1, -2), (0, -2), (1, -2), (-3, -1), (-3, 0), (-3, 1), (-3, 2), (-2, 3), (-1, 3), (0, 3), (1, 3), (2, -1), (2, 0), (2, 1), (2, 2)];

    /// <summary>The kinds that keep tiles out of their cell.</summary>
    public AttributeType[] ignorAttributes;

    /// <summary>Null in a level without statues: its carts lay tiles only.</summary>
    public StatueImagineModule st_module;

    [NonSerialized] public List<TargetCart> TargetCarts;

    delegate bool Shape(bool vertical, Point startPoint, List<StatueImagineModule.Statue> statues, out List<Point> points);

    public override AttributeType Type => AttributeType.TargetCart;
    public int ExecutionOrder => (int)Type;

    public float ExecutionTime(CollapseResult collapse) => DestroyTime(collapse);

    public override IEnumerable<AttributeType> Brings(TableCarcase layout) => [AttributeType.Target];

    public override string FindFault(TableCarcase layout) => Footprint.FindNoSquare(CartsOn(layout), Type);

    List<TargetCart> CartsOn(TableCarcase layout) => Footprint.Find<TargetCart>(layout, Type, element => element.SpecialTargetCart.Id);

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        ignorAttributes = KindsAvoidedBy(AttributeType.Statue);
        st_module = table.GetModule<StatueImagineModule>();
        TargetCarts = CartsOn(table);
        foreach (var cart in TargetCarts)
        {
            var load = cart.ElementOn(table, Type).SpecialTargetCart;
            cart.BigCnt = load.BigCnt;
            cart.SmallCnt = load.SmallCnt;
        }
    }

    public void ExtendCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        var touches = collapse.Of(Type);
        foreach (var cart in TargetCarts.FindAll(cart => cart.IsTouchedBy(touches)))
        {
            if (cart.Wear(table, Type, collapse))
                continue;
            cart.RemoveFrom(table, Type);
            GenerateTiles(cart, collapse);
            TargetCarts.Remove(cart);
        }
    }

    public void GenerateTiles(TargetCart cart, CollapseResult collapse)
    {
        var targets = new List<Point>();
        Lay(block, 2);
        Lay(ring, 1);
        if (st_module is null)
            return;

        var big = cart is { BigCnt: 0, SmallCnt: 0 } ? 2 : cart.BigCnt;
        var missing = big - BuildStatues(big, "Big", TryBuildBigStatue, targets, collapse);
        BuildStatues(cart.SmallCnt + missing, "Small", TryBuildSmallStatue, targets, collapse);

        void Lay((int Row, int Column)[] offsets, int durability)
        {
            foreach (var (row, column) in offsets)
            {
                var point = cart.BottomLeftPoint.Plus(row, column);
                if (table.PointInArray(point) && !table[point].attribute_group.HasAttributes(ignorAttributes))
                    AddTargetToCollapse(collapse, targets, point, durability);
            }
        }
    }

    public void AddTargetToCollapse(CollapseResult collapse, List<Point> targets, Point point, int durability)
    {
        if (!table[point].attribute_group.TryGetAttribute(AttributeType.Target, out var tile))
        {
            collapse.behaviours.Add(table.Put(point, new Attribute(AttributeType.Target, durability), TargetCartModule.TileCreateKey));
            targets.Add(point);
            return;
        }
        tile.durability = Math.Min(tile.durability + 1, MostLayers);
        // Another cart has just laid it.
        if (collapse.Of(AttributeType.Target, ReactionType.Create).Find(made => made.coordinates == point) is { } laid)
        {
            laid.performed_attribute.durability = tile.durability;
            return;
        }
        collapse.behaviours.Add(new CollapseBehaviour(point, tile.Copy(), ReactionType.Increase, TargetCartModule.TileCreateKey));
        targets.Add(point);
    }

    /// <summary>Standing ones first, then lying ones.</summary>
    /// <returns>How many found room.</returns>
    int BuildStatues(int count, string size, Shape fits, List<Point> targets, CollapseResult collapse)
    {
        var statues = st_module.statues;
        var built = 0;
        foreach (var vertical in (bool[])[true, false])
            foreach (var start in targets)
            {
                if (built >= count || !fits(vertical, start, statues, out var points))
                    continue;
                var id = statues.Count == 0 ? 0 : statues.Max(other => other.Id) + 1;
                var statue = new StatueImagineModule.Statue { Id = id, Points = points };
                collapse.behaviours.Add(new CollapseBehaviour(statue.BottomLeft, statue.Bury(table), ReactionType.Create, TargetCartModule.StatueCreateKey));
                st_module.AddStatue(statue);
                EngineLog.Info($"Create Statue {size} With Bottom Point - {statue.BottomLeft}");
                built++;
            }
        return built;
    }

    public bool TryBuildBigStatue(bool vertical, Point startPoint, List<StatueImagineModule.Statue> statues, out List<Point> points)
    {
        points = Oblong(startPoint, 2, vertical);
        return HasRoom(points, statues);
    }

    public bool TryBuildSmallStatue(bool vertical, Point startPoint, List<StatueImagineModule.Statue> statues, out List<Point> points)
    {
        points = Oblong(startPoint, 1, vertical);
        return HasRoom(points, statues);
    }

    /// <summary>Twice as long as wide, down and to the right, row by row.</summary>
    static List<Point> Oblong(Point start, int width, bool vertical)
    {
        var columns = vertical ? width : 2 * width;
        return [.. Enumerable.Range(0, 2 * width * width).Select(i => start.Plus(i / columns, i % columns))];
    }

    bool HasRoom(List<Point> points, List<StatueImagineModule.Statue> statues) => points.TrueForAll(point =>
        table.PointInArray(point)
        && table[point].attribute_group.HasAttribute(AttributeType.Target)
        && !statues.Exists(other => other.Points.Contains(point)));

    public sealed class TargetCart : Footprint
    {
        /// <summary>The statues of two cells by four, and of one by two, that it carries.</summary>
        public int BigCnt, SmallCnt;
    }
}
