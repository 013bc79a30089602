using System.Numerics;

namespace Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended, Canceled }

/// <summary>A finger on the screen, as it is in the running frame.</summary>
public record struct Touch(int Finger, TouchPhase Phase, Vector2 Position, Vector2 StartPosition)
{
    /// <summary>The phase of the next frame, for a finger that came and went within this one.</summary>
    internal TouchPhase NextPhase { get; set; } = TouchPhase.Stationary;
}
