using System.Collections.Generic;
using System.Linq;
using Engine;
using Rewards;

namespace Meta.Story;

/// <summary>The boosters that are chosen before a level, as their tutorials see them.</summary>
static class StartBoosters
{
    public const int Count = 3;

    public static bool AreOpen => Profile.GameLevel >= Repository.boosterUnlockLevel[0];

    /// <summary>Those that were not introduced yet.</summary>
    public static List<int> Unknown => [.. Enumerable.Range(0, Count).Where(index => !Profile.Boosters.GetBoosterTutorialShown(index))];

    /// <summary>Whoever calls saves them, together with the mark that they were given.</summary>
    public static void Give(int index, int amount) => Profile.Boosters.AddBooster(new()
    {
        Scene = World.Current.ActiveScene.Name, ReachType = "bonus", ReachValue = "bonus", Amount = amount,
        BoosterType = $"{(BoosterType)index}", Reason = "tutor", AAB = "0", BoosterIndex = index,
    });
}
