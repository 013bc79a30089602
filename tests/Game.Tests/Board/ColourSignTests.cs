using System.Text.RegularExpressions;
using Content.Board;
using Engine;
using GameCore.Modules;

namespace Game.Tests.Board;

/// <summary>Who can't tell colours apart goes by the shapes in the pictures.</summary>
public class ColourSignTests
{
    const int Size = 64;

    /// <summary>Pictures that only differ by their hue come to 0.999, those with signs to 0.98 at most.</summary>
    const double Alike = 0.987;

    /// <summary>In degrees: red, green, blue, yellow, orange and magenta.</summary>
    static readonly float[] gemHues = [355, 121, 220, 49, 31, 316];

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

    /// <summary>A red gift with a 5 below it asks for five red ones.</summary>
    [Fact]
    public void A_goal_that_things_of_every_colour_meet_has_no_gems_colour()
    {
        var shown = world.Create("Shown").Add<SpriteRenderer>();
        world.Create("Camera").Add<Camera>().Background = Color.White;
        var goals = Kind.All
            .Where(kind => kind.NewRules() is IWinConditionModule && kind.Records[0] is { isColorable: true, presentation_image: [_] })
            .Select(kind => kind.Records[0].presentation_image[0].Name)
            .ToList();
        Assert.InRange(goals.Count, 4, 9);
        Assert.DoesNotContain(goals, goal => gemHues.Any(hue => ShareOf(hue, goal) > 0.07));

        // Of full colours only: cream and wood are no gem's.
        double ShareOf(float hue, string name)
        {
            shown.Sprite = world.Resources.Load<Sprite>(name);
            shown.Transform.LocalScale = new(new Camera().Size * 2 * shown.Sprite.PixelsPerUnit / shown.Sprite.Size.Y);
            using var drawn = Picture.Of(world, Size, Size);
            var alike =
                from x in Enumerable.Range(0, Size)
                from y in Enumerable.Range(0, Size)
                let parts = new[] { drawn[x, y].R, drawn[x, y].G, drawn[x, y].B }
                where parts.Max() > 0.7f && parts.Min() < parts.Max() / 2
                let pixel = System.Drawing.Color.FromArgb((int)(parts[0] * 255), (int)(parts[1] * 255), (int)(parts[2] * 255))
                select Math.Abs((pixel.GetHue() - hue + 540) % 360 - 180) < 14;
            return alike.Count(isAlike => isAlike) / (double)(Size * Size);
        }
    }
}
