namespace Game.App;

/// <summary>Why mail and events may be missing.</summary>
public sealed class LockedFolderWindow : FolderNotice
{
    protected override string Folder => World.Storage.LockedFolder;
}
