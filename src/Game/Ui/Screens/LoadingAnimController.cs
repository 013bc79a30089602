using System.Collections;
using Engine;
using RorirIzido;

namespace Game.Ui;

/// <summary>A loading screen that outlasts the change of scenes. It closes at once, or for the map when that is ready.</summary>
public class LoadingAnimController : AsyncLoader
{
    public PopupPanel panelGroup;

    public CTween ChangeMusic(string target_scane_name) => CTween.Empty;

    protected override void OnCreated()
    {
        World.Keep(SceneObject);
        OnLoad = scene =>
        {
            if (scene == "Map")
                StartRoutine(CloseWhenMapIsReady());
            else
                panelGroup.ClosePanel();
        };
    }

    protected override void OnDisabled() => StopAllRoutines();

    IEnumerator CloseWhenMapIsReady()
    {
        yield return Wait.Until(() => MetaHelpers.IsInitMap);
        yield return Wait.RealSeconds(1);
        panelGroup.ClosePanel();
        MetaHelpers.MapIsReady = true;
    }
}
