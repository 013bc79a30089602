using Engine;

/// <summary>Sends a run that began in another scene to the first one.</summary>
public class FirstSceneLoader : Component
{
    public static bool LoadedFromFirstScene;

    static FirstSceneLoader() => World.OnNewWorld(() => LoadedFromFirstScene = false);

    protected override void OnCreated()
    {
        if (LoadedFromFirstScene)
            return;
        LoadedFromFirstScene = true;
        if (World.ActiveScene.Index != 0)
            World.LoadScene(0);
    }
}
