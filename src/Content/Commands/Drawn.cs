/*
 * Counts the different colours of a picture and throws if there are too few, since a blank or
 * failed drawing has hardly any.
 */
using System.CommandLine;
using Engine;

namespace Content;

static class Drawn
{
    const int FewestColors = 100;

    public static Command Command()
    {
        var file = new Argument<string>("FILE.png");
        var command = new Command("drawn", "Says whether a picture shows anything.") { file };
        command.SetAction(said => Run(said.GetRequiredValue(file)));
        return command;
    }

    static void Run(string file)
    {
        using var picture = Picture.Load(file);
        var colors = new HashSet<Color>();
        // Every second pixel of every second row is looked at, a quarter of them all. A picture
        // with exactly 100 colours passes.
        for (var y = 0; y < picture.Height; y += 2)
            for (var x = 0; x < picture.Width; x += 2)
                colors.Add(picture[x, y]);
        if (colors.Count < FewestColors)
            throw new ContentException($"{file} shows {colors.Count} colours only: nothing was drawn");
        Console.WriteLine($"{file} shows {colors.Count} colours.");
    }
}
