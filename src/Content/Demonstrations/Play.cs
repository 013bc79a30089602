using System.Globalization;
using Engine;
using Engine.Desktop;

namespace Content;

/// <summary>Opens a demonstration in the game's window: <c>play NAME [--picture FILE SECONDS]</c>, the latter to keep what it shows by then.</summary>
static class Play
{
    public static void Run(string[] args)
    {
        if (args is not [var name, .. var rest] || !Demonstration.Exists(name))
            throw new ArgumentException($"Say one of: {string.Join(", ", Demonstration.Names)}");
        var snapshot = rest is ["--picture", var file, var seconds] ? new Snapshot(file, double.Parse(seconds, CultureInfo.InvariantCulture)) : null;
        Launcher.Run("Ovell House demonstration", (device, storage) =>
        {
            var world = new World { Device = device, Storage = storage };
            Demonstration.Enter(world, name);
            return world;
        }, snapshot);
    }
}
