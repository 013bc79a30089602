using System.Diagnostics;
using System.Numerics;
using Engine;
using Engine.Desktop;
using SDL;
using SkiaSharp;

namespace Bench;

/// <summary>
/// What drawing a full frame costs before the graphics card takes over, against a bare loop that draws the same quads onto
/// the same surface. All sprites turn in every frame, so that nothing worked out before can be used again.
/// </summary>
static class Frame
{
    const int SpriteCount = 1500, ParticleCount = 300, PanelCount = 4;
    const int Frames = 400;

    public static Figure Measure()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        using var window = new GameWindow("Bench");
        var texture = Paint();
        var chance = new RandomSource(7);
        TurningQuad[] sprites = [.. Enumerable.Range(0, SpriteCount).Select(_ => TurningQuad.Any(chance))];
        TurningQuad[] particles = [.. Enumerable.Range(0, ParticleCount).Select(_ => TurningQuad.Any(chance))];

        var world = new World();
        var renderers = Fill(world, texture, sprites, particles);
        using (window.Show(world))
            Console.WriteLine($"from the start of the process to the first frame: {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0} ms");
        var bare = new BareLoop(texture, sprites, particles, PanelCount);

        var canvas = window.Surface.Canvas;
        var toPixels = world.Camera.ToPixels();
        var (engineTimes, bareTimes) = (new List<double>(Frames), new List<double>(Frames));
        var bytes = 0L;
        for (var frame = -Frames; frame < Frames; frame++)
        {
            for (var i = 0; i < SpriteCount; i++)
            {
                sprites[i].Angle += 0.02f;
                renderers[i].Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, sprites[i].Angle);
            }
            var allocated = -GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            world.Draw(canvas);
            var engineTime = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            allocated += GC.GetAllocatedBytesForCurrentThread();
            window.Surface.Flush();
            start = Stopwatch.GetTimestamp();
            bare.Draw(canvas, toPixels);
            var bareTime = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            window.Surface.Flush();
            if (frame < 0)
                continue;
            engineTimes.Add(engineTime);
            bareTimes.Add(bareTime);
            bytes += allocated;
        }
        engineTimes.Sort();
        bareTimes.Sort();
        Console.WriteLine($"through the engine: {engineTimes[Frames / 2]:0.000} ms; bare: {bareTimes[Frames / 2]:0.000} ms; {bytes / Frames} bytes a frame");
        return new(engineTimes[Frames / 2] / bareTimes[Frames / 2], "times the bare loop's own time");
    }

    /// <summary>The renderers of the turning sprites, in their order.</summary>
    static List<SpriteRenderer> Fill(World world, Texture texture, TurningQuad[] sprites, TurningQuad[] particles)
    {
        var sprite = new Sprite("sprite", texture, BareLoop.SpriteRegion);
        var panel = new Sprite("panel", texture, BareLoop.PanelRegion) { Border = new(BareLoop.PanelBorder) };
        for (var i = 0; i < PanelCount; i++)
            world.Create("panel").Add(new SpriteRenderer { Sprite = panel, Size = BareLoop.PanelSize }).Transform.Position = new(BareLoop.PanelPlace(i), 0);
        var renderers = new List<SpriteRenderer>();
        foreach (var quad in sprites)
        {
            var renderer = world.Create("sprite").Add(new SpriteRenderer { Sprite = sprite, Color = Color.FromArgb(quad.Color) });
            renderer.Transform.LocalPosition = new(quad.Place, 0);
            renderer.Transform.LocalScale = new(quad.Size / sprite.Size.X * sprite.PixelsPerUnit);
            renderers.Add(renderer);
        }
        world.Create("particles").Add(new Sparks(texture, particles));
        return renderers;
    }

    static Texture Paint()
    {
        using var surface = SKSurface.Create(new SKImageInfo(512, 512));
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        surface.Canvas.DrawCircle(64, 64, 60, paint);
        surface.Canvas.DrawRoundRect(200, 200, 100, 100, 20, 20, paint);
        return new("atlas", surface.Snapshot());
    }

    /// <summary>Quads as a particle system hands them over.</summary>
    sealed class Sparks(Texture texture, TurningQuad[] quads) : Renderer
    {
        public override Bounds Bounds => default;

        protected override void Draw(DrawBatch batch)
        {
            Span<Vector2> corners = stackalloc Vector2[4];
            foreach (ref var quad in quads.AsSpan())
            {
                quad.Corners(corners);
                batch.Quad(texture, Material.Additive, corners, BareLoop.SpriteTexels, quad.Color);
            }
        }
    }
}
