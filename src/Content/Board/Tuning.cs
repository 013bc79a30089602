using GameCore;

namespace Content.Board;

/// <summary>Numbers that give the board its feel.</summary>
static class Tuning
{
    [Asset("Data/GameDefines")]
    public static GameDefines Defines() => new();

    /// <summary>Times in seconds, the distance in units.</summary>
    [Asset("Data/Falls")]
    public static BehDataBox Falls() => Box(
        ("transaction_time", GameDefines.collapse_transaction_time),
        ("down_dist", -0.09f), ("down_time", 0.05f), ("down_scale_x", 1.09f), ("down_scale_y", 0.86f),
        ("up_time", 0.08f), ("normalize_time", 0.08f));

    static BehDataBox Box(params (string Key, float Value)[] numbers) => new()
    {
        list = [.. numbers.Select(number => new BehDataBox.BehData { key = number.Key, value = number.Value, default_value = number.Value })],
    };
}
