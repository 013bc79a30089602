namespace Engine;

/// <summary>A component beside a camera that passes the camera's whole picture through a material.</summary>
public abstract class CameraEffect : Component
{
    /// <summary>Its shader sees the picture as <c>_MainTex</c>. Null leaves the picture as it is.</summary>
    protected internal abstract Material? Through { get; }

    /// <summary>Left out where the processor draws: there a whole picture more takes longer than an ornament is worth.</summary>
    protected internal virtual bool IsOrnament => false;
}
