using System.Numerics;
using Engine;
using SkiaSharp;

namespace Bench;

/// <summary>What a busy frame of the engine's own motion costs: 500 running tweens and 2,000 live particles.</summary>
static class Motion
{
    const int TweenCount = 500;
    const int ParticleCount = 2000;
    const float Frame = 1 / 60f;

    public static Figure Measure()
    {
        var tweens = Cost.Of(Stepping(AddTweens));
        Console.WriteLine($"{TweenCount} tweens: {tweens}");
        var particles = Cost.Of(Stepping(AddParticles));
        Console.WriteLine($"{ParticleCount} particles: {particles}");

        var world = new World();
        AddParticles(world);
        world.Run(3);
        using var nowhere = new SKNoDrawCanvas(1280, 720);
        Console.WriteLine($"drawing them, without the pixels: {Cost.Of(() => world.Draw(nowhere))}");

        var both = Cost.Of(Stepping(world =>
        {
            AddTweens(world);
            AddParticles(world);
        }));
        Console.WriteLine($"a frame of both: {both}");
        return new Figure(both.Milliseconds, "ms a frame");
    }

    static Action Stepping(Action<World> fill)
    {
        var world = new World();
        fill(world);
        world.Run(3);
        return () => world.Step(Frame);
    }

    // As on a board: half of them in sequences.
    static void AddTweens(World world)
    {
        for (var i = 0; i < TweenCount / 4; i++)
        {
            var (alone, nested) = (world.Create("alone"), world.Create("nested"));
            alone.Transform.MoveTo(Vector3.One, 0.5f).Looped(kind: LoopKind.ThereAndBack);
            alone.Add<SpriteRenderer>().FadeTo(0, 0.4f).Looped(kind: LoopKind.ThereAndBack);
            new Sequence()
                .Append(nested.Transform.MoveLocalTo(Vector3.One, 0.3f))
                .Join(nested.Transform.ScaleTo(0.5f, 0.3f).Eased(Ease.OutBack))
                .Looped(kind: LoopKind.ThereAndBack);
        }
    }

    static void AddParticles(World world)
    {
        const int systems = 20;
        for (var i = 0; i < systems; i++)
            world.Create("particles").Add(new Particles
            {
                Loops = true, Rate = ParticleCount / systems, Life = 1, Speed = (1, 3), Spin = (-90, 90), Gravity = 3,
                SizeOverLife = Curve.Line(1, 0), ColorOverLife = new(Color.White, Color.Clear),
            }).Play();
    }
}
