using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Draws with the processor alone, for machines without OpenGL.</summary>
sealed unsafe class PlainScreen : Screen
{
    readonly SDL_Window* window;
    SKSurface? surface;
    SDL_Surface* pixels;

    public PlainScreen(SDL_Window* window)
    {
        this.window = window;
        // The first call may open the window anew, which nobody should see.
        SDL_GetWindowSurface(window);
    }

    public override SKSurface Surface => surface!;

    public override void Resize(int width, int height)
    {
        Dispose();
        surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul));
        using var memory = surface.PeekPixels();
        pixels = SDL_CreateSurfaceFrom(width, height, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888, memory.GetPixels(), memory.RowBytes);
    }

    public override void Present()
    {
        var shown = SDL_GetWindowSurface(window);
        if (shown == null)
            return;
        SDL_BlitSurface(pixels, null, shown, null);
        SDL_UpdateWindowSurface(window);
    }

    public override void Dispose()
    {
        SDL_DestroySurface(pixels);
        pixels = null;
        surface?.Dispose();
    }
}
