using Content;
using Engine;

namespace Tests;

public class DemonstrationTests
{
    public static TheoryData<string> Names => [.. Demonstration.Names];

    [Theory, MemberData(nameof(Names))]
    public void DrawsWithoutAnError(string name)
    {
        var errors = new List<string>();
        void Listen(string message, string trace, LogSeverity severity) => errors.Add(message);
        EngineLog.Written += Listen;
        try
        {
            var world = new World { Resources = ContentFolder.Open() };
            Demonstration.Enter(world, name);
            world.Run(1.3f);
            using var shown = Picture.Of(world, 320, 180);
            using var nothing = Picture.Of(new World(), 320, 180);
            Assert.InRange(shown.DifferenceFrom(nothing), 0.1f, 1);
            Assert.Empty(errors);
        }
        finally
        {
            EngineLog.Written -= Listen;
        }
    }
}
