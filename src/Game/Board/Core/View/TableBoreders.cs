using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>Frames the cells that are played on: straight pieces along the edges, corners where they meet.</summary>
public sealed class TableBoreders : Component
{
    static readonly Direction[] allSides = [Direction.Up, Direction.Right, Direction.Down, Direction.Left];
    static readonly Vector3 shadowOffset = new(0.03f, -0.12f, 0);
    static readonly Color shadowColor = new(0.1f, 0.05f, 0.02f, 0.3f);

    public Transform border_parent;

    /// <summary>The piece for a right edge.</summary>
    public Sprite border_sprite;

    public Sprite corner_sprite;
    public Sprite inversed_corner_sprite;
    public Material m_GlareMaterialTemplate;

    float cell_scale;
    float cell_size;

    /// <summary>Makes a straight piece as long as a cell.</summary>
    float scale;

    Material m_GlareMaterial;

    /// <summary>Every piece, in the order in which they were made.</summary>
    [NotStored] public List<Boreders> BoredersTransform = [];

    /// <summary>The frame's own copy of the template.</summary>
    public Material GlareMaterial => m_GlareMaterial = m_GlareMaterial.IfAlive() ?? m_GlareMaterialTemplate.Copy();

    public void CreateAllBorders(ImagineTable imagine, Point size, float cell_scale, float cell_size, List<RealCell> cells)
    {
        this.cell_scale = cell_scale;
        this.cell_size = cell_size;
        scale = cell_size / HeightOf(border_sprite);
        var infos = imagine.listed_table.ConvertAll(cell => new BorderInfo(cell.coordinates, cell.attribute_group.HasAttribute(AttributeType.Void)));
        Vector3 PlaceOf(Point point) => cells[imagine.PointToId(point)].Transform.LocalPosition;

        foreach (var hole in infos)
            foreach (var side in allSides)
            {
                var point = hole.coord + Point.FromDirection(side);
                if (!hole.inside || !imagine.PointInArray(point) || infos[imagine.PointToId(point)] is not { inside: false } neighbour)
                    continue;
                var shared = Library.InverseDirection(side);
                hole.borders[side] = neighbour.borders[shared] = CreateBorder(shared, PlaceOf(point));
            }

        void CloseEdge(int row, int column, Direction side)
        {
            var cell = infos[imagine.PointToId(new Point(row, column))];
            if (!cell.inside)
                cell.borders[side] = CreateBorder(side, PlaceOf(cell.coord));
        }
        for (var column = 0; column < size.x; column++)
        {
            CloseEdge(0, column, Direction.Up);
            CloseEdge(size.y - 1, column, Direction.Down);
        }
        for (var row = 0; row < size.y; row++)
        {
            CloseEdge(row, 0, Direction.Left);
            CloseEdge(row, size.x - 1, Direction.Right);
        }

        foreach (var cell in infos)
            foreach (var across in (ReadOnlySpan<Direction>)[Direction.Right, Direction.Left])
                foreach (var along in (ReadOnlySpan<Direction>)[Direction.Up, Direction.Down])
                    if (cell.borders.TryGetValue(across, out var one) && cell.borders.TryGetValue(along, out var other))
                        JoinAtCorner(cell, across, one, along, other, PlaceOf(cell.coord));
        CastShadows();
    }

    /// <summary>The frame stands off the wall: every piece darkens what lies below it and beyond the cells.</summary>
    void CastShadows()
    {
        foreach (var piece in BoredersTransform.ToArray())
        {
            if (!piece.SceneObject.Active)
                continue;
            var shadow = CreatePiece(piece.Get<SpriteRenderer>().Sprite, -1, piece.Transform.LocalPosition + shadowOffset * cell_size, 0);
            shadow.Transform.LocalRotation = piece.Transform.LocalRotation;
            shadow.Transform.LocalScale = piece.Transform.LocalScale;
            shadow.Get<SpriteRenderer>().Color = shadowColor;
            shadow.Init(piece.Transform.LocalScale);
        }
    }

    public Boreders CreateBorder(Direction dir, Vector3 localPosition)
    {
        var border = CreatePiece(border_sprite, 100, localPosition + VectorByDir(dir) * cell_size * 0.5f, dir switch
        {
            Direction.Up => 90,
            Direction.Right => 0,
            Direction.Down => 270,
            _ => 180,
        });
        setBorderScale(border, scale);
        border.Init(new Vector3(1, scale, 1));
        return border;
    }

    /// <summary>An outer corner of the frame or, inside a hole, an inner one.</summary>
    public Boreders CreateCorner(Direction dir1, Direction dir2, Vector3 localPosition, bool inside)
    {
        var turn = (dir1, dir2) switch
        {
            (Direction.Right, Direction.Up) => 0,
            (Direction.Left, Direction.Up) => 90,
            (Direction.Left, _) => 180,
            _ => 270,
        };
        var corner = CreatePiece(inside ? inversed_corner_sprite : corner_sprite, 101,
            localPosition + (VectorByDir(dir1) + VectorByDir(dir2)) * cell_size * 0.5f, inside ? turn + 180 : turn);
        corner.Transform.LocalScale = new Vector3(1, -1, 1);
        corner.Init(new Vector3(cell_scale));
        return corner;
    }

    Boreders CreatePiece(Sprite sprite, int order, Vector3 place, float angle)
    {
        var piece = border_parent.SceneObject.AddChild("Border");
        var renderer = piece.Add<SpriteRenderer>();
        renderer.Sprite = sprite;
        renderer.Layer = "Back";
        renderer.Order = order;
        piece.Transform.LocalPosition = place;
        piece.Transform.LocalAngles = new Vector3(0, 0, angle);
        var border = piece.Add<Boreders>();
        BoredersTransform.Add(border);
        return border;
    }

    /// <summary>An inner corner covers half of both edges: they draw back.</summary>
    void JoinAtCorner(BorderInfo cell, Direction across, Boreders one, Direction along, Boreders other, Vector3 place)
    {
        var corner = CreateCorner(across, along, place, cell.inside);
        if (!cell.inside)
            return;
        corner.Transform.LocalScale = new Vector3(GetCornerRelativeScale(1, -1), 1);
        Shorten(one, along);
        Shorten(other, across);
    }

    /// <summary>The scale at which an inner corner covers half a cell, mirrored as the signs say.</summary>
    public Vector2 GetCornerRelativeScale(float sign_x, float sign_y) =>
        new Vector2(sign_x, sign_y) * (cell_size / 2 / HeightOf(inversed_corner_sprite));

    void Shorten(Boreders border, Direction side)
    {
        border.Transform.LocalPosition -= VectorByDir(side) * cell_size * 0.25f;
        setBorderScale(border, border.Transform.LocalScale.Y - scale * 0.5f);
    }

    /// <summary>Stretches a piece along its edge; one that is all but gone is hidden.</summary>
    public static void setBorderScale(Boreders border, float scale)
    {
        if (scale < 0.1f)
            border.SceneObject.Active = false;
        else
            border.Transform.LocalScale = new Vector3(1, scale, 1);
    }

    public static Vector3 VectorByDir(Direction dir) => Point.FromDirection(dir).ToVector3();

    static float HeightOf(Sprite sprite) => sprite.Size.Y / sprite.PixelsPerUnit;

    sealed class BorderInfo(Point coord, bool inside)
    {
        /// <summary>The pieces on the cell's own edges; for a hole, those that it shares with its neighbours.</summary>
        public readonly Dictionary<Direction, Boreders> borders = [];

        public readonly Point coord = coord;

        /// <summary>The cell is a hole.</summary>
        public readonly bool inside = inside;
    }
}
