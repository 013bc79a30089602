using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Opens the window, runs a world in it and sees to a decent end, whatever happens.</summary>
public static partial class Launcher
{
    const int LargestKeptBlock = -3;

    /// <param name="title">Of the window.</param>
    /// <param name="storage">Only one run at a time can have it.</param>
    /// <param name="begin">Makes the world for that device.</param>
    /// <param name="snapshot">With one, the run ends when it is taken.</param>
    public static int Run(string title, Storage storage, Func<IDevice, World> begin, Snapshot? snapshot = null)
    {
        if (OperatingSystem.IsLinux())
            mallopt(LargestKeptBlock, 1 << 20);
        using var hold = storage.Hold();
        if (hold is null)
        {
            EngineLog.Error($"{title} is already open.");
            Say(title, $"{title} is already open.");
            return 1;
        }
        using var log = new LogFile(storage.Folder);
        AppDomain.CurrentDomain.UnhandledException += (_, failed) => Report(title, log, (Exception)failed.ExceptionObject);
        try
        {
            using var window = new GameWindow(title);
            window.Run(begin(window.Device), snapshot);
            return 0;
        }
        catch (Exception exception)
        {
            Report(title, log, exception);
            return 1;
        }
    }

    // Left to itself, the system's library soon keeps the memory of pictures that are gone.
    [LibraryImport("libc.so.6")]
    private static partial int mallopt(int option, int value);

    static void Report(string title, LogFile log, Exception exception)
    {
        EngineLog.Exception(exception, $"{title} ends");
        Say(title, $"{title} has to close, and is sorry about it.\n\n{exception.Message}\n\nMore is written in {log.Path}");
    }

    static unsafe void Say(string title, string message) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, message, null);
}
