using System;
using System.Collections.Generic;
using Engine;
using Meta.Story;
using SceneManagement.Navigation;

namespace Meta.Rooms;

/// <summary>Holds when the player has chosen between the first room's floor and its walls, and the button of that piece is there.</summary>
[Stored]
public class FurniturePlacementTutorialValidator : ITutorialValidator
{
    public const string FirstRoomId = "bc8740d7-6a25-44d7-82b1-b7365d622a97", FirstRoomKey = "room0/room_name0";
    public const string FloorId = "db828324-8c33-4414-beef-50fa2a48f19f", WallsId = "4f4a5dce-7b21-4c47-b627-afc8203b9377";

    static readonly Dictionary<string, string> _paths = new()
    {
        [FloorId] = "FurnitureButtonPlace (Canvas)/1_floor_shop (BuyButton)",
        [WallsId] = "FurnitureButtonPlace (Canvas)/2_walls_shop (BuyButton)",
    };

    public bool IsValid() =>
        Progress.SelectedVariant(RoomType.Story, Guid.Parse(FirstRoomId), FirstRoomKey, 0) is { } chosen
        && _paths.TryGetValue(chosen, out var path) && SceneHierarchyController.Find(World.Current.ActiveScene, path) != null;
}

/// <summary>Holds when a piece of the current room is bought, or when it isn't.</summary>
[Stored]
public class FurnitureRequirementCondition : ICondition
{
    public string m_FurnitureId = "";
    public bool m_IsPlaced;

    public bool IsValid() => Progress.GetCurrentRoomData().ContainsKey(m_FurnitureId) == m_IsPlaced;
}
