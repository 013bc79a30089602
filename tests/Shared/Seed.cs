namespace Tests;

/// <summary>Where chance begins. <c>SEED=7 dotnet test --filter NAME</c> draws what a failure with that seed has drawn.</summary>
static class Seed
{
    static readonly int? wanted = int.TryParse(Environment.GetEnvironmentVariable("SEED"), out var seed) ? seed : null;

    /// <summary>Another one in each run; however the test fails, its output names it.</summary>
    public static int Any()
    {
        var seed = wanted ?? Environment.TickCount;
        TestContext.Current.TestOutputHelper!.WriteLine($"To draw the same again: SEED={seed}");
        return seed;
    }

    /// <summary>From 1 on, each for a round of its own; or the wanted one alone.</summary>
    public static IEnumerable<int> UpTo(int count) => wanted is { } one ? [one] : Enumerable.Range(1, count);
}
