using System.Globalization;
using Engine;
using Engine.Desktop;
using GameCore;
using Service;

// "--level N" chooses the level, "--seed N" fixes all chance.
// "--service ADDRESS" plays with that service in place of the built-in one, "--service none" without any.
// "--picture FILE SECONDS" writes what the window shows after that time, and ends.
var snapshot = (Snapshot?)null;
var (isBuiltIn, web) = (true, (WebTransport?)null);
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
        case ["--service", var address, ..]:
            try
            {
                (isBuiltIn, web) = (false, address == "none" ? null : WebTransport.Http(address));
                break;
            }
            catch (ArgumentException mistake)
            {
                Console.Error.WriteLine(mistake.Message);
                return 2;
            }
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
        Web = isBuiltIn ? new(BuiltInService.In(Path.Combine(storage.Folder, "service"), EngineLog.Error)) { NeedsNetwork = false } : web,
    };
    world.SceneSource = ContentFolder.OpenScenes(world.Resources);
    LevelManager.StartAt(LevelManager.Load(level));
    world.LoadScene(2);
    return world;
}, snapshot);
