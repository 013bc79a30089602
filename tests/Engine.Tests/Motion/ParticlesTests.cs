/*
 * Checks particle emitters by counting living particles and reading their bounds after the world
 * has run for a known time. Place adds the emitter to a new object, and nothing is emitted until
 * the test calls Play.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class ParticlesTests
{
    readonly World world = new();

    Particles Place(Particles particles) => world.Create("sparks").Add(particles);

    [Fact]
    public void EmitsOverItsDurationInAStreamAndFinishes()
    {
        var sparks = Place(new() { Duration = 1, Rate = 100, Life = 0.5f, Bursts = [new(0, 7), new(0.8f, 5)] });
        world.Run(0.2f);
        Assert.False(sparks.IsPlaying);
        sparks.Play();
        world.Run(0.25f);
        // The burst of 7 plus 100 * 0.25 = 25 from the stream gives 32.
        Assert.Equal(32, sparks.Count, 1.0);
        world.Run(0.65f);
        // At 0.9 seconds those born before 0.4 are gone, the first burst included. The stream
        // leaves 100 * 0.5 = 50, and the burst at 0.8 adds 5.
        Assert.Equal(55, sparks.Count, 1.5);
        world.Run(0.2f);
        Assert.True(sparks is { IsEmitting: false, IsPlaying: true });
        world.Run(0.5f);
        Assert.False(sparks.IsPlaying);
    }

    [Fact]
    public void EmitsOverTheWayAndStopsWhileTheOthersFinish()
    {
        var child = new SceneObject("child");
        var dust = Place(new() { Loops = true, RatePerUnit = 10, Life = 1, Speed = 0, Size = 0 });
        var below = dust.SceneObject.AddChild(child).Add(new Particles { Loops = true, Rate = 10 });
        dust.Play();
        world.Step(0.1f);
        dust.Transform.Position = new(3, 0, 0);
        world.Step(0.1f);
        Assert.Equal(30, dust.Count);
        // 3 units at 10 per unit give places from 0.1 to 3.0, whose middle is 1.55. Zero speed and
        // size keep the bounds to those places.
        Assert.Equal(new Vector3(1.55f, 0, 0), dust.Bounds.Center);
        dust.Stop();
        Assert.False(below.IsEmitting);
        dust.Transform.Position = Vector3.Zero;
        world.Step(0.1f);
        Assert.Equal(30, dust.Count);
    }

    [Fact]
    public void FliesBySpeedGravityAndDrift()
    {
        var drop = Place(new()
        {
            Bursts = [new(0, 1)], Spread = 0, Speed = 2, Life = 10, Size = 0, Gravity = 1,
            Drift = new() { X = new(3, Curve.Line(1, 1)) },
        });
        drop.Play();
        // Small steps keep the summing error within the tolerance. After one second the height is
        // 2 - 1 / 2 = 1.5 and the drift has carried it 3 sideways.
        world.Run(1, 0.001f);
        var place = drop.Bounds.Center;
        Assert.Equal(3, place.X, 0.02f);
        Assert.Equal(1.5f, place.Y, 0.02f);
    }

    [Fact]
    public void FlyingMakesNoGarbage()
    {
        var sparks = Place(new() { Loops = true, Rate = 500, Life = (0.2f, 0.4f), SizeOverLife = Curve.Line(1, 0), ColorOverLife = new(Color.White, Color.Clear) });
        sparks.Play();
        // The run before measuring outlasts the longest life of 0.4, so the number of living
        // particles has settled.
        world.Run(1);
        Assert.Equal(0, Garbage.Of(() => world.Run(1)));
    }
}
