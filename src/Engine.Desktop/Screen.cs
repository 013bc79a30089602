using SkiaSharp;

namespace Engine.Desktop;

/// <summary>The pixels of a window.</summary>
abstract class Screen : IDisposable
{
    /// <summary>Where the next picture is drawn.</summary>
    public abstract SKSurface Surface { get; }

    /// <summary>No graphics card draws: pictures take the process's own memory, and every pixel its time.</summary>
    public virtual bool IsFrugal => true;

    /// <summary>The window has that many pixels from now on.</summary>
    public abstract void Resize(int width, int height);

    /// <summary>Shows what was drawn; may wait for the display.</summary>
    public abstract void Present();

    public abstract void Dispose();
}
