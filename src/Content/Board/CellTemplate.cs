using System.Numerics;
using Engine;
using GameCore;

namespace Content.Board;

static class CellTemplate
{
    /// <summary>Width of a cell in units.</summary>
    public static float Size => Art.Board.BoardCell.Size.X / Art.Board.BoardCell.PixelsPerUnit;

    [Asset("Board/Cell")]
    public static SceneObject Make()
    {
        var cell = new SceneObject("Cell");
        cell.Add(new BoxCollider { Size = new Vector2(Size) });
        cell.Add(new RealCell
        {
            cellBackground = cell.AddChild("Background").Add(new SpriteRenderer { Sprite = Art.Board.BoardCell, Layer = "Back" }),
            m_OtherBackground = Art.Board.BoardCellAlt,
            m_BackFlash = cell.AddChild("Flash").Add(new SpriteRenderer { Sprite = Art.Board.CellLight, Layer = "Back", Order = 1, Color = Color.Clear }),
            static_parent = cell.AddChild("Static").Transform,
            movable_group = cell.AddChild("Movable").Add<MovableGroup>(),
        });
        return cell;
    }
}
