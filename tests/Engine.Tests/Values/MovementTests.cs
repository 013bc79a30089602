/*
 * Samples Noise.At and Smoothing.Follow in small steps and checks the limits on the way and at the
 * end.
 */
using Engine;

namespace Tests;

public class MovementTests
{
    [Fact]
    public void NoiseIsSmoothAndReachesFarToBothSides()
    {
        // Each starts at the far end of the range, so that samples can only pull it outwards.
        var (low, high) = (1f, 0f);
        for (var x = -50f; x < 50; x += 0.01f)
        {
            var value = Noise.At(x, x / 7);
            Assert.InRange(Noise.At(x + 0.01f, x / 7) - value, -0.03f, 0.03f);
            (low, high) = (Math.Min(low, value), Math.Max(high, value));
        }
        Assert.InRange(low, 0, 0.25f);
        Assert.InRange(high, 0.75f, 1);
    }

    [Theory]
    [InlineData(1 / 144f)]
    [InlineData(0.1f)]
    public void FollowingArrivesWithoutSwingingBeyond(float frame)
    {
        var (value, velocity) = (0f, 0f);
        for (var time = 0f; time < 1; time += frame)
        {
            // The velocity is carried between frames by reference. Going back, passing 1 or
            // exceeding 5 a second, 0.5 in a frame of 0.1, fails.
            var next = Smoothing.Follow(value, 1, ref velocity, time: 0.15f, frame, fastest: 5);
            Assert.InRange(next, value, Math.Min(1, value + 5 * frame));
            value = next;
        }
        Assert.InRange(value, 0.99f, 1);
    }
}
