using DataManagement;
using Engine;

namespace Game.App;

/// <summary>Saved progress was damaged for good. It stays due until the player has closed it.</summary>
public sealed class LostProgressWindow : FolderNotice
{
    protected override string Place => DataBase.ProgressWasLost ? World.Storage.Folder : null;

    [Operation]
    public override void Close()
    {
        DataBase.ProgressWasLost = false;
        base.Close();
    }
}
