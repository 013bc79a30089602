using Engine;

namespace GameCore;

/// <summary>The board's fixed times, and how much more stronger power-ups charge the rainbow.</summary>
public sealed class GameDefines : Record
{
    /// <summary>The layer on which the elements of the board are drawn.</summary>
    public const string AttributesSortingLayerName = "GameAttributes";

    // Seconds.
    public const float collapse_transaction_time = 0.116f;
    public const float swap_time = 0.26f;
    public const float rebuild_time = 0.8f;

    /// <summary>By strength, with one further entry for a raised one.</summary>
    public float[] powerup_coef = [1, 1.5f, 2.5f, 3, 3.5f];

    public static SortingLayer AttributesLayer => AttributesSortingLayerName;
}
