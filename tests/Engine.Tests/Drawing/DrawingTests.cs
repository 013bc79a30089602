using System.Numerics;
using Engine;
using SkiaSharp;

namespace Tests;

public class DrawingTests
{
    readonly World world = new();
    readonly Sprite white = new("white", Plain(SKColors.White), new(0, 0, 100, 100));

    static Texture Plain(SKColor color)
    {
        using var bitmap = new SKBitmap(100, 100);
        bitmap.Erase(color);
        return new("plain", SKImage.FromBitmap(bitmap));
    }

    SpriteRenderer Square(string name, Color color, SceneObject? under = null, int order = 0, string layer = "Default")
    {
        var made = under?.AddChild(name) ?? world.Create(name);
        return made.Add(new SpriteRenderer { Sprite = white, Color = color, Order = order, Layer = layer });
    }

    static readonly Color red = new(1, 0, 0), green = new(0, 1, 0), blue = new(0, 0, 1);

    /// <summary>The colour in the middle of the screen.</summary>
    Color Middle()
    {
        using var picture = Picture.Of(world, 128, 72);
        return picture[64, 36];
    }

    [Fact]
    public void LayerThenOrderThenHierarchyDecide()
    {
        var first = Square("first", red);
        var second = Square("second", green);
        Assert.Equal(green, Middle());
        first.Order = 1;
        Assert.Equal(red, Middle());
        second.Order = -5;
        second.Layer = "Back";
        Assert.Equal(green, Middle());
        second.Enabled = false;
        Assert.Equal(red, Middle());
        second.Enabled = true;
        second.Layer = first.Layer;
        second.Order = 1;
        Assert.Equal(green, Middle());
        second.SceneObject.SiblingIndex = 0;
        Assert.Equal(red, Middle());
        first.SceneObject.Destroy();
        world.Step(0);
        Assert.Equal(green, Middle());
    }

    [Fact]
    public void GroupIsDrawnAsOneUnit()
    {
        var far = world.Create("far");
        Square("in far", red, far, order: 30000, layer: "GameAttributes");
        var near = Square("near", green, order: 1);
        Assert.Equal(red, Middle());
        var group = far.Add<SortingGroup>();
        Assert.Equal(green, Middle());
        group.Order = 2;
        Assert.Equal(red, Middle());

        // An inner group stands among its siblings at its own order, whatever is inside it.
        var inner = far.AddChild("inner");
        inner.Add<SortingGroup>();
        Square("in inner", blue, inner, order: 32000);
        Assert.Equal(red, Middle());
        group.Enabled = false;
        Assert.Equal(red, Middle());
        near.Layer = "UI";
        Assert.Equal(green, Middle());
    }

    [Fact]
    public void SpriteIsTintedFlippedStretchedAndFadesOver()
    {
        // Red, green, blue and white quarters: upper left, upper right, lower left, lower right.
        using var bitmap = new SKBitmap(2, 2);
        (bitmap.Pixels, var size) = ([SKColors.Red, SKColors.Lime, SKColors.Blue, SKColors.White], new Vector2(2));
        var sprite = new Sprite("quarters", new("quarters", SKImage.FromBitmap(bitmap)), new(0, 0, 2, 2)) { PixelsPerUnit = 2 };
        var renderer = world.Create("sprite").Add(new SpriteRenderer { Sprite = sprite });
        renderer.Transform.LocalScale = new(4, 4, 1);

        Assert.Equal([red, green, blue, Color.White], Quarters());
        renderer.FlipX = true;
        Assert.Equal([green, red, Color.White, blue], Quarters());
        renderer.Color = green;
        Assert.Equal([green, Color.Black, green, Color.Black], Quarters());
        renderer.Color = new(1, 1, 1, 0);
        Assert.Equal([Color.Black, Color.Black, Color.Black, Color.Black], Quarters());
        renderer.Color = Color.White;
        renderer.FlipX = false;
        renderer.Transform.LocalAngles = new(0, 0, 90);
        Assert.Equal([green, Color.White, red, blue], Quarters());

        Color[] Quarters()
        {
            using var picture = Picture.Of(world, 72, 72);
            return [picture[20, 52], picture[52, 52], picture[20, 20], picture[52, 20]];
        }
    }
}
