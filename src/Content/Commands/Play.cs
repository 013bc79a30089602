/*
 * Starts the game's launcher with a temporary storage and a world that Look.Show has filled with
 * the named thing. The world is made inside the callback because it needs the device that the
 * launcher hands over.
 */
using System.CommandLine;
using System.Globalization;
using Engine;
using Engine.Desktop;

namespace Content;

/// <summary>Opens in the game's window whatever <see cref="Look"/> can draw.</summary>
static class Play
{
    public static Command Command()
    {
        var name = new Argument<string>("NAME");
        var picture = new Option<string[]>("--picture")
        {
            HelpName = "FILE SECONDS", Arity = new(2, 2), AllowMultipleArgumentsPerToken = true, Description = "Keep what it shows by then, and end.",
        };
        var command = new Command("play", "Opens in the game's window whatever \"look\" can draw.") { name, picture };
        command.SetAction(said => Run(said.GetRequiredValue(name), said.GetValue(picture)));
        return command;
    }

    static void Run(string name, string[]? picture)
    {
        // Without the option there is no snapshot, and the window stays until it is closed. The
        // seconds are read with a point whatever the system's language is; words that are no
        // number throw.
        var snapshot = picture is [var file, var seconds] ? new Snapshot(file, double.Parse(seconds, CultureInfo.InvariantCulture)) : null;
        Launcher.Run("Ovell House demonstration", Storage.Temporary(), device =>
        {
            var world = new World { Device = device, Resources = ContentFolder.Open() };
            Look.Show(world, name);
            return world;
        }, snapshot);
    }
}
