using System.Globalization;
using Engine;
using Engine.Desktop;

namespace Content;

/// <summary>
/// Opens in the game's window whatever <see cref="Look"/> can draw: <c>play NAME [--picture FILE SECONDS]</c>, the latter to
/// keep what it shows by then.
/// </summary>
static class Play
{
    public static void Run(string[] args)
    {
        if (args is not [var name, .. var rest])
            throw new ArgumentException("play NAME [--picture FILE SECONDS]");
        var snapshot = rest is ["--picture", var file, var seconds] ? new Snapshot(file, double.Parse(seconds, CultureInfo.InvariantCulture)) : null;
        Launcher.Run("Ovell House demonstration", Storage.Temporary(), device =>
        {
            var world = new World { Device = device, Resources = ContentFolder.Open() };
            Look.Show(world, name);
            return world;
        }, snapshot);
    }
}
