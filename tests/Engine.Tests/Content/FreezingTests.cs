using System.Numerics;
using Engine;
using SkiaSharp;

[assembly: HoldsContentTypes]

namespace Tests;

public class FreezingTests
{
    public enum Size { Small, Large }

    public interface IStep;

    [Stored] public class Move : IStep { public Vector3 To; public SceneObject? Target; }
    [Stored] public class Choice : IStep { public List<IStep?> Steps = []; }
    public class Unmarked : IStep;

    public struct Price { public string Key; public int Count; }
    public class PriceList : Dictionary<Size, Price>;

    public class Furniture : Engine.Record
    {
        public string Title = "";
        public Furniture? Pair;
        public PriceList Prices = [];
        [NotStored] public int Loads;
        protected internal override void OnLoaded() => Loads++;
    }

    public class Panel : Component
    {
        [Stored] int hidden = 1;
        public int Hidden { get => hidden; set => hidden = value; }
        public IStep? Step;
        public Furniture? Furniture;
        public Component? Friend;
        public SceneObject[] Parts = [];
        public int? Limit;
        public HashSet<Size> Sizes = [];
        public object? Anything;
        public Sprite? Picture;
        public Sprite? BuiltIn;
        public Action? Changed;
        [NotStored] public int Running;
    }

    sealed class Pictures(Sprite sprite) : IContentNames
    {
        public string? NameOf(EngineObject thing) => thing == sprite ? "ui/button" : null;
        public EngineObject? Find(Type type, string name) => type == typeof(Sprite) && name == "ui/button" ? sprite : null;
    }

    static Sprite Picture(string name)
    {
        using var surface = SKSurface.Create(new SKImageInfo(8, 8));
        surface.Canvas.Clear(SKColors.Red);
        return new Sprite(name, new Texture(name, surface.Snapshot()), new Rect(1, 1, 4, 4)) { Border = new(1, 2, 1, 2) };
    }

    [Fact]
    public void TreeComesBackWithAllItsReferences()
    {
        var world = new World();
        var builtIn = new Pictures(Picture("button"));
        var shelf = new Furniture { Name = "shelf", Title = "Shelf", Prices = { [Size.Large] = new() { Key = "gold", Count = 5 }, [Size.Small] = new() { Key = "gold" } } };
        var lamp = new Furniture { Name = "lamp", Title = "Lamp", Pair = shelf };
        shelf.Pair = lamp;

        var window = new SceneObject("window") { SurvivesScenes = true };
        window.Transform.LocalPosition = new(1, 2, 3);
        var button = window.AddChild("button");
        button.Active = false;
        var step = new Move { To = new(4, 5, 6), Target = button };
        var panel = window.Add(new Panel
        {
            Hidden = 9, Furniture = lamp, Parts = [button, window], Limit = 3, Sizes = [Size.Large], Anything = Size.Large, Running = 8,
            Step = new Choice { Steps = [step, null, step] }, Changed = () => { },
            Picture = Picture("own"), BuiltIn = (Sprite)builtIn.Find(typeof(Sprite), "ui/button")!,
        });
        panel.Friend = button.Add<Panel>();

        var bundle = Bundle.Open("room", new Freezer(builtIn).Add("Window", window).Add("shelf", shelf).Write(), builtIn);
        var template = bundle.Load<SceneObject>("Window.prefab")!;
        Assert.Same(template, bundle.Load<Panel>("Window")!.SceneObject);
        var copy = template.Clone();
        var read = copy.Get<Panel>()!;

        Assert.True(copy.SurvivesScenes);
        Assert.Equal(new(1, 2, 3), copy.Transform.LocalPosition);
        Assert.Equal((9, 3, (object)Size.Large, 0), (read.Hidden, read.Limit, read.Anything, read.Running));
        Assert.Null(read.Changed);
        Assert.Equal([Size.Large], read.Sizes);
        var part = copy.Child("button")!;
        Assert.False(part.Active);
        Assert.Same(part.Get<Panel>(), read.Friend);
        Assert.Equal([part, copy], read.Parts);
        var steps = Assert.IsType<Choice>(read.Step).Steps;
        Assert.Same(part, Assert.IsType<Move>(steps[0]).Target);
        Assert.Null(steps[1]);
        Assert.Same(steps[0], steps[2]);

        var thawed = bundle.Load<Furniture>("shelf")!;
        Assert.Same(thawed, read.Furniture!.Pair);
        Assert.Same(read.Furniture, thawed.Pair);
        Assert.Equal(("Shelf", 1, 5), (thawed.Title, thawed.Loads, thawed.Prices[Size.Large].Count));
        Assert.Equal([Size.Large, Size.Small], thawed.Prices.Keys);

        Assert.Same(builtIn.Find(typeof(Sprite), "ui/button"), read.BuiltIn);
        Assert.Equal((8, new Rect(1, 1, 4, 4), new Vector4(1, 2, 1, 2)), (read.Picture!.Texture.Width, read.Picture.Region, read.Picture.Border));
        using (var pixels = read.Picture.Texture.Image.PeekPixels())
            Assert.Equal(SKColors.Red, pixels.GetPixelColor(7, 7));

        bundle.Unload(withObjects: false);
        Assert.Null(bundle.Load<Furniture>("shelf"));
        Assert.True(read.Furniture != null && read.Picture != null);
        bundle.Unload(withObjects: true);
        Assert.True(read.Furniture == null);
        Assert.True(copy != null);
    }

    [Fact]
    public void WhatCannotBeHeldIsRefusedWithItsPlace()
    {
        var window = new SceneObject("window");
        window.AddChild("deep").Add(new Panel { Step = new Unmarked() });
        var refused = Assert.Throws<ContentException>(() => new Freezer().Add("Window", window).Write());
        Assert.Contains("window/deep, Panel.Step", refused.Message);
        Assert.Contains("Unmarked", refused.Message);
    }

    [Fact]
    public void DamageUnderAFittingHashEndsInNothingWorseThanAnError()
    {
        _ = new World();
        using var log = new LogLines();
        var panel = new SceneObject("Panel");
        var shelf = new Furniture { Prices = { [Size.Large] = new() { Key = "gold" } } };
        panel.Add(new Panel
        {
            Step = new Choice { Steps = [new Move { Target = panel.AddChild("Part") }] },
            Furniture = shelf,
            Limit = 3,
            Anything = new List<int?> { 1 },
        });
        var content = new Freezer().Add("panel", panel).Write()[20..];
        for (var at = 0; at < content.Length; at++)
            foreach (var bits in (byte[])[1, 2, 0x20, 0x80, 0xFF])
            {
                byte[] damaged = [.. content[..at], (byte)(content[at] ^ bits), .. content[(at + 1)..]];
                var error = Xunit.Record.Exception(() => Bundle.Open("room", BundleFile.Seal(damaged)).LoadAll<EngineObject>());
                Assert.True(error is null or ContentException, $"{at}, {bits}: {error}");
            }
    }

    [Fact]
    public void AnEndlessTemplateIsRefused()
    {
        _ = new World();
        var root = new SceneObject("Well");
        Enumerable.Range(0, 300).Aggregate(root, (parent, _) => parent.AddChild("Step"));
        var file = new Freezer().Add("well", root).Write();

        Assert.Contains("deep", Assert.Throws<ContentException>(() => Bundle.Open("room", file).Load<SceneObject>("well")).Message);
    }

    [Fact]
    public void DamagedAndOutdatedFilesEndInAnError()
    {
        var file = new Freezer().Add("shelf", new Furniture { Title = "Shelf", Prices = { [Size.Large] = new() { Key = "gold" } } }).Write();
        for (var at = 0; at < file.Length; at++)
        {
            var damaged = (byte[])file.Clone();
            damaged[at] ^= 0x55;
            Assert.Throws<ContentException>(() => Bundle.Open("room", damaged).Load<Furniture>("shelf"));
        }
        Assert.Throws<ContentException>(() => Bundle.Open("room", file[..^1]));

        // The same file, but whole: only its text was changed, as if it came from another version of the game.
        Assert.Contains("has no field Zitle", Assert.Throws<ContentException>(() => Load("Title", "Zitle")).Message);
        Assert.Contains("not among those", Assert.Throws<ContentException>(() => Load("Furniture", "Furnitura")).Message);

        void Load(string from, string to)
        {
            var text = System.Text.Encoding.Latin1.GetString(file, 20, file.Length - 20).Replace(from, to);
            Bundle.Open("room", BundleFile.Seal(System.Text.Encoding.Latin1.GetBytes(text))).Load<Furniture>("shelf");
        }
    }
}
