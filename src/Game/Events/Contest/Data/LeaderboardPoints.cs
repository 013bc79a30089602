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

    /// <summary>The send that the first of them wait for, on the device that earned them; empty once it is answered.</summary>
    string m_SendId = "";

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

    /// <summary>Some of them wait on another of the player's devices.</summary>
    public bool WaitElsewhere => m_SendId != "" && m_SendId != Values.GetText(SendKey);

    static KeyValueStore Values => World.Current.Storage.Values;

    public static bool HasAccumulatedScore() => AccumulatedPoints > 0;
    public void ClearAccumulatedPoints() => MarkAsAccepted(AccumulatedPoints, CompletedLevels);

    /// <summary>What was earned while these were under way goes with the next send.</summary>
    public void MarkAsAccepted(int points, int levels)
    {
        if (!WaitElsewhere)
            m_SendId = "";
        Values.Delete(SendKey);
        Accumulate(-points, -levels);
    }

    /// <summary>
    /// Sends again what the service lacks of all these: it has forgotten them, or another of the player's devices couldn't send them.
    /// False when it lacks only those that wait here anyway.
    /// </summary>
    /// <param name="counted">The player's row at the service, if there is one.</param>
    public bool Reclaim(Player counted)
    {
        var points = Count - (counted?.Score ?? 0) - AccumulatedPoints;
        if (points <= 0 && WaitElsewhere)
            m_SendId = "";
        // Those of another device go by themselves, as its own send: should it send them after all, they count once.
        if (points <= 0 || WaitElsewhere && HasAccumulatedScore())
            return false;
        if (WaitElsewhere)
            Values.Set(SendKey, m_SendId);
        Accumulate(points, Math.Max(1, m_TotalCompletedLevels - (counted?.CompletedLevels ?? 0) - CompletedLevels));
        return true;
    }

    /// <summary>Once for each won level.</summary>
    public override void Earn(int amount, CurrencyEarnArgs args)
    {
        base.Earn(amount, args);
        (m_TotalCompletedLevels, m_LastEarnedPoints) = (m_TotalCompletedLevels + 1, amount);
        Accumulate(amount, 1);
        if (!WaitElsewhere)
            m_SendId = SendId;
    }

    public void ClearLastEarnedPoints() => m_LastEarnedPoints = 0;

    static void Accumulate(int points, int levels)
    {
        Values.Set(PointsKey, Math.Max(0, AccumulatedPoints + points));
        Values.Set(LevelsKey, Math.Max(0, CompletedLevels + levels));
        Values.Save();
    }
}
