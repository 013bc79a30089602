using System;
using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Engine;
using Meta.Rooms;
using static Game.Services.PlayerFacts;

namespace Game.Services;

public abstract class UserPropertiesHelper : Component
{
    public abstract void SendUserProperties(Dictionary<string, object> properties);
}

public sealed class ProductAnalyticsUserPropertiesHelper : UserPropertiesHelper
{
    public override void SendUserProperties(Dictionary<string, object> properties)
    {
        foreach (var (name, value) in properties)
            AnalyticsManager.GetAdapter<ProductAnalyticsAdapter>().SetUserProperty(name, value);
    }
}

/// <summary>Hands a picture of where the player stands to its helpers.</summary>
public sealed class UserPropertiesSender : Component
{
    const string NoRoom = "Error: can't get actual room";

    public UserPropertiesHelper[] m_Helpers = [];

    BaseRoomCollection m_RoomCollection;

    public void SetRoomCollection(BaseRoomCollection collection) => m_RoomCollection = collection;

    [Operation]
    public void SendProperties()
    {
        if (m_RoomCollection is not BundleRoomCollection)
            return;
        var index = RoomIndex();
        var room = m_RoomCollection.GetRoomInfoAt(index);
        Guard.Run("the player's properties", () =>
        {
            var properties = Snapshot($"{room?.KeyAnalytics ?? NoRoom} {index}", room?.ID.ToString() ?? NoRoom).ToDictionary();
            AnalyticsManager.GetAdapter<ProductAnalyticsAdapter>().SetUserProperty("media_source", Profile.ConversionMediaSource);
            Array.ForEach(m_Helpers, helper => helper.SendUserProperties(properties));
        });
    }

    int RoomIndex()
    {
        if (m_RoomCollection.GetActiveRoomIndex(out var index))
            return index;
        EngineLog.Warning("Cant get active room index! Try to get last available room index!");
        if (m_RoomCollection.Count == 0)
            EngineLog.Error("Cant get current and last available room!");
        return m_RoomCollection.GetLastRoomIndex();
    }

    IEnumerable<(string, object)> Snapshot(string chamber, string roomId) =>
    [
        .. TestFacts(""),
        .. BoosterFacts(""),
        ("chamber", chamber),
        ("dcontest_league", ContestLeague()),
        ("gem", Crystals),
        ("gold", Gold),
        ("interstitials_count", Profile.InterstitialAdsCount),
        ("is_tester", Profile.IsTester),
        ("level", Profile.GameLevel),
        ("paying_cohort", Segment.GetUserParameterValue()),
        ("registration_date", Profile.RegistrationDate.DateToStringShort()),
        ("rewards_count", Profile.RewardAdsCount),
        ("task", Progress.GetCompletedTaskCount(m_RoomCollection.RoomType, roomId)),
        ("user_profile_id", UserProfile.UserId),
        ("player_id", UserProfile.PlayerId),
    ];
}
