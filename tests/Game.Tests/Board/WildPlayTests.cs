/*
 * Plays the chosen courses with one or more seeds through a single BoardWatch and collects
 * failures instead of stopping at the first. Each finished game adds its turns and its outcome to
 * a summary, and one assertion at the end reports all failed games together.
 */
using Content.Levels;

namespace Game.Tests.Board;

/// <summary>The levels of the house and the tower under a hand that doesn't wait. <c>LEVEL=12,201</c> plays these alone.</summary>
public class WildPlayTests(ITestOutputHelper output)
{
    [Fact]
    public void Every_level_comes_to_rest_and_shows_what_the_rules_say()
    {
        using var watch = new BoardWatch();
        var asked = Environment.GetEnvironmentVariable("LEVEL")?.Split(',').Select(int.Parse).ToList();
        var played = 0;
        var ends = new List<string>();
        var failures = new List<string>();
        // Without LEVEL, a course is played if its place is a multiple of the number from Rounds.
        foreach (var course in Course.All.Where(course => asked?.Contains(course.Place) ?? course.Place % Rounds.Of(45, 1) == 0))
            for (var seed = 1; seed <= Rounds.Of(1, 12); seed++)
            {
                var failure = Xunit.Record.Exception(() =>
                {
                    watch.Enter(course.Build(), seed, $"{course.Name}, seed {seed}", isGifted: seed % 2 == 1);
                    played += watch.PlayQuickly(100);
                    ends.Add(watch.Player.IsStuck ? "stuck" : watch.Player.IsWon ? "won" : watch.Player.IsOver ? "lost" : "open");
                });
                // Exceptions other than failed assertions get course and seed put in front, so
                // that the game can be played again.
                if (failure != null)
                    failures.Add(failure is Xunit.Sdk.XunitException ? failure.Message : $"{course.Name}, seed {seed}: {failure}");
            }
        output.WriteLine($"{played} turns, {string.Join(", ", ends.CountBy(end => end))}");
        Assert.True(failures.Count == 0, $"{failures.Count} games fail:\n{string.Join("\n", failures)}");
    }
}
