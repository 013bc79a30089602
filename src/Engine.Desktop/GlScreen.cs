using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Draws with the graphics card, through OpenGL.</summary>
sealed unsafe class GlScreen : Screen
{
    const uint Rgba8 = 0x8058, RendererName = 0x1F01;
    const int StencilBits = 8;

    /// <summary>For letters, layers and what else is drawn on the way; pictures stay for as long as their textures.</summary>
    const long SpareMemory = 32 << 20;

    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;
    readonly GRGlInterface functions;
    readonly GRContext skia;
    GRBackendRenderTarget? target;
    SKSurface? surface;

    public GlScreen(SDL_Window* window)
    {
        this.window = window;
        context = SDL_GL_CreateContext(window);
        if (context == null)
        {
            // Older graphics cards have no 3.2, and no profiles.
            Ask(2, 1, profile: 0);
            context = SDL_GL_CreateContext(window);
        }
        if (context == null)
            throw new NotSupportedException(SDL_GetError());
        // The loader asks for EGL functions too and calls what it gets; some drivers hand out ones that crash.
        functions = GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name))
            ?? throw new NotSupportedException("OpenGL lacks functions that are needed");
        skia = GRContext.CreateGl(functions) ?? throw new NotSupportedException("OpenGL can't be drawn with");
        skia.SetResourceCacheLimit(SpareMemory);
        SDL_GL_SetSwapInterval(1);
        var getString = (delegate* unmanaged<uint, nint>)SDL_GL_GetProcAddress("glGetString");
        IsFrugal = Marshal.PtrToStringUTF8(getString(RendererName))?.Contains("llvmpipe") == true;
    }

    public override bool IsFrugal { get; }

    /// <summary>To be called before the window is made.</summary>
    public static void Announce()
    {
        Ask(3, 2, SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, StencilBits);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
    }

    static void Ask(int major, int minor, int profile)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, profile);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, major);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, minor);
    }

    public override SKSurface Surface => surface!;

    public override void Resize(int width, int height)
    {
        surface?.Dispose();
        target?.Dispose();
        target = new(width, height, 0, StencilBits, new GRGlFramebufferInfo(0, Rgba8));
        surface = SKSurface.Create(skia, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw new NotSupportedException($"There is no surface of {width} x {height} pixels");
    }

    public override void Present()
    {
        skia.Flush();
        SDL_GL_SwapWindow(window);
    }

    public override void Dispose()
    {
        surface?.Dispose();
        target?.Dispose();
        skia.Dispose();
        functions.Dispose();
        SDL_GL_DestroyContext(context);
    }
}
