using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Engine;
using Meta.Rooms;
using static Game.Services.PlayerFacts;

namespace Game.Services;

/// <summary>Facts about the player that go along with events.</summary>
public interface IPropertiesContainer
{
    IEnumerable<(string Name, object Value)> GetProperties();
}

[Stored]
public sealed class PropertiesContainer : IPropertiesContainer
{
    public List<IPropertiesContainer> m_Containers = [];

    public IEnumerable<(string, object)> GetProperties() => m_Containers.SelectMany(container => container.GetProperties());
}

[Stored]
public sealed class UserPropertiesContainer : IPropertiesContainer
{
    public IEnumerable<(string, object)> GetProperties() => [("auto_player_id", UserProfile.PlayerId), ("auto_profile_id", UserProfile.UserId)];
}

[Stored]
public sealed class GetAabTestProperties : IPropertiesContainer
{
    public IEnumerable<(string, object)> GetProperties() => Tests is null ? [] : TestFacts("auto_");
}

[Stored]
public sealed class GetAdsProperties : IPropertiesContainer
{
    public IEnumerable<(string, object)> GetProperties() =>
        [("auto_interstitials_count", Profile.InterstitialAdsCount), ("auto_rewards_count", Profile.RewardAdsCount)];
}

[Stored]
public sealed class GetBoostersProperties : IPropertiesContainer
{
    public IEnumerable<(string, object)> GetProperties() => BoosterFacts("auto_");
}

[Stored]
public sealed class GetMiscProperties : IPropertiesContainer
{
    public IEnumerable<(string, object)> GetProperties() =>
    [
        ("auto_dcontest_league", ContestLeague()),
        ("auto_gem", Crystals),
        ("auto_gold", Gold),
        ("auto_is_tester", Profile.IsTester),
        ("auto_level", Profile.GameLevel),
        ("auto_paying_cohort", Segment.CurrentSegment),
        ("auto_registration_date", Profile.UtcRegistrationDateTimestamp),
    ];
}

[Stored]
public sealed class GetRoomProperties : IPropertiesContainer
{
    public IEnumerable<(string, object)> GetProperties()
    {
        var room = Progress.GetActiveRoomIndex(RoomType.Story);
        return [("auto_chamber", room), ("auto_task", Progress.GetRoomsData(RoomType.Story, room)?.GetCompletedTasksCount() ?? 0)];
    }
}
