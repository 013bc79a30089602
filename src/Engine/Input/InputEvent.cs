using System.Numerics;

namespace Engine;

public enum InputKind { Move, Press, Release, Cancel, Wheel, KeyDown, KeyUp, Text, Composition }

/// <summary>One thing that the player did.</summary>
public readonly record struct InputEvent(InputKind Kind)
{
    /// <summary>The <see cref="Pointer"/> of the mouse; fingers are numbered from 0.</summary>
    public const int Mouse = -1;

    public int Pointer { get; init; } = Mouse;

    /// <summary>Seconds by the clock of whoever put it in: only what lies between two of them means something.</summary>
    public double Time { get; init; }

    /// <summary>Pixels from the lower left corner of the picture.</summary>
    public Vector2 Position { get; init; }

    /// <summary>0 left, 1 right, 2 middle; always 0 for a finger.</summary>
    public int Button { get; init; }

    /// <summary>Notches: x to the right, y away from the player.</summary>
    public Vector2 Wheel { get; init; }

    public Key Key { get; init; }
    public KeyModifiers Modifiers { get; init; }

    /// <summary>The key was held down until it repeated itself.</summary>
    public bool IsRepeat { get; init; }

    /// <summary>What was typed, or what an input method holds ready but has not settled yet.</summary>
    public string Text { get; init; } = "";
}
