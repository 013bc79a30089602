using System.Globalization;
using Engine;
using Engine.Desktop;

// "--picture FILE SECONDS" writes what the window shows after that time, and ends.
var snapshot = args is ["--picture", var file, var seconds] ? new Snapshot(file, double.Parse(seconds, CultureInfo.InvariantCulture)) : null;

return Launcher.Run("Ovell House", (device, storage) =>
{
    var world = new World(new SystemClock(), (ulong)DateTime.UtcNow.Ticks)
    {
        Device = device, Storage = storage, Resources = ContentFolder.Open(),
    };
    world.SceneSource = ContentFolder.OpenScenes(world.Resources);
    return world;
}, snapshot);
