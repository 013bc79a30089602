using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Opens the window, runs a world in it and sees to a decent end, whatever happens.</summary>
public static partial class Launcher
{
    const int LargestKeptBlock = -3;

    /// <summary>The title also names the folder of saved data.</summary>
    public static int Run(string title, Func<IDevice, Storage, World> begin, Snapshot? snapshot = null)
    {
        if (OperatingSystem.IsLinux())
            mallopt(LargestKeptBlock, 1 << 20);
        var storage = Storage.ForApplication(title);
        using var log = new LogFile(storage.Folder);
        AppDomain.CurrentDomain.UnhandledException += (_, failed) => Report(title, log, (Exception)failed.ExceptionObject);
        try
        {
            using var window = new GameWindow(title);
            window.Run(begin(window.Device, storage), snapshot);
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

    static unsafe void Report(string title, LogFile log, Exception exception)
    {
        EngineLog.Exception(exception, $"{title} ends");
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title,
            $"{title} has to close, and is sorry about it.\n\n{exception.Message}\n\nMore is written in {log.Path}", null);
    }
}
