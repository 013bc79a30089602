using Engine;
using Game.App;

namespace Content;

static class StartUpScene
{
    [Scene(BaseSceneController.FIRST_VIEW_SCENE_INDEX, "start")]
    public static IEnumerable<SceneObject> Make() => new Stage().Roots;
}
