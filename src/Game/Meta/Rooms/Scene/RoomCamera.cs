using System;
using Engine;

namespace Meta.Rooms;

/// <summary>Fits the room into the window: a narrow one sees the beams above and below it, a very wide one a little less of its height.</summary>
public class RoomCamera : Component
{
    // Halves, in units: of the room's pictures, and of the width in which furniture stands.
    const float Height = 3.6f, Width = 8, FurnishedWidth = 6;

    public Camera m_Camera;

    protected override void OnEnabled() => Fit();
    protected override void OnFrame() => Fit();

    void Fit() => m_Camera.Size = Math.Clamp(Height, FurnishedWidth / m_Camera.Aspect, Width / m_Camera.Aspect);
}
