/*
 * Checks the progress through rooms: their order, which one is active, what was bought for them,
 * and how missing or unknown rooms are met. The records Room and Rooms stand in for the game's own
 * room descriptions, with IDs derived from plain numbers. The tests hand these to the
 * FurnitureDataManager of a fresh World, mostly by sorting its data to a collection first, and
 * then ask it by room or by index.
 */
using DataManagement;
using Engine;
using Game.Foundation;
using Meta.Rooms;

namespace Game.Tests.Data;

public class RoomTests
{
    readonly FurnitureDataManager rooms;

    public RoomTests()
    {
        _ = new World();
        rooms = Progress;
    }

    internal record Room(int Number, RoomType RoomType = RoomType.Story) : IRoomInfo
    {
        /// <summary>
        /// The ID depends on the number alone, so two Room records with the same number mean the
        /// same room, whatever their type.
        /// </summary>
        public Guid ID => new(Number, 0, 0, new byte[8]);
        public string KeyAnalytics => $"room {Number}";
        public Game.Delivery.LocalizedString RoomName => new();
        public int FurnitureCount => 0;
        /// <summary>
        /// Sets the product to null and returns false: these rooms offer no furniture.
        /// </summary>
        public bool TryGetFurnitureProduct(Guid furnitureId, out FurnitureProductBase product) => (product = null!) is not null;
    }

    internal class Rooms(RoomType type, params int[] numbers) : BaseRoomCollection
    {
        public override RoomType RoomType => type;
        public override int Count => numbers.Length;
        public override IRoomInfo GetRoomInfoAt(int index) => new Room(numbers[index], type);
        /// <summary>
        /// Returns true for each index in range. Outside it the array access throws instead of
        /// giving false.
        /// </summary>
        public override bool TryGetRoomInfo(int index, out IRoomInfo roomInfo) => (roomInfo = GetRoomInfoAt(index)) is not null;
        public override bool GetActiveRoomIndex(out int index) => (index = Progress.GetActiveRoomIndex(type)) >= 0;
        /// <summary>
        /// Gives -1 when no number leads to this ID.
        /// </summary>
        public override int GetIndexRoom(string ID) => Array.FindIndex(numbers, number => $"{new Room(number).ID}" == ID);
    }

    [Fact]
    public void The_player_works_on_the_first_room_that_is_not_finished()
    {
        rooms.SortRoomsData(RoomType.Story, new Rooms(RoomType.Story, 1, 2, 3));
        Assert.Equal([0, 0, 0, 0, 0, 0], rooms.ComparstionValues());
        rooms.CompleteRoom(new Room(1));
        rooms.CompleteRoom(new Room(2));
        Assert.Equal(2, rooms.GetActiveRoomIndex(RoomType.Story));
        rooms.CompleteRoom(new Room(3));
        // With all three finished there is no next room, so the index stays on the last one
        // instead of moving to 3.
        Assert.Equal(2, rooms.GetActiveRoomIndex(RoomType.Story));
        Assert.Equal([3, 0, 0, 0, 0, 0], rooms.ComparstionValues());

        // An index beyond the end is brought back to the last room, 2, and a type without rooms
        // gives 0.
        rooms.SetCurrentRoom(RoomType.Story, 9);
        Assert.Equal(2, rooms.GetCurrentRoomIndex(RoomType.Story));
        Assert.Equal(0, rooms.GetCurrentRoomIndex(RoomType.Holiday));
    }

    [Fact]
    public void Rooms_follow_the_order_of_their_collection()
    {
        rooms.SortRoomsData(RoomType.Story, new Rooms(RoomType.Story, 1, 2, 3));
        rooms.StartRoom(new Room(3));
        using var log = new LogLines();
        // Room 3 comes twice and is taken once with a log line, and room 2, which the collection
        // lacks, is kept at the end. That room 3 is still started at index 0 shows that its data
        // moved with it.
        rooms.SortRoomsData(RoomType.Story, new Rooms(RoomType.Story, 3, 4, 3, 1));

        Assert.Equal(["room 3", "room 4", "room 1", "room 2"], rooms.GetRoomsData(RoomType.Story).Values.Select(room => room.GetRoomName()));
        Assert.Contains(log, line => line.Contains("already added"));
        Assert.True(rooms.RoomIsStarted(RoomType.Story, 0));
        Assert.Equal((-1, 2), (rooms.IndexOf(new Room(5)), rooms.IndexOf(new Room(1))));

        // As it is saved, too.
        var copy = (FieldDataRepository)ObjectGraph.Read(ObjectGraph.Write(DataManager<FurnitureDataManager>.GetFieldsData()));
        Assert.Equal(rooms.GetRoomsData(RoomType.Story).Keys, new FurnitureDataManager(copy).GetRoomsData(RoomType.Story).Keys);
    }

    [Fact]
    public void A_design_is_paid_once_and_counts_for_itself_only()
    {
        var chair = new FurnitureData("chair", 0);
        // Design 3 is set twice and must count once. Numbers such as 14 and 25 would show up a
        // search by digits, which would take 4 or 5 for bought too.
        foreach (var index in (int[])[1, 2, 14, 3, 3, 25, 30])
            chair.SetDesignIndex(index);

        int[] bought = [1, 2, 3, 14, 25, 30];
        Assert.Equal(bought, Enumerable.Range(0, 40).Where(chair.DesignWasBought));
        Assert.Equal(30, chair.SkinIndex);
    }

    [Fact]
    public void The_chosen_piece_is_offered_before_the_others()
    {
        var room = new Room(1);
        var (sofa, bench) = ($"{new Room(8).ID}", $"{new Room(9).ID}");
        // The last argument picks from the list of variants, so 1 means the bench. The sofa is
        // then held back, while the lamp, which is in no list, stays enabled.
        rooms.SelectVariant(room.RoomType, room.ID, room.KeyAnalytics, new ActionVariant { m_VariantIds = [sofa, bench] }, 1);
        Assert.Equal(bench, rooms.SelectedVariant(room.RoomType, room.ID, room.KeyAnalytics, 0));
        Assert.Equal((false, true, true), (rooms.EnabledVariant(room, sofa), rooms.EnabledVariant(room, bench), rooms.EnabledVariant(room, "lamp")));

        rooms.AddFurniture(room.ID, Guid.Parse(bench), "bench", 0, room.KeyAnalytics, room.RoomType);
        // Once the bench is placed the choice turns round: the sofa is enabled and the bench no
        // longer is.
        Assert.Equal((true, false), (rooms.EnabledVariant(room, sofa), rooms.EnabledVariant(room, bench)));
        Assert.Equal(1, rooms.GetCompletedTaskCount(room));
    }

    [Fact]
    public void Unknown_rooms_stop_nothing()
    {
        var room = new Room(1);
        rooms.CompleteRoom(room);
        Assert.False(rooms.RoomIsCompleted(room) || rooms.RoomIsCompleted(RoomType.Story, 5) || rooms.RoomIsStarted(RoomType.Story, -1));
        Assert.Empty(rooms.GetFurnitureDatas(room));
        Assert.Equal(("ERROR", 0), (rooms.GetRoomID(RoomType.Story, 0), rooms.GetRoomsCount(RoomType.Story)));

        // Asking by room information adds the room when it is unknown, which is why the count
        // rises from 0 to 1. The checks for an empty list must therefore come before this one.
        Assert.False(rooms.RoomIsStarted(room));
        Assert.Equal(1, rooms.GetRoomsCount(RoomType.Story));
        rooms.SetRoomIsStarted(room, true);
        Assert.False(rooms.RoomIsStarted(room));
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_cloud_copy_with_a_room_that_is_missing_is_not_taken(bool isMissing, bool isGood)
    {
        // A null entry under a valid key is enough to have the whole copy refused, while the same
        // data with both rooms is accepted.
        rooms.SetRoomsData(RoomType.Story, new() { ["one"] = new("one"), ["two"] = isMissing ? null : new("two") });
        var copy = new UserProfile.Json.UserData { data = UserProfile.Json.UserData.SerializeUserData(), data_compressed = 1 };
        Assert.Equal(isGood, copy.GetUserData(out _));
    }
}
