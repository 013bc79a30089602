using System.Diagnostics;
using System.Globalization;

namespace Bench;

/// <summary>What one call of an action costs once it is warm.</summary>
readonly record struct Cost(double Milliseconds, long Bytes)
{
    static readonly TimeSpan enough = TimeSpan.FromSeconds(2);
    static readonly TimeSpan round = TimeSpan.FromMilliseconds(2);

    /// <summary>The quickest of many short rounds: compiling, and whatever else runs on the machine, only ever adds to the time.</summary>
    public static Cost Of(Action action)
    {
        var best = new Cost(double.MaxValue, 0);
        for (var watch = Stopwatch.StartNew(); watch.Elapsed < enough;)
        {
            var next = Round(action);
            if (next.Milliseconds < best.Milliseconds)
                best = next;
        }
        return best;
    }

    static Cost Round(Action action)
    {
        var calls = 0;
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var watch = Stopwatch.StartNew();
        while (watch.Elapsed < round)
        {
            action();
            calls++;
        }
        return new Cost(watch.Elapsed.TotalMilliseconds / calls, (GC.GetAllocatedBytesForCurrentThread() - bytes) / calls);
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Milliseconds:0.####} ms, {Bytes:N0} bytes");
}
