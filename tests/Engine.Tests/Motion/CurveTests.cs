/*
 * Checks the functions that turn a time into a value: curves, colour gradients and eases. They are
 * evaluated directly, without a world, at their keys, between them and, for lines and gradients,
 * outside their range, where the end values hold.
 */
using Engine;

namespace Tests;

public class CurveTests
{
    [Theory]
    [InlineData(-1, 0), InlineData(0, 0), InlineData(0.25f, 0.25f), InlineData(1, 1), InlineData(7, 1)]
    public void LineIsStraightAndLevelOutside(float time, float value) =>
        Assert.Equal(value, Curve.Line(0, 1).At(time), 0.0001f);

    [Fact]
    public void CurveMeetsItsKeysWithTheirSlopes()
    {
        // A key holds time, value, slope arriving and slope leaving. The infinite slope leaving
        // the second key makes a step: the value stays 3 until the key at time 3 jumps to 9.
        var curve = new Curve(new(0, 1, 0, 2), new(2, 3, -1, float.PositiveInfinity), new(3, 9));
        Assert.Equal(1, curve.At(0));
        Assert.Equal(2, (curve.At(0.001f) - curve.At(0)) / 0.001f, 0.01f);
        Assert.Equal(-1, (curve.At(1.999f) - 3) / -0.001f, 0.01f);
        Assert.Equal(3, curve.At(2.999f));
        Assert.Equal(9, curve.At(3));
        Assert.Equal(0, new Curve().At(1));
    }

    [Fact]
    public void GradientBlendsBetweenItsKeys()
    {
        var gradient = new Gradient(Color.Black, Color.White, Color.Clear);
        Assert.Equal(new(0.5f, 0.5f, 0.5f), gradient.At(0.25f));
        Assert.Equal(Color.White, gradient.At(0.5f));
        Assert.Equal(Color.Black, gradient.At(-1));
        Assert.Equal(Color.Clear, gradient.At(2));
    }

    [Fact]
    public void EveryEaseRunsFromStartToEnd()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(0, ease.At(0), 0.002f);
            // Flash is the exception that ends where it began.
            Assert.Equal(ease == Ease.Flash ? 0 : 1, ease.At(1), 0.002f);
        }
        Assert.True(Ease.OutQuad.At(0.5f) > 0.5f && Ease.InQuad.At(0.5f) < 0.5f);
        Assert.True(Ease.OutBack.At(0.7f, 3.5f) > Ease.OutBack.At(0.7f) && Ease.OutBack.At(0.7f) > 1);
        Assert.Equal(0.5f, Ease.InOutSine.At(0.5f), 0.0001f);
    }
}
