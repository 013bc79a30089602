/*
 * Runs the launcher from start to exit under SDL's offscreen video driver, and checks the code it
 * returns and what it writes to standard error. The constructor points Console.Error, which the
 * whole process shares, at a writer that the tests read, and Dispose puts the old one back. Each
 * test hands the launcher a storage or a world that goes wrong in its own way.
 */
using DataManagement;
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
        // By the XDG convention this variable wins over HOME, so a value inherited from the
        // machine could lead away from the home under test.
        Environment.SetEnvironmentVariable(names[1], null);
        try
        {
            Assert.Equal(Launcher.NoFolder, Launcher.Run("Test", Storage.ForApplication("Test"), _ => new World()));
            Assert.Contains(home, $"{said}");
        }
        finally
        {
            // A variable that was unset before was read as null, and setting null removes it
            // again.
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
        // The crash has made the folder permanent, so the test has to remove it.
        Directory.Delete(storage.Folder, recursive: true);
    }

    [Theory]
    [InlineData(Launcher.NoFolder, SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED, SDL_EventType.SDL_EVENT_QUIT)]
    [InlineData(0, SDL_EventType.SDL_EVENT_QUIT)]
    public void Only_who_closes_the_window_is_told_that_a_full_disk_has_kept_nothing(int code, params SDL_EventType[] end)
    {
        Assert.SkipUnless(File.Exists("/dev/full"), "needs a device that is always full");
        var storage = Storage.Temporary();
        Assert.Equal(code, Launcher.Run("Test", storage, _ => Begin()));
        Assert.Equal(code != 0, $"{said}".Contains($"Test can't keep your progress, because nothing can be written to {storage.Folder}"));

        World Begin()
        {
            var world = new World { Storage = storage };
            // The link must stand before Save, so that what is written under this name meets the
            // full device.
            File.CreateSymbolicLink(Path.Combine(storage.Folder, "pl_data_all.gd.new"), "/dev/full");
            DataManager<Repository>.Save();
            // The events are queued before the launcher gets its world, so they already wait when
            // it first asks for input.
            Array.ForEach(end, Happen);
            return world;
        }
    }

    static unsafe void Happen(SDL_EventType type)
    {
        var happened = new SDL_Event { type = (uint)type };
        SDL3.SDL_PushEvent(&happened);
    }
}
