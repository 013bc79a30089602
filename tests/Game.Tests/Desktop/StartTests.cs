using Engine;
using Engine.Desktop;
using SDL;

namespace Game.Tests.Desktop;

public sealed class StartTests : IDisposable
{
    readonly TextWriter terminal = Console.Error;
    readonly StringWriter said = new();

    public StartTests()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        Console.SetError(said);
    }

    public void Dispose() => Console.SetError(terminal);

    [Fact]
    public void A_home_that_takes_nothing_is_named_in_a_sentence()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "needs a place where even an administrator can write nothing");
        const string home = "/proc/home";
        var names = new[] { "HOME", "XDG_DATA_HOME" };
        var before = Array.ConvertAll(names, Environment.GetEnvironmentVariable);
        Environment.SetEnvironmentVariable(names[0], home);
        Environment.SetEnvironmentVariable(names[1], null);
        try
        {
            Assert.Equal(Launcher.NoFolder, Launcher.Run("Test", Storage.ForApplication("Test"), _ => new World()));
            Assert.Contains(home, $"{said}");
        }
        finally
        {
            for (var i = 0; i < names.Length; i++)
                Environment.SetEnvironmentVariable(names[i], before[i]);
        }
    }

    [Fact]
    public void The_log_of_a_trial_that_crashed_outlives_it()
    {
        var storage = Storage.Temporary();
        Assert.Equal(Launcher.Failed, Launcher.Run("Test", storage, _ => throw new InvalidOperationException("a fault")));
        Assert.Contains(Path.Combine(storage.Folder, "log.txt"), $"{said}");
        Assert.False(storage.IsTemporary);
        Directory.Delete(storage.Folder, recursive: true);
    }
}
