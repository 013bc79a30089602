using Content.Rooms;
using Engine;
using Meta.Rooms;
using static Game.Tests.Rooms.Household;

namespace Game.Tests.Rooms;

public class HouseTests
{
    [Fact]
    public void The_story_costs_what_its_levels_pay_and_every_room_ends_with_a_gift()
    {
        var story = House.Rooms.Where(room => room.Kind == RoomType.Story).SelectMany(room => room.Pieces).ToList();
        Assert.Equal((44, 197 * 700), (story.Count, story.Sum(piece => piece.Price)));
        Assert.Equal(60 + 7, House.Rooms.SelectMany(room => room.Pieces.Select(room.IdOf).Append(room.Id)).Select(Guid.Parse).Distinct().Count());
        Assert.All(House.Rooms, room => Assert.Equal(room.Pieces.Length, room.Gifts[^1].Pieces));
        Assert.Equal(Enum.GetValues<Body>(), House.Rooms.SelectMany(room => room.Pieces).Select(piece => piece.Body).Distinct().Order());
    }

    [Fact]
    public void What_is_wrong_with_a_room_is_said_before_it_is_built()
    {
        Assert.Equal("the room attic needs a GUID, not \"attic-1\"", FaultOf(House.Attic with { Id = "attic-1" }));
        Assert.Equal("the room attic has 7 pieces, but its last gift comes with piece 8", FaultOf(House.Attic with { Pieces = House.Attic.Pieces[1..] }));

        static string FaultOf(RoomPlan plan) => Assert.Throws<ContentException>(plan.Describe).Message;
    }

    [Fact]
    public void The_remote_settings_change_prices_and_order_but_take_no_furniture_away()
    {
        using var game = In(House.Kitchen, 2);
        BaseRoomCollection.TryGet(out StoryRoomCollection story);
        var stove = House.Kitchen.IdOf(House.Kitchen.Pieces[5]);
        story.UpdateRoomFurniturePrices(new() { [House.Kitchen.Id] = new() { [stove] = 5 }, ["unknown"] = [] });
        Assert.Equal(5, story.GetBundleContainersInfo()[1].GetAllProducts()[stove].Price);

        IEnumerable<string> Ordered(params List<string> ids)
        {
            var custom = new CustomRoomCollection();
            custom.UpdateParameters(new CustomRoomCollectionSetting { story = ids });
            custom.UpdateCollection();
            var saved = Progress.GetRoomsData(RoomType.Story).Keys.Take(story.Count);
            Assert.Equal(story.GetBundleContainersInfo().Select(room => room.m_ID), saved);
            return saved;
        }

        Assert.Equal(5, Ordered("unknown").Count());
        Assert.Equal([House.LivingRoom.Id, House.Attic.Id, House.Kitchen.Id], Ordered(House.LivingRoom.Id, House.Attic.Id));
        Assert.Equal(2, House.Kitchen.Saved().GetCompletedTasksCount());
    }
}
