namespace GameCore;

/// <summary>The way to a neighbouring cell. Levels store the values.</summary>
public enum Direction
{
    Up = 0,
    Right = 1,
    Down = 2,
    Left = 3,
}
