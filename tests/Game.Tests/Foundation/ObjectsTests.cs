/*
 * Checks the helpers that work on scene objects: copying transforms, playing frames, searching
 * trees and paths, following links, resetting to a template and aligning rectangles, with a few
 * text and type helpers beside them. The tests build small object trees, some inside the shared
 * world field and some standing alone, then compare what the helpers return. Time passes only when
 * a test runs or steps the world. Where a failure should be reported, LogLines is opened just
 * before the failing calls and its lines are compared afterwards.
 */
using System.Numerics;
using Engine;
using Game.Foundation;
using GlobalExtentions;
using GlobalExtentions.Components;
using GlobalExtentions.String;
using GlobalExtentions.Types;
using SceneManagement.Navigation;

namespace Game.Tests.Foundation;

public class ObjectsTests
{
    public class Mark : Component { public int Number; }

    readonly World world = new();

    [Fact]
    public void An_object_takes_over_anothers_place_in_the_world_under_its_own_parent()
    {
        // The parents differ in scale and position, so copying local values would not pass. Under
        // a parent of scale 2, the target needs a local scale of 1.5 to match the source's world
        // scale of 3.
        var (left, right) = (world.Create("left"), world.Create("right"));
        left.Transform.LocalScale = new(2);
        right.Transform.LocalPosition = new(5, 0, 0);
        right.Transform.LocalScale = new(3);
        var (target, source) = (left.AddChild("target").Transform, right.AddChild("source").Transform);
        source.SetLocalZAngle(30);

        Assert.Same(target, target.CopyFrom(source));
        Assert.Same(left, target.SceneObject.Parent);
        Assert.Equal((source.Position, source.Scale, 30f), (target.Position, target.Scale, MathF.Round(target.WorldAngles.Z, 3)));
    }

    [Fact]
    public void Frames_show_one_after_another_in_game_time()
    {
        // Three frames of 0.1 seconds take 0.3 seconds of game time. The first one appears after a
        // wait, so the sprite is still null at 0.05. The second spent at time scale 0 doesn't
        // count, and the last 0.31 seconds carry the routine past its end. Played in reverse, it
        // finishes on frames[0], which the closing callback records once.
        Sprite[] frames = [Assets.Picture("ui/frame-1"), Assets.Picture("ui/frame-2"), Assets.Picture("ui/frame-3")];
        var renderer = world.Create("host").Add<SpriteRenderer>();
        var shown = new List<Sprite>();
        renderer.StartRoutine(renderer.PlayFrameAnimation(frames, 0.1f, reverse: true, () => shown.Add(renderer.Sprite)));
        world.Run(0.05f);
        Assert.Null(renderer.Sprite);
        world.Time.Scale = 0;
        world.Run(1);
        Assert.Null(renderer.Sprite);
        world.Time.Scale = 1;
        world.Run(0.31f);
        Assert.Equal([frames[0]], shown);
    }

    [Fact]
    public void Searches_go_down_the_tree_and_may_skip_parts_of_it()
    {
        var root = new SceneObject("root");
        root.Add(new Mark { Number = 1 });
        var child = root.AddChild("child");
        child.Add(new Mark { Number = 2 });
        child.AddChild("grandchild").Add(new Mark { Number = 3 });

        Assert.Equal(1, root.Transform.FindChildRecursive<Mark>(_ => true).Number);
        // The two searches treat a skipped object differently. This one passes over the child's
        // own mark but still goes below it and finds 3, whereas FindAllChildsRecursive leaves out
        // the whole branch and returns just 1.
        Assert.Equal(3, root.Transform.FindChildRecursive<Mark>(mark => mark.Number > 1, at => at.Name == "child").Number);
        Assert.Equal([1, 2, 3], root.Transform.FindAllChildsRecursive<Mark>(_ => true).Select(mark => mark.Number));
        Assert.Equal([1], root.Transform.FindAllChildsRecursive<Mark>(_ => true, at => at.Name == "child").Select(mark => mark.Number));

        Assert.Same(child.Transform, root.Transform.AddMissingChildren("child"));
        // The first call creates the child and the second must find it again, so repeating the
        // call adds no duplicate.
        Assert.Same(root.Transform.AddMissingChildren("new"), root.Transform.AddMissingChildren("new"));
    }

    [Fact]
    public void Scene_paths_lead_to_inactive_objects_too()
    {
        // Two roots share the name window, and the first has no panel. A search that stopped at
        // the first matching root would miss the button.
        world.Create("window").AddChild("other");
        var panel = world.Create("window").AddChild("panel");
        panel.Active = false;
        var button = panel.AddChild("button").Add<Mark>();
        var path = button.GetObjectScenePath();
        Assert.Equal("window/panel/button", path);

        Assert.True(SceneHierarchyController.TryGetSceneObjectByPath(path, out Mark found));
        Assert.Same(button, found);
        Assert.Same(panel, world.ActiveScene.Find("window/panel"));
        // Each part between slashes is a pattern of its own, matched against one level of the
        // tree. Without an anchor it may match anywhere in the name, as anel does in panel.
        Assert.Same(panel, world.ActiveScene.FindByRegexPath("^win/^pan"));
        Assert.Same(button.SceneObject, world.ActiveScene.FindByRegexPath("dow$/anel/."));

        using var log = new LogLines();
        // The pattern ^dow fails because window merely contains dow. Each of the two failed
        // lookups logs one error, in the order of the calls.
        Assert.Null(world.ActiveScene.FindByRegexPath("^dow/panel"));
        Assert.False(SceneHierarchyController.TryGetSceneObjectByPath<Mark>("window/missing", out _));
        Assert.Equal(["Error: Nothing found by given path [^dow/panel]!", "Error: Nothing found by the given path: window/missing"], log);
    }

    [Fact]
    public void A_link_leads_to_its_object_in_its_own_scene_only()
    {
        static SceneObject Scene()
        {
            var root = new SceneObject("root");
            var mark = root.AddChild("mark").Add<Mark>();
            // The initializer adds entries to the dictionary that the navigator already has, so
            // that field must not be null when a navigator is created.
            root.Add(new SceneObjectNavigator { m_NavigationDictionary = { ["mark"] = mark.SceneObject, ["root"] = root } });
            return root;
        }

        world.Enter("home", Scene());
        // The link holds a key, not an object, and is looked up again on each call. That is why
        // the same link gives a different object once another scene has been entered.
        var link = new NavigationLink("mark", 0);
        Assert.True(link.TryGetObject(out var first));
        Assert.Equal("mark", first.Name);
        Assert.True(SceneObjectNavigator.TryGetObject<Mark>(link, out _));
        Assert.False(new NavigationLink("mark", 1).TryGetObject(out _));

        world.Enter("home again", Scene());
        Assert.True(link.TryGetObject(out var second));
        Assert.NotSame(first, second);

        using var log = new LogLines();
        // These fail for different reasons: root has an entry but carries no Mark, while missing
        // has no entry at all. Together they leave two log lines.
        Assert.False(SceneObjectNavigator.TryGetObject<Mark>("root", out _));
        Assert.False(SceneObjectNavigator.TryGetObject<Mark>("missing", out _));
        Assert.Equal(2, log.Count);
    }

    [Fact]
    public void A_reset_object_has_what_its_template_has()
    {
        var template = new SceneObject("template");
        template.Transform.LocalPosition = new(1, 2, 3);
        template.Add(new CircleCollider { Radius = 2 });
        template.Add<Mark>();
        // The object differs from the template in three ways: its collider has another radius to
        // take over, Mark is missing and BoxCollider is surplus. The two flags cover the last two.
        var changed = world.Create("changed");
        changed.Add<CircleCollider>();
        changed.Add<BoxCollider>();

        ResetStaffs.Reset(changed, template, addMissingComponents: true, removeExscessComponents: true, log: false);
        // The components are checked after a step of zero length, so the result holds once that
        // step has finished.
        world.Step(0);
        Assert.Equal(new(1, 2, 3), changed.Transform.LocalPosition);
        Assert.Equal(2, changed.Get<CircleCollider>().Radius);
        Assert.NotNull(changed.Get<Mark>());
        Assert.Null(changed.Get<BoxCollider>());
    }

    [Fact]
    public void A_types_relations_are_told_by_open_generics()
    {
        // An open generic has no type arguments to compare, so a plain IsAssignableFrom would
        // answer false here.
        Assert.True(typeof(List<int>).InheritsOrImplements(typeof(IEnumerable<>)));
        Assert.True(typeof(Mark).InheritsOrImplements(typeof(EngineObject)));
        Assert.False(typeof(Mark).InheritsOrImplements(typeof(SceneObject)));
    }

    [Fact]
    public void Texts_are_cut_joined_and_marked()
    {
        // The last piece keeps the remainder, 2500 - 2 * 1000 = 500.
        Assert.Equal([1000, 1000, 500], new string('x', 2500).SplitByLength(1000).Select(piece => piece.Length));
        Assert.Equal("a/b", GlobalExtentions.String.Extentions.SmartJoin("/", ["/a/", "b"]));
        // Channels are limited to 0 to 1 before they become hex: 0.5 gives 80 and -1 gives 00.
        // Alpha is left out of the tag.
        Assert.Equal("<color=#FF8000>gold</color>", "gold".Color(new Color(1, 0.5f, -1, 0)));
        Assert.Equal("¹⁰⁵", 105.Superscript());
    }

    [Fact]
    public void The_log_never_holds_what_was_copied()
    {
        using var log = new LogLines();
        "restore-key".CopyToClipboard();
        Assert.Equal("restore-key", GlobalExtentions.String.Extentions.PasteFromClipboard());
        // Comparing the whole log proves that one fixed line was written, without the copied text.
        Assert.Equal(["Log: copied to clipboard!"], log);
    }

    [Fact]
    public void Rectangles_are_aligned_inside_others()
    {
        var (target, parent) = (new Rect(0, 0, 20, 10), new Rect(-50, -25, 100, 50));
        // The result is the target's centre. Horizontally, -1 means the left edge: -50 + 20 / 2 =
        // -40. Vertically, 1 means the upper end: 25 - 10 / 2 = 20.
        Assert.Equal(new(-40, 20), AlignmentAttribute.RecalculateAlignment(target, parent, new(-1, 1)));
        // The reverse calculation divides an offset by half the size: 25 / 50 = 0.5 and -10 / 20 =
        // -0.5.
        Assert.Equal(new(0.5f, -0.5f), AlignmentAttribute.GetAliginment(new(25, -10), new(0, 0, 100, 40)));
    }

    [Fact]
    public void A_sprite_can_be_as_wide_as_an_image_of_it()
    {
        var picture = new Sprite("picture", Assets.Picture("ui/frame-1").Texture, new(0, 0, 50, 50));
        // The image is 100 units wide on a canvas scaled by 0.01, so it covers 1 world unit. The
        // sprite must reach that width whatever the size of its 50 pixel picture.
        var canvas = world.Create("canvas", new Rectangle(1280, 720));
        canvas.Transform.LocalScale = new(0.01f);
        var image = canvas.AddChild("image", new Rectangle(100, 20)).Add(new Image { Sprite = picture });
        var sprite = world.Create("sprite").Add(new SpriteRenderer { Sprite = picture });
        sprite.Transform.LocalScale = new Vector3(image.GetSpriteScale(), 1);
        Assert.Equal(1, sprite.Bounds.Size.X, 4);
    }
}
