using Desktop;
using Engine;
using Engine.Desktop;
using Game.App;
using GameCore;
using Service;

const string title = "Ovell House";

Launcher.JoinTerminal();
return Options.Run(args, options =>
{
    GameWorld.Prepare();
    var storage = options switch
    {
        { Level: not null } or { Snapshot: not null, Data: null } => Storage.Temporary(),
        { Data: { } folder } => new Storage(folder),
        _ => Storage.ForApplication(title),
    };
    BuiltInService? service = null;
    var code = Launcher.Run(title, storage, device =>
    {
        var world = GameWorld.Create(new SystemClock(), options.Seed ?? (ulong)DateTime.UtcNow.Ticks, device, storage);
        if (options.IsServiceBuiltIn)
            service = BuiltInService.In(Path.Combine(storage.Folder, "service"), EngineLog.Error, folder => storage.LockedFolder = folder, file => storage.MistakenFile = file);
        world.Web = service is null ? options.Web : new(service) { IsBuiltIn = true, NeedsNetwork = false };
        if (options.Level is { } level)
        {
            EnvironmentHandler.MarkOpeningAsSeen();
            LevelManager.LevelId = level;
        }
        GameWorld.Start(world, options.Level is null ? null : BaseSceneController.GAME_SCENE_INDEX);
        return world;
    }, options.Snapshot, () => Art.Title.AppIcon);
    // Windows lets nobody delete a temporary folder with a file that is still open.
    service?.Dispose();
    return code;
});
