using System;
using DataManagement;
using Engine;

namespace Game.Events;

/// <summary>The player's points in a contest. Those that the service has not accepted yet stay with the device, also into the next contest.</summary>
[Serializable]
public class LeaderboardPoints : Currency
{
    const string PointsKey = "m_AccumulatedPoints", LevelsKey = "m_CompletedLevels", SendKey = "m_SendId";

    int m_TotalCompletedLevels;
    int m_LastEarnedPoints;

    public static int AccumulatedPoints => Values.GetInt(PointsKey);
    public static int CompletedLevels => Values.GetInt(LevelsKey);

    /// <summary>The same until a send is answered, so that the service knows which points it has counted already. It begins with the device's id.</summary>
    public static string SendId
    {
        get
        {
            // Not from the world's chance: a restart with the same seed must not come upon a used one.
            if (!Values.Has(SendKey))
                Values.Set(SendKey, $"{UserProfile.UserId}/{Guid.NewGuid():N}");
            Values.Save();
            return Values.GetText(SendKey);
        }
    }

    public int TotalCompletedLevels => m_TotalCompletedLevels;

    /// <summary>Those of the last level, until the home has shown them.</summary>
    public int LastEarnedPoints => m_LastEarnedPoints;

    static KeyValueStore Values => World.Current.Storage.Values;

    public static bool HasAccumulatedScore() => AccumulatedPoints > 0;
    public static void ClearAccumulatedPoints() => MarkAsAccepted(AccumulatedPoints, CompletedLevels);

    /// <summary>What was earned while these were under way goes with the next send.</summary>
    public static void MarkAsAccepted(int points, int levels)
    {
        Values.Delete(SendKey);
        Accumulate(-points, -levels);
    }

    /// <summary>Once for each won level.</summary>
    public override void Earn(int amount, CurrencyEarnArgs args)
    {
        base.Earn(amount, args);
        (m_TotalCompletedLevels, m_LastEarnedPoints) = (m_TotalCompletedLevels + 1, amount);
        Accumulate(amount, 1);
    }

    public void ClearLastEarnedPoints() => m_LastEarnedPoints = 0;

    static void Accumulate(int points, int levels)
    {
        Values.Set(PointsKey, Math.Max(0, AccumulatedPoints + points));
        Values.Set(LevelsKey, Math.Max(0, CompletedLevels + levels));
        Values.Save();
    }
}
