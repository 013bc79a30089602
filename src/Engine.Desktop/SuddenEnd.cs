using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>
/// Some ends leave no time to leave the window's loop. Windows tells a window that the session ends, and takes the process soon after; X's
/// library ends it when the window system is gone or refuses something. What has to be done before is done within that call.
/// </summary>
static unsafe partial class SuddenEnd
{
    const int WindowProcedure = -4;
    const uint SessionEnds = 0x16;
    const byte TranslateCoordinates = 40;

    static Action finish = static () => { };
    static nint procedureBefore;
    static delegate* unmanaged[Cdecl]<nint, Refusal*, int> refusedBefore;

    public static void Expect(SDL_Window* window, Action finish)
    {
        SuddenEnd.finish = finish;
        if (SDL_GetCurrentVideoDriver() == "x11")
        {
            XSetIOErrorHandler(&LoseDisplay);
            refusedBefore = XSetErrorHandler(&HearRefusal);
        }
        var handle = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0);
        if (handle != 0)
            procedureBefore = SetWindowLongPtrW(handle, WindowProcedure, (nint)(delegate* unmanaged<nint, uint, nint, nint, nint>)&Hear);
    }

    [UnmanagedCallersOnly]
    static nint Hear(nint window, uint message, nint isCertain, nint reason)
    {
        if (message == SessionEnds && isCertain != 0)
            Guard.Run("the end of the session", finish);
        return CallWindowProcW(procedureBefore, window, message, isCertain, reason);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int LoseDisplay(nint display)
    {
        EngineLog.Warning("The window system is gone");
        Guard.Run("the end of the window system", finish);
        return 0;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int HearRefusal(nint display, Refusal* refusal)
    {
        // The window manager's frame may be gone before the window asks where it lies. Nothing depends on that.
        if (refusal->Request == TranslateCoordinates)
            return 0;
        EngineLog.Warning($"The window system refuses request {refusal->Request}.{refusal->Part} with error {refusal->Reason}");
        Guard.Run("the end by the window system", finish);
        return refusedBefore(display, refusal);
    }

    /// <summary>As X's library describes it.</summary>
    [StructLayout(LayoutKind.Sequential)]
    struct Refusal
    {
        public int Type;
        public nint Display;
        public nuint Resource, Serial;
        public byte Reason, Request, Part;
    }

    [LibraryImport("user32")]
    private static partial nint SetWindowLongPtrW(nint window, int what, nint value);

    [LibraryImport("user32")]
    private static partial nint CallWindowProcW(nint procedure, nint window, uint message, nint first, nint second);

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetIOErrorHandler(delegate* unmanaged[Cdecl]<nint, int> handler);

    [LibraryImport("libX11.so.6")]
    private static partial delegate* unmanaged[Cdecl]<nint, Refusal*, int> XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, Refusal*, int> handler);
}
