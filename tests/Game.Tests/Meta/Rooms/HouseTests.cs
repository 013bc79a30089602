using Content.Rooms;
using Engine;
using Meta.Rooms;
using static Game.Tests.Rooms.Household;

namespace Game.Tests.Rooms;

public class HouseTests
{
    /// <summary>Whoever adds a piece or changes a price says so here: a slip would be lost among the levels' pay.</summary>
    [Fact]
    public void The_story_costs_what_197_levels_pay()
    {
        var story = House.Rooms.Where(room => room.Kind == RoomType.Story).SelectMany(room => room.Pieces).ToList();
        Assert.Equal((44, 197 * 700), (story.Count, story.Sum(piece => piece.Price)));
    }

    [Fact]
    public void Every_room_and_piece_has_an_id_of_its_own_and_no_body_is_without_a_piece()
    {
        Assert.Distinct(House.Rooms.SelectMany(room => room.Pieces.Select(room.IdOf).Append(room.Id)).Select(Guid.Parse));
        Assert.Equal(Enum.GetValues<Body>(), House.Rooms.SelectMany(room => room.Pieces).Select(piece => piece.Body).Distinct().Order());
    }

    [Fact]
    public void What_is_wrong_with_a_room_is_said_before_it_is_built()
    {
        Assert.Equal("the room attic needs a GUID, not \"attic-1\"", FaultOf(House.Attic with { Id = "attic-1" }));
        Assert.Equal("the room attic has 7 pieces, but its last gift comes with piece 8", FaultOf(House.Attic with { Pieces = House.Attic.Pieces[1..] }));
        Assert.Equal("the room attic needs the picture rooms/attic/organ-a", FaultOf(House.Attic with { Pieces = [new("organ", 1), .. House.Attic.Pieces[1..]] }));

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
