using Engine;

namespace Tests;

public class TextMeshTests
{
    readonly World world = new();

    TextMesh Show(string content, float x, float y)
    {
        var text = world.Create("text").Add(new TextMesh { Content = content });
        text.Transform.Position = new(x, y, 0);
        return text;
    }

    [Fact]
    public void LettersAtRestAreSharp()
    {
        // Between pixels, at a scale that is no whole number.
        var text = Show("|", 0.3333f, 0.1234f);
        text.Settings = text.Settings with { FontSize = 60 };
        using var picture = Picture.Of(world, 1024, 768);
        var (half, full) = (0, 0);
        for (var x = 500; x < 620; x++)
            if (picture[x, 384 + 13].R is > 0 and var light)
                _ = light > 0.95f ? full++ : half++;
        Assert.InRange(full, 5, 12);
        Assert.InRange(half, 0, 2);
    }

    [Fact]
    public void OutlineSurroundsTheLettersWhereverTheyGo()
    {
        var text = Show("I", 0, 0);
        text.Settings = text.Settings with { FontSize = 200 };
        text.Rim = new() { OutlineColor = new(1, 0, 0), OutlineWidth = 0.1f };
        text.Transform.LocalAngles = new(0, 0, 90);
        using var picture = Picture.Of(world, 1280, 720);
        var middle = 640;
        Assert.Equal(Color.White, picture[middle, 360]);
        var edge = 360;
        while (picture[middle, edge] == Color.White)
            edge++;
        Assert.Equal(new Color(1, 0, 0), picture[middle, edge + 10]);
        Assert.Equal(Color.Black, picture[middle, edge + 24]);
        Assert.InRange(text.Bounds.Size.X, 2.3f, 2.5f);
    }
}
