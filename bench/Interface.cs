using System.Numerics;
using Engine;
using SkiaSharp;

namespace Bench;

/// <summary>What a full screen costs besides the drawing library's own work: at rest, and when all of its layout is worked out anew.</summary>
static class Interface
{
    const int Rows = 20;

    public static Figure Measure()
    {
        var world = new World();
        var canvas = world.Create("canvas", new Rectangle());
        canvas.Add(new Canvas { CoversView = true });
        var list = Screen(canvas);
        using var nowhere = new SKNoDrawCanvas(1280, 720);
        // A resting pointer still looks for what is below it.
        world.Input.Move(new(640, 360));

        var atRest = Cost.Of(() =>
        {
            world.Step(1 / 60f);
            world.Draw(nowhere);
        });
        var width = 0;
        var rebuilt = Cost.Of(() =>
        {
            list.Width = 1000 + (width ^= 8);
            Layouts.Rebuild(list);
        });
        Console.WriteLine($"  {list.SceneObject.FindAll<Transform>().Count()} rectangles, {list.SceneObject.FindAll<Text>().Count()} texts, {list.SceneObject.FindAll<Image>().Count()} images");
        Console.WriteLine($"  a frame at rest  {atRest}");
        Console.WriteLine($"  whole layout     {rebuilt}");
        return new(atRest.Milliseconds, "ms a frame at rest");
    }

    /// <summary>A list of rows, each with two pictures, three texts and groups around them.</summary>
    static Rectangle Screen(SceneObject canvas)
    {
        using var surface = SKSurface.Create(new SKImageInfo(64, 64));
        surface.Canvas.Clear(SKColors.White);
        var sprite = new Sprite("plate", new Texture("plate", surface.Snapshot()), new(0, 0, 64, 64)) { Border = new Vector4(16) };

        var list = canvas.AddChild("list", new Rectangle(1000, 700));
        list.Add(new VerticalLayoutGroup { Spacing = 4, ChildWidth = ChildSizing.Fill });
        for (var i = 0; i < Rows; i++)
        {
            var row = list.AddChild("row", new Rectangle(100, 32));
            row.Add(new Image(sprite));
            row.Add(new HorizontalLayoutGroup { Spacing = 10, ChildWidth = ChildSizing.Preferred, ChildHeight = ChildSizing.Fill });
            row.AddChild("icon", new Rectangle()).Add(new Image(sprite));
            for (var j = 0; j < 3; j++)
                row.AddChild("cell", new Rectangle()).Add(new HorizontalLayoutGroup { ChildWidth = ChildSizing.Preferred })
                    .SceneObject.AddChild("text", new Rectangle()).Add(new Text($"Player {i * 7 + j}", 20));
            row.AddChild("space", new Rectangle());
            row.AddChild("end", new Rectangle());
        }
        return list.Rectangle;
    }
}
