using System.Text.RegularExpressions;
using Engine;

namespace Game.Tests.Board;

/// <summary>Who can't tell colours apart goes by the shapes in the pictures.</summary>
public class ColourSignTests
{
    const int Size = 64;

    /// <summary>Pictures that only differ by their hue come to 0.999, those with signs to 0.98 at most.</summary>
    const double Alike = 0.987;

    static readonly string[] colours = ["red", "green", "blue", "yellow", "orange", "magenta"];

    readonly World world = new() { Resources = ContentFolder.Open() };

    [Fact]
    public void Whatever_has_a_gems_colour_shows_its_sign_on_one_of_its_parts()
    {
        var shown = world.Create("Shown").Add<SpriteRenderer>();
        world.Create("Camera").Add<Camera>();
        var pictures = world.Resources.LoadAll<Sprite>("").ToLookup(picture => picture.Name);
        var things = pictures
            .Select(pair => pair.Key)
            .Where(name => Regex.IsMatch(name, "^(board|goals|blockers)/.*-red"))
            // The gem shows round a primer.
            .Where(name => name != "blockers/primer-red")
            .GroupBy(name => Regex.Match(name, @"^\w+/\w+").Value)
            .ToList();
        Assert.InRange(things.Count, 9, 99);
        Assert.Empty(things.Where(parts => parts.All(OnlyDiffersByHue)).Select(parts => parts.Key));

        bool OnlyDiffersByHue(string red)
        {
            var edges = colours.Select(colour => Edges(pictures[red.Replace("-red", $"-{colour}")].Single())).ToList();
            return edges.Index().Any(one => edges.Skip(one.Index + 1).Any(other => one.Item.Zip(other, (a, b) => a * b).Sum() > Alike));
        }

        double[] Edges(Sprite picture)
        {
            shown.Sprite = picture;
            shown.Transform.LocalScale = new(new Camera().Size * 2 * picture.PixelsPerUnit / Math.Max(picture.Size.X, picture.Size.Y));
            using var drawn = Picture.Of(world, Size, Size);
            var edges =
                from x in Enumerable.Range(1, Size - 1)
                from y in Enumerable.Range(1, Size - 1)
                select Math.Sqrt(Math.Pow(Light(x, y) - Light(x - 1, y), 2) + Math.Pow(Light(x, y) - Light(x, y - 1), 2));
            var strengths = edges.ToArray();
            var whole = Math.Sqrt(strengths.Sum(strength => strength * strength));
            return Array.ConvertAll(strengths, strength => strength / whole);

            double Light(int x, int y) => drawn[x, y] is var pixel ? 0.3 * pixel.R + 0.59 * pixel.G + 0.11 * pixel.B : 0;
        }
    }
}
