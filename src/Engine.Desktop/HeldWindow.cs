using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>
/// While the player holds the title bar or an edge, Windows and macOS keep the program in a loop of their own, and only say there that the
/// window wants its next picture.
/// </summary>
sealed unsafe class HeldWindow : IDisposable
{
    readonly Action goOn;
    readonly GCHandle self;

    /// <param name="goOn">Runs for each of these pictures; it must not throw.</param>
    public HeldWindow(Action goOn)
    {
        this.goOn = goOn;
        self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&Hear, GCHandle.ToIntPtr(self));
    }

    public void Dispose()
    {
        SDL_RemoveEventWatch(&Hear, GCHandle.ToIntPtr(self));
        self.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool Hear(IntPtr window, SDL_Event* happened)
    {
        const int isHeld = 1;
        if (happened->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && happened->window.data1 == isHeld)
            ((HeldWindow)GCHandle.FromIntPtr(window).Target!).goOn();
        return true;
    }
}
