using Engine;

namespace Content;

/// <summary>Says whether a picture shows anything: <c>drawn FILE.png</c>.</summary>
static class Drawn
{
    const int FewestColors = 100;

    public static void Run(string[] args)
    {
        if (args is not [var file])
            throw new ArgumentException("drawn FILE.png");
        using var picture = Picture.Load(file);
        var colors = new HashSet<Color>();
        for (var y = 0; y < picture.Height; y += 2)
            for (var x = 0; x < picture.Width; x += 2)
                colors.Add(picture[x, y]);
        if (colors.Count < FewestColors)
            throw new ContentException($"{file} shows {colors.Count} colours only: nothing was drawn");
        Console.WriteLine($"{file} shows {colors.Count} colours.");
    }
}
