/*
 * Runs each named demonstration for 1.3 seconds in a world of its own and requires that its
 * picture differs from an empty world's by at least 0.1, and that only warnings of the data
 * manager were logged.
 */
using Content;
using Engine;

namespace Game.Tests.Content;

public class DemonstrationTests
{
    public static TheoryData<string> Names => [.. Demonstration.Names];

    [Theory, MemberData(nameof(Names))]
    public void Draws_without_an_error(string name)
    {
        using var log = new LogLines();
        var world = new World { Resources = ContentFolder.Open() };
        Demonstration.Enter(world, name);
        world.Run(1.3f);
        using var shown = Picture.Of(world, 320, 180);
        using var nothing = Picture.Of(new World(), 320, 180);
        Assert.InRange(shown.DifferenceFrom(nothing), 0.1f, 1);
        // A demonstration that shows the player's data finds none yet.
        Assert.DoesNotContain(log, line => !line.StartsWith("Warning: [Data manager]"));
    }
}
