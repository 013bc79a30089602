using System.Diagnostics;
using System.Globalization;

namespace Bench;

/// <summary>What one call of an action costs once it is warm.</summary>
readonly record struct Cost(double Milliseconds, long Bytes)
{
    const int Rounds = 25;
    const double WarmUpMilliseconds = 300;
    const double RoundMilliseconds = 20;

    /// <summary>The middle one of several rounds, because the machine is shared.</summary>
    public static Cost Of(Action action)
    {
        var calls = 0;
        var warmUp = Stopwatch.StartNew();
        while (calls == 0 || warmUp.Elapsed.TotalMilliseconds < WarmUpMilliseconds)
        {
            action();
            calls++;
        }

        var callsPerRound = Math.Max(1, (int)(calls * RoundMilliseconds / warmUp.Elapsed.TotalMilliseconds));
        var rounds = new Cost[Rounds];
        for (var i = 0; i < Rounds; i++) rounds[i] = Round(action, callsPerRound);
        return rounds.OrderBy(round => round.Milliseconds).ElementAt(Rounds / 2);
    }

    static Cost Round(Action action, int calls)
    {
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < calls; i++) action();
        var elapsed = Stopwatch.GetElapsedTime(start);
        return new Cost(elapsed.TotalMilliseconds / calls, (GC.GetAllocatedBytesForCurrentThread() - bytes) / calls);
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Milliseconds:0.####} ms, {Bytes:N0} bytes");
}
