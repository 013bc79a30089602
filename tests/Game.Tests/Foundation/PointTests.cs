/*
 * Checks Point as a grid cell, where X counts rows downwards and Y counts columns to the right.
 * The tests cover its conversions to and from directions, text and screen positions, and which
 * operations alter the point they are called on.
 */
using System.Numerics;
using GameCore;

namespace Game.Tests.Foundation;

public class PointTests
{
    /// <summary>
    /// The length of a straight offset doesn't matter, so -3 is still Up. Offsets that name no
    /// direction also get an answer: the diagonal gives Down and zero gives Left.
    /// </summary>
    [Theory]
    [InlineData(-1, 0, Direction.Up)]
    [InlineData(-3, 0, Direction.Up)]
    [InlineData(0, 1, Direction.Right)]
    [InlineData(1, 0, Direction.Down)]
    [InlineData(-1, 1, Direction.Down)]
    [InlineData(0, -1, Direction.Left)]
    [InlineData(0, 0, Direction.Left)]
    public void An_offset_names_its_direction(int x, int y, Direction expected) =>
        Assert.Equal(expected, new Point(x, y).ToDirection);

    [Theory]
    [InlineData(Direction.Up, -1, 0)]
    [InlineData(Direction.Right, 0, 1)]
    [InlineData(Direction.Down, 1, 0)]
    [InlineData(Direction.Left, 0, -1)]
    [InlineData((Direction)4, 0, 0)]
    public void A_direction_has_its_offset(Direction direction, int x, int y) =>
        Assert.Equal(new Point(x, y), Point.FromDirection(direction));

    [Fact]
    public void Only_inverse_changes_the_point_itself()
    {
        var point = new Point(2, -3);
        // Plus, Reverse and Magnitude leave the point as it was, and Magnitude keeps just the sign
        // of each coordinate. Inverse changes the point in place, so a caller that needs the old
        // value must copy it first.
        Assert.Equal(new Point(3, -3), point.Plus(1, 0));
        Assert.Equal(new Point(-3, 2), point.Reverse());
        Assert.Equal(new Point(1, -1), point.Magnitude());
        Assert.Equal(new Point(2, -3), point);

        Assert.Equal(new Point(-2, 3), point.Inverse());
        Assert.Equal(new Point(-2, 3), point);
    }

    /// <summary>
    /// The axes swap and rows turn negative: row 2, column 3 lands at x = 3, y = -2.
    /// </summary>
    [Fact]
    public void Rows_go_down_and_columns_go_right_on_screen() =>
        Assert.Equal(new Vector3(3, -2, 0), new Point(2, 3).ToVector3());

    [Fact]
    public void A_point_reads_back_its_own_text()
    {
        Assert.Equal("[2,-1]", new Point(2, -1).ToString());
        Assert.Equal(new Point(-1, 12), Point.Parse(new Point(-1, 12).Serrialize()));
        // Parse ignores spaces and whatever follows the second number, but a lone number throws.
        Assert.Equal(new Point(3, 4), Point.Parse(" 3 , 4 ,5"));
        Assert.Throws<FormatException>(() => Point.Parse("7"));
    }
}
