/*
 * Checks number, grid, price and rectangle helpers by passing them literal values and comparing
 * the results. No game world is set up, since the helpers work on plain values. The tests share no
 * state, so their order doesn't matter.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using GlobalExtentions.Math;
using GlobalExtentions.Numeric;

namespace Game.Tests.Foundation;

public class NumbersTests
{
    /// <summary>
    /// The two ends of the turn are not treated alike: 360 gives 0, but -360 gives 360.
    /// </summary>
    [Theory]
    [InlineData(-90, 270)]
    [InlineData(725, 5)]
    [InlineData(360, 0)]
    [InlineData(-360, 360)]
    public void An_angle_comes_into_one_turn(float angle, float expected) => Assert.Equal(expected, angle.ToAngle());

    /// <summary>
    /// The tolerance grows with the numbers: a gap of 0.5 is near at a million, while 1e-7 beside
    /// zero is not.
    /// </summary>
    [Theory]
    [InlineData(1_000_000, 1_000_000.5f, true)]
    [InlineData(1, 1.01f, false)]
    [InlineData(0, 1e-7f, false)]
    [InlineData(0, 0, true)]
    public void Floats_are_near_when_only_rounding_parts_them(float a, float b, bool near) => Assert.Equal(near, a.NearTo(b));

    [Fact]
    public void A_grid_flattens_and_comes_back()
    {
        string[,] grid = { { "a", "b", "c" }, { "d", "e", "f" } };
        Assert.Equal(["a", "b", "c", "d", "e", "f"], grid.ToArray());
        Assert.Equal(grid, grid.ToArray().ToMatrix(2, 3));
        Assert.Equal(["a", "d", "b", "e", "c", "f"], grid.TransposeMatrix().ToArray());
        // The callback gets the column before the row: b stands in row 0, column 1, and gives b10.
        Assert.Equal(["a00", "b10", "c20", "d01", "e11", "f21"], grid.ToList((x, y, text) => $"{text}{x}{y}"));
    }

    [Fact]
    public void A_price_is_written_as_its_country_does()
    {
        Assert.EndsWith("1,200", 1200m.FormatCurrency("jpy"));
        Assert.Equal(12.5m.ToString("0.00", CultureInfo.CurrentCulture), 12.5m.FormatCurrency("no such code"));
    }

    [Fact]
    public void Overlapping_items_spread_apart_and_stay_inside()
    {
        var safe = new Rect(-50, -50, 100, 100);
        // The first two start 5 apart and must end more than 9 apart; the third starts outside the
        // safe area.
        List<Rect> items = [new(10, 0, 10, 10), new(15, 0, 10, 10), new(200, 0, 10, 10)];
        Extentions.RecalculateRectPositions(30, safe, items);
        Assert.True(Vector2.Distance(items[0].Min, items[1].Min) > 9, $"{items[0]} {items[1]}");
        Assert.All(items, item => Assert.InRange(item.X, -50, 50));
    }
}
