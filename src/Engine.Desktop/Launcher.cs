using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Opens the window, runs a world in it and sees to a decent end, whatever happens.</summary>
public static partial class Launcher
{
    // Exit codes; 2 is for mistakes in the command line.
    public const int Failed = 1, NoDisplay = 3, NoFolder = 4, AlreadyOpen = 5;

    const int ParentProcess = -1;

    /// <summary>Bytes that the folder must have room for: more than all saved data take.</summary>
    const int LeastRoom = 1 << 20;

    /// <param name="title">Of the window.</param>
    /// <param name="storage">Only one run at a time can have it.</param>
    /// <param name="begin">Makes the world for that device.</param>
    /// <param name="snapshot">With one, the run ends when it is taken.</param>
    /// <param name="icon">Asked for when the window stands.</param>
    public static int Run(string title, Storage storage, Func<IDevice, World> begin, Snapshot? snapshot = null, Func<Sprite>? icon = null)
    {
        using var hold = storage.Hold();
        if (hold is null)
            return Refuse(title, $"{title} is already open.", AlreadyOpen);
        if (!TakesFiles(storage.Folder))
            return RefuseFolder();
        using var log = new LogFile(storage.Folder);
        AppDomain.CurrentDomain.UnhandledException += (_, failed) => Report(title, storage, log, (Exception)failed.ExceptionObject);
        try
        {
            // When the system ends the run it waits for nobody to read a sentence.
            return Play() && storage.IsBehind ? RefuseFolder() : 0;
        }
        catch (NoDisplayException exception)
        {
            return Refuse(title, $"{title} needs a display, and finds none ({exception.Message}).", NoDisplay);
        }
        catch (ContentException exception)
        {
            EngineLog.Exception(exception, $"{title} ends");
            return Refuse(title, $"{title} has to close, because its files are damaged. Install it again: your progress is kept.", Failed);
        }
        catch (Exception exception)
        {
            return Report(title, storage, log, exception);
        }

        // True when the player closed the window.
        bool Play()
        {
            using var window = new GameWindow(title);
            var world = begin(window.Device);
            // Elsewhere a window has the icon of its program's file, which is drawn anew for each size.
            if (icon is not null && OperatingSystem.IsLinux())
                window.SetIcon(icon());
            window.Run(world, snapshot);
            return window.WasClosed;
        }

        int RefuseFolder() =>
            Refuse(title, $"{title} can't keep your progress, because nothing can be written to {storage.Folder}.", NoFolder);
    }

    /// <summary>On Windows a program with a window can write to the terminal that started it only after asking.</summary>
    public static void JoinTerminal()
    {
        if (OperatingSystem.IsWindows())
            AttachConsole(ParentProcess);
    }

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(int process);

    static bool TakesFiles(string folder)
    {
        try
        {
            using var probe = File.Create(Path.Combine(folder, "probe"), 1, FileOptions.DeleteOnClose);
            probe.Write(new byte[LeastRoom]);
            return true;
        }
        catch (Exception exception) when (SafeFile.IsRefusal(exception))
        {
            return false;
        }
    }

    static int Report(string title, Storage storage, LogFile log, Exception exception)
    {
        storage.IsTemporary = false;
        EngineLog.Exception(exception, $"{title} ends");
        return Refuse(title, $"{title} has to close, and is sorry about it. What happened is written in {log.Path}", Failed);
    }

    static unsafe int Refuse(string title, string sentence, int code)
    {
        EngineLog.TryWriteLine(Console.Error, sentence);
        // Who started the game by its icon has no terminal to read that in.
        if (code != NoDisplay && Environment.GetEnvironmentVariable("TERM") is null or "linux")
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, sentence, null);
        return code;
    }
}

public sealed class NoDisplayException(string? reason) : NotSupportedException(reason);
