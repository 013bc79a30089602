using System;
using System.Numerics;
using Engine;

namespace Meta;

/// <summary>Fits the view to the window: what has to be seen always is, and a narrow window sees more above and below.</summary>
public sealed class CameraViewResizer : Component
{
    // Height by width, from the longest phone to the squarest tablet.
    const float m_MaxAspect = 0.8f;
    const float m_MinAspect = 0.46182266f;

    /// <summary>The camera on the same object when none is given.</summary>
    public Camera m_Camera;

    /// <summary>Half the width, in units, that has to be seen.</summary>
    public float m_HorizontalSize;

    /// <summary>Half the height that has to be seen.</summary>
    public float m_VerticalSize;

    /// <summary>How far the squarest window moves the view to the left.</summary>
    public float m_MaxXOffset = 0.3f;

    /// <summary>For those who set the height on tablets; the resizer itself doesn't use it.</summary>
    public float m_TabletVerticalMultiplier = 1.6f;

    Vector2 fittedTo;

    Camera Camera => m_Camera != null ? m_Camera : m_Camera = Get<Camera>() ?? World.Camera;

    /// <summary>Height by width.</summary>
    public float CurrentAspect => 1 / Camera.Aspect;

    public float CurrentOffset => m_MaxXOffset * (CurrentAspect - m_MinAspect) / (m_MaxAspect - m_MinAspect);

    public float HorizontalSizeToOrtographic() => m_HorizontalSize / Camera.Aspect;

    public float VerticallSizeToOrtographic() => m_VerticalSize;

    public void UpdateCameraSize() => Camera.Size = Math.Max(HorizontalSizeToOrtographic(), VerticallSizeToOrtographic());

    public void UpdateCameraPosition() => Transform.LocalPosition = new Vector3(-CurrentOffset, 0, Transform.LocalPosition.Z);

    /// <summary>Sets the height for windows of that shape, width by height, or narrower ones.</summary>
    public void SetVerticalSize(float aspectCondition, float value)
    {
        if (Camera.Aspect <= aspectCondition)
            m_VerticalSize = value;
    }

    protected override void OnCreated() => Fit();

    // The player may pull the window into another shape at any time.
    protected override void OnFrame()
    {
        if (fittedTo != Camera.PixelSize)
            Fit();
    }

    void Fit()
    {
        fittedTo = Camera.PixelSize;
        UpdateCameraSize();
        UpdateCameraPosition();
    }
}
