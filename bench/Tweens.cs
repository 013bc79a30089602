using Engine;
using RorirIzido;

namespace Bench;

static class Tweens
{
    const int Count = 1000;

    /// <summary>A frame of as many playing value tweens as a busy screen has at most.</summary>
    public static Figure Measure()
    {
        var world = new World();
        var sum = 0f;
        for (var i = 0; i < Count; i++)
            CTween.DoValue(1, value => sum += value).SetEase((CTweenEase)(i % 31)).SetLoopType(CTweenLoop.PingPong).Play();

        var frame = Cost.Of(() => world.Step(1 / 60f));
        Console.WriteLine($"{Count} tweens: {frame}");
        return new Figure(frame.Milliseconds, "ms a frame");
    }
}
