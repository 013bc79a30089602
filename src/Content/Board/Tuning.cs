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

    /// <summary>How gems fly to their goal: times in seconds, and parts of the way and the size.</summary>
    [Asset("Data/Flights")]
    public static BehDataBox Flights() => Box(
        ("test_fly_time", 0.95f), ("test_scale_time", 0.12f), ("test_scale_force", 1.3f), ("test_step_time", 0.07f), ("test_random_point_mul", 0.7f));

    static BehDataBox Box(params (string Key, float Value)[] numbers) => new()
    {
        list = [.. numbers.Select(number => new BehDataBox.BehData { key = number.Key, value = number.Value, default_value = number.Value })],
    };
}
