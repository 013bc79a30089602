using Engine;
using Game.Ui;

namespace DataManagement;

/// <summary>Ends the game after its progress was replaced: the running scene still holds the old one, and the next start builds on the new.</summary>
public class RestoreProgressController : Component
{
    public PopupPanel m_Fade;
    public DialogWindow m_ExitGame;

    [Operation] public void OpenExitGameWindow() => m_ExitGame.OpenWindow();

    public void OpenExitGameWindowWithFade()
    {
        if (SceneObject.Parent.IfAlive() is { } parent)
            SceneObject.SiblingIndex = parent.Children.Count - 1;
        m_ExitGame.RemoveAllListeners();
        m_ExitGame.onApply.Add(ConfirmRestore);
        OpenExitGameWindow();
        m_Fade.OpenPanel();
    }

    void ConfirmRestore()
    {
        World.Storage.Values.Set("cached_app_version", Globals.AppVersion.ToString());
        World.Storage.Values.Set("first_server_connection", 1);
        World.Storage.Values.Save();
        World.RequestQuit();
    }
}
