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

    [Fact]
    public void TextAndItsFontComeBackFromContent()
    {
        var text = new SceneObject("text").Add(new TextMesh { Content = "Home" });
        text.Settings = text.Settings with { Font = new("Own", FontFile()), FontSize = 50, Color = new(1, 0, 0) };
        text.Rim = new() { OutlineWidth = 0.1f };
        var thawed = Bundle.Open("texts", new Freezer().Add("text", text.SceneObject).Write()).Load<SceneObject>("text")!.Clone().Get<TextMesh>()!;

        Assert.Equal((text.Content, text.Rim, text.Bounds), (thawed.Content, thawed.Rim, thawed.Bounds));
        Assert.Equal("Own", thawed.Settings.Font!.Name);
    }

    static byte[] FontFile()
    {
        using var file = typeof(Font).Assembly.GetManifestResourceStream("OvellRounded-ExtraBold.ttf")!;
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return bytes;
    }
}
