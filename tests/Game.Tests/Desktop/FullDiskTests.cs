using System.Diagnostics;
using Engine;
using Engine.Desktop;
using SDL;

namespace Game.Tests.Desktop;

/// <summary>A disk of 2 MB, which Linux makes for its administrator.</summary>
public sealed class FullDiskTests : IDisposable
{
    readonly string disk = Directory.CreateTempSubdirectory("ovell-disk-").FullName;
    readonly TextWriter terminal = Console.Error;
    readonly bool isMounted;

    public FullDiskTests()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        isMounted = OperatingSystem.IsLinux() && Call("mount", "-t", "tmpfs", "-o", "size=2m", "tmpfs", disk);
    }

    public void Dispose()
    {
        Console.SetError(terminal);
        if (isMounted)
            Call("umount", "--lazy", disk);
        Directory.Delete(disk);
    }

    static bool Call(string program, params string[] arguments)
    {
        using var run = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardError = true })!;
        run.WaitForExit();
        return run.ExitCode == 0;
    }

    [Theory]
    [InlineData(true, 4)]
    [InlineData(false, 0)]
    public void A_full_disk_refuses_the_start_and_never_ends_the_game(bool isFullAtTheStart, int code)
    {
        Assert.SkipUnless(isMounted, "only an administrator can make a small disk");
        // As for a run whose errors are written to a file.
        Console.SetError(new StreamWriter(new FileStream(Path.Combine(disk, "errors.txt"), FileMode.Create, FileAccess.Write, FileShare.Read, bufferSize: 0)) { AutoFlush = true });
        if (isFullAtTheStart)
            Fill();
        var picture = Path.Combine(Path.GetTempPath(), $"{Path.GetFileName(disk)}.png");

        Assert.Equal(code, Launcher.Run("Test", new Storage(disk), _ => Begin(), new(picture, After: 0.1)));
        File.Delete(picture);
    }

    World Begin()
    {
        Fill();
        EngineLog.Error("What the log has no room for");
        return new World();
    }

    void Fill()
    {
        using var file = new FileStream(Path.Combine(disk, "filler"), FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0);
        try
        {
            while (true)
                file.Write(new byte[100]);
        }
        catch (IOException)
        {
            // Now it is full.
        }
    }
}
