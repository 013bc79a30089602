using Engine;
using Game.App;

namespace Content.Rooms;

static class RoomSelectionScene
{
    [Scene(BaseSceneController.ROOM_SELECTION_SCENE_INDEX, "rooms")]
    public static IEnumerable<SceneObject> Make() => new Stage().Roots;
}
