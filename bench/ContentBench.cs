using System.Numerics;
using Engine;

[assembly: HoldsContentTypes]

namespace Bench;

/// <summary>What it costs to read a template of 100 objects with 300 components from its bundle, and to copy it.</summary>
static class ContentBench
{
    public class Part : Component
    {
        public string Title = "";
        public Vector3 Place;
        public Color Tint;
        public Component? Next;
        public List<int> Counts = [];
        public bool IsOpen;
    }

    public static Figure Measure()
    {
        _ = new World();
        var template = new SceneObject("template");
        Part? last = null;
        for (var i = 1; i < 100; i++)
        {
            var child = (i % 10 == 0 ? template : template.Children.LastOrDefault() ?? template).AddChild($"child {i}");
            child.Add<SpriteRenderer>();
            last = child.Add(new Part { Title = $"part {i}", Next = last, Counts = [1, 2, 3] });
        }
        var file = new Freezer().Add("template", template).Write();

        var thaw = Cost.Of(() => Engine.Bundle.Open("bench", file).Load<SceneObject>("template"));
        var copy = Cost.Of(() => template.CopyTemplate());
        Console.WriteLine($"read from the bundle: {thaw}");
        Console.WriteLine($"copied: {copy}");
        return new Figure(copy.Milliseconds, "ms a copy");
    }
}
