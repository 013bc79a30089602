namespace Game.App;

/// <summary>Why there is no mail and no contest.</summary>
public sealed class LockedFolderWindow : FolderNotice
{
    protected override string Folder => World.Storage.LockedFolder;
}
