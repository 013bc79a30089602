using Meta.Rooms;

namespace Furniture;

/// <summary>Gives the home the rooms of an event.</summary>
public class BundleRoomCollectionInfo : RoomCollectionInfo
{
    public RoomType m_RoomType;

    public override RoomType RoomType => m_RoomType;
}

/// <summary>Gives the home the rooms of the story.</summary>
public class StoryRoomCollectionInfo : RoomCollectionInfo
{
    public override RoomType RoomType => RoomType.Story;
}
