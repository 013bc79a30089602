using System.Text.Json;
using System.Text.Json.Nodes;

namespace Service;

/// <summary>What can be given, by the keys that the game knows. Wherever the shipped settings name one, so has an operator's file to.</summary>
public static class RewardKinds
{
    /// <summary>For the player to keep.</summary>
    public static readonly string[] Gifts =
    [
        "Gold", "Cristal", "UnlimitedLife", "Booster0", "Booster1", "Booster2", "Booster3", "Booster4", "Booster5",
        "UnlimitedBooster0", "UnlimitedBooster1", "UnlimitedBooster2", "Bolt", "Holiday", "BirdFeed",
    ];

    /// <summary>What a win streak puts into the next level.</summary>
    public static readonly string[] HeadStarts = ["Petard", "Bomb", "TwoBombs", "Rainbow", "Turns"];

    /// <summary>What an interlude puts into it.</summary>
    static readonly string[] powerups = ["BangPowerup", "Rainbow"];

    /// <summary>The list that a shipped value is from: a kind, or a gift such as { "KIND": COUNT }. Null for anything else.</summary>
    internal static string[]? ListOf(JsonNode shipped)
    {
        string[] kinds = shipped switch
        {
            JsonObject gift => [.. gift.Select(member => member.Key)],
            _ when shipped.GetValueKind() == JsonValueKind.String => [(string)shipped!],
            _ => [],
        };
        return kinds is [] ? null : Array.Find([Gifts, HeadStarts, powerups], list => !kinds.Except(list).Any());
    }

    internal static void Check(Setting given, string[] list)
    {
        if (given.Node is not JsonObject)
            CheckKind(given, given.Text);
        else
            foreach (var kind in given.Names)
            {
                CheckKind(given[kind], kind);
                if (given[kind].Node is not JsonValue count || !count.TryGetValue(out int number) || number < 1)
                    throw given[kind].Mistake("has to be a whole number from 1 on; a gift names only what it gives");
            }

        void CheckKind(Setting place, string kind)
        {
            if (!list.Contains(kind))
                throw place.Mistake($"is no reward; there are {string.Join(", ", list)}");
        }
    }
}
