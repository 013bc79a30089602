namespace Game.App;

/// <summary>Why mail and events may be missing.</summary>
public sealed class LockedFolderWindow : FolderNotice
{
    protected override string Place => World.Storage.LockedFolder;
}

/// <summary>The same for whoever runs the service with settings of their own.</summary>
public sealed class MistakenFileWindow : FolderNotice
{
    protected override string Place => World.Storage.MistakenFile;
}
