using Content.Rooms;
using DataManagement;
using Engine;
using Game.Events;
using Rewards;
using static Game.Data.PlayerData;

namespace Content.Journeys;

// What the player has earned comes to them, and once, whatever the calendar has done meanwhile.
sealed partial class Ledger
{
    const string LevelsReason = "level_complete", RoomsReason = nameof(RewardReason.ROOM_COMPLETE), ContestsReason = "design_show_complete";

    /// <summary>Balance and reason of what was granted in this frame.</summary>
    readonly HashSet<(string Name, string Reason)> gifts = [];

    /// <summary>The contests whose result was in the game's hand, with a prize: it is due from their end on. Null once it was given.</summary>
    readonly Dictionary<int, DateTime?> prizes = [];

    /// <summary>As it was before this frame, in which its result may have come and been given.</summary>
    int? contestThatOwes;

    int roomsEnded = -1, foodInBowl = -1;

    /// <summary>Something that is still to be given. Null when there is nothing.</summary>
    public string? FindDebt()
    {
        var rooms = House.Rooms.Where(plan => RecordOf(plan) is { IsCompleted: false } room && room.GetCompletedTasksCount() >= plan.Pieces.Length);
        // A clock that is set back can put off one that was due already.
        var contests = prizes.Where(prize => prize.Value <= World.Current.Time.UtcNow);
        return rooms.Select(room => $"the end of the {room.Name}").Concat(contests.Select(contest => $"the prize of contest {contest.Key}")).FirstOrDefault();
    }

    static RoomData? RecordOf(RoomPlan plan) => Progress.GetRoomsData(plan.Kind).GetValueOrDefault(plan.Id);

    void WatchPromises()
    {
        WatchRooms();
        WatchContest();
        WatchBowl();
        gifts.Clear();
    }

    void WatchRooms()
    {
        var ended = House.Rooms.Count(plan => RecordOf(plan) is { IsCompleted: true });
        var hasGift = gifts.Contains(("crystals", RoomsReason));
        if (roomsEnded >= 0 && hasGift != ended > roomsEnded)
            fault ??= hasGift ? "a room's last gift came without its end" : "a room ended without its last gift";
        roomsEnded = ended;
    }

    void WatchContest()
    {
        if (gifts.Contains(("crystals", ContestsReason)) && contestThatOwes is { } given)
        {
            if (prizes.TryGetValue(given, out var due) && due is null)
                fault ??= $"contest {given} gave its prize twice";
            prizes[given] = null;
        }
        var contests = LeaderboardEventData.Stored;
        contestThatOwes = contests.HasUncompletedEvents(out var id) ? id : null;
        if (contests.HasCachedPreviousEventInfo(out var room) && room.PrizeOf(room.OwnPlace).Count > 0)
            prizes.TryAdd(room.EventId, room.EventFinish);
    }

    void WatchBowl()
    {
        var kitten = DataManager<EventDataManager>.Data.GetEvent<FeedKittenEventData>();
        var isFull = kitten.EventProgress > 0 && kitten.EventProgress == kitten.GetEventMaxValue();
        if (isFull && foodInBowl >= 0 && kitten.EventProgress != foodInBowl && !gifts.Contains(("crystals", LevelsReason)))
            fault ??= "the kitten's bowl is full, and its gift did not come";
        foodInBowl = kitten.EventProgress;
    }
}
