using System.Globalization;
using Engine;
using Engine.Desktop;
using GameCore;

// "--level N" chooses the level, "--seed N" fixes all chance.
// "--picture FILE SECONDS" writes what the window shows after that time, and ends.
var snapshot = (Snapshot?)null;
var (level, seed) = (1, (ulong)DateTime.UtcNow.Ticks);
for (var i = 0; i < args.Length; i++)
    switch (args[i..])
    {
        case ["--level", var number, ..]:
            level = int.Parse(number, CultureInfo.InvariantCulture);
            break;
        case ["--seed", var number, ..]:
            seed = ulong.Parse(number, CultureInfo.InvariantCulture);
            break;
        case ["--picture", var file, var seconds, ..]:
            snapshot = new(file, double.Parse(seconds, CultureInfo.InvariantCulture));
            break;
    }

_ = Assets.Prepare("board", "effects", "ui", "sounds");
// Who only takes a picture leaves the player's progress alone.
const string title = "Ovell House";
var storage = snapshot is null ? Storage.ForApplication(title) : Storage.Temporary();
return Launcher.Run(title, storage, device =>
{
    var world = new World(new SystemClock(), seed)
    {
        Device = device, Storage = storage, Resources = ContentFolder.Open(),
    };
    world.SceneSource = ContentFolder.OpenScenes(world.Resources);
    LevelManager.StartAt(LevelManager.Load(level));
    world.LoadScene(0);
    return world;
}, snapshot);
