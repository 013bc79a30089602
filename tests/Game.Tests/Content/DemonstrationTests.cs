using Content;
using Engine;

namespace Tests;

public class DemonstrationTests
{
    public static TheoryData<string> Names => [.. Demonstration.Names];

    [Theory, MemberData(nameof(Names))]
    public void MovesAndDrawsWithoutAnError(string name)
    {
        var errors = new List<string>();
        void Listen(string message, string trace, LogSeverity severity) => errors.Add(message);
        EngineLog.Written += Listen;
        try
        {
            var world = new World { Resources = ContentFolder.Open() };
            Demonstration.Enter(world, name);
            using var early = Picture.Of(world, 320, 180);
            world.Run(1.3f);
            using var late = Picture.Of(world, 320, 180);
            Assert.True(early.DifferenceFrom(late) > 0.01f);
            Assert.Empty(errors);
        }
        finally
        {
            EngineLog.Written -= Listen;
        }
    }
}
