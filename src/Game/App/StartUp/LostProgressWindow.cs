using DataManagement;
using Engine;

namespace Game.App;

/// <summary>Tells at the start that saved progress was damaged for good. It stays due until the player has closed it.</summary>
public sealed class LostProgressWindow : Component
{
    public Text m_FolderText;

    public void OpenIfDue()
    {
        m_FolderText.Content = World.Storage.Folder;
        SceneObject.Active = DataBase.ProgressWasLost;
    }

    [Operation]
    public void Close()
    {
        DataBase.ProgressWasLost = false;
        SceneObject.Active = false;
    }
}
