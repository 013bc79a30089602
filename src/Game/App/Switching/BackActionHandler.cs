using DataManagement;

namespace Game.App;

/// <summary>Where a back button leads.</summary>
public interface IBackAction;

public class SceneBackAction(int sceneIndex) : IBackAction
{
    public int SceneIndex { get; set; } = sceneIndex;
}

/// <summary>Also leads back into the room that the story is at.</summary>
public sealed class MetaSceneBackAction(int sceneIndex) : SceneBackAction(sceneIndex);

public sealed class BackActionHandler
{
    public void Handle(IBackAction backAction)
    {
        if (backAction is MetaSceneBackAction)
        {
            Progress.SetCurrentRoomToActive();
            DataManager<FurnitureDataManager>.Save();
        }
        if (backAction is SceneBackAction toScene)
            BaseSceneController.Current.LoadAsync(toScene.SceneIndex);
    }
}
