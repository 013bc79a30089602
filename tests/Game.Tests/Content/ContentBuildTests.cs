/*
 * Tests the way of content from factory methods to files and back, along with the checks on
 * pictures and field values. The nested components and static Make methods are sample content,
 * which ObjectBuild finds in this assembly by their attributes. The tests of BuiltFiles instead
 * pass their own actions and note which of them run. Each test has a temporary folder, deleted by
 * Dispose, and starts with a new World from the constructor.
 */
using System.Reflection;
using Engine;
using Game.Foundation;
using GlobalExtentions;

namespace Game.Tests.Content;

// In here, so that [Scene] is the one of content and not the game's.
using global::Content;

public sealed class ContentBuildTests : IDisposable
{
    public class Gem : Component;

    public class Window : Component
    {
        public Gem Gem;
        public Sprite Picture;
    }

    public class Prices : Engine.Record
    {
        public int Gold;
    }

    [Asset("Board/Gem")] static SceneObject MakeGem() => new SceneObject("gem").Add<Gem>().SceneObject;

    [Asset("Prices")] static Prices MakePrices() => new() { Gold = 12 };

    /// <summary>
    /// The gem comes from Made.By and not from a direct call of MakeGem, so that the window refers
    /// to the asset of that name; the first test checks that both ways lead to one object.
    /// </summary>
    [Asset("Windows/Shop")]
    static SceneObject MakeShop() =>
        new SceneObject("shop").Add(new Window { Gem = Made.By(MakeGem).Get<Gem>(), Picture = Art.Ui.Window }).SceneObject;

    [Scene(0, "start")]
    static IEnumerable<SceneObject> MakeStart() => [new("camera"), Made.By(MakeShop).CopyTemplate()];

    readonly string folder = Directory.CreateTempSubdirectory("content").FullName;

    /// <summary>
    /// The world is not kept, for making it is what counts: the factories create scene objects
    /// without naming a world.
    /// </summary>
    public ContentBuildTests() => _ = new World();

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Made_objects_come_back_from_their_bundles_and_know_each_other()
    {
        // The block closes the built files before the folders below are opened for reading.
        using (var built = new BuiltFiles(Path.Combine(folder, "built")))
            ObjectBuild.Run(built, typeof(ContentBuildTests).Assembly);

        var resources = new Resources(Assets.Source);
        // The bundles get the same resources to look up what they refer to, so the shop's gem and
        // a gem loaded by name are the same object.
        resources.Add(new BundleFolder(Path.Combine(folder, "built", "objects"), resources));
        var shop = resources.Load<Window>("Windows/Shop");
        Assert.Same(resources.Load<Gem>("Board/Gem"), shop.Gem);
        Assert.Same(Art.Ui.Window, shop.Picture);
        Assert.Equal(12, resources.Load<Prices>("Prices").Gold);

        var scenes = new SceneFolder(Path.Combine(folder, "built", "scenes"), resources);
        Assert.Equal("start", scenes.NameOf(0));
        Assert.Equal(["camera", "shop"], scenes.Build(0).Select(root => root.Name));
    }

    [Fact]
    public void Only_what_changed_is_built_again()
    {
        var input = Path.Combine(folder, "input");
        var target = Path.Combine(folder, "built");
        var builds = new List<string>();
        // Runs one whole build. An action notes its name only when it is really run, so builds
        // tells what was made again, and RemoveOthers deletes the outputs not named this time.
        void Build(params string[] names)
        {
            builds.Clear();
            using var built = new BuiltFiles(target);
            foreach (var name in names)
                built.Add(name, "", [input], () =>
                {
                    builds.Add(name);
                    return File.ReadAllBytes(input);
                });
            built.RemoveOthers();
        }

        File.WriteAllText(input, "first");
        Build("a", "b/c");
        Build("a", "b/c");
        Assert.Empty(builds);

        // A lost output is made again although its input is unchanged, and its neighbour is left
        // alone.
        File.Delete(Path.Combine(target, "a"));
        Build("a", "b/c");
        Assert.Equal(["a"], builds);

        File.WriteAllText(input, "second");
        Build("b/c");
        Assert.Equal("second", File.ReadAllText(Path.Combine(target, "b/c")));
        Assert.False(File.Exists(Path.Combine(target, "a")));
    }

    [Fact]
    public void What_something_was_said_against_is_made_again_until_it_is_sound()
    {
        var fault = "no such gem";
        bool Build()
        {
            using var built = new BuiltFiles(Path.Combine(folder, "built"));
            // The list of inputs is empty, so a change of fault is nothing that the built files
            // could notice by themselves.
            built.Add("a", "", [], () =>
            {
                if (fault != "")
                    EngineLog.Error(fault);
                return [1];
            });
            return !built.HasFaults;
        }

        // The logged error marks the build as faulty, and its result does not count as up to date,
        // so the second call runs the action and fails again.
        Assert.Equal((false, false), (Build(), Build()));
        fault = "";
        Assert.True(Build());
        // The sound result is kept now and has no inputs that could change, so the action isn't
        // run and the new fault is never logged.
        fault = "made again";
        Assert.True(Build());
    }

    [Fact]
    public void A_drawing_that_is_saved_while_it_is_drawn_passes_on_no_new_look_under_its_old_name()
    {
        // The variable holds for the whole process, so its former value is remembered here and put
        // back in the finally block.
        var (input, cache) = (Path.Combine(folder, "input"), Environment.GetEnvironmentVariable("CONTENT_CACHE"));
        string Build(string checkout, Action meanwhile)
        {
            using var built = new BuiltFiles(Path.Combine(folder, checkout));
            built.AddShared("a", "", [input], () =>
            {
                meanwhile();
                return File.ReadAllBytes(input);
            });
            return File.ReadAllText(Path.Combine(folder, checkout, "a"));
        }

        Environment.SetEnvironmentVariable("CONTENT_CACHE", Path.Combine(folder, "cache"));
        try
        {
            File.WriteAllText(input, "old");
            // The input changes after the build has begun, so the action reads the new text.
            // Shared under the key of the old one, it would reach every checkout that still has
            // the old input.
            Build("one", () => File.WriteAllText(input, "new"));
            File.WriteAllText(input, "old");
            Assert.Equal("old", Build("another", () => { }));
            // The undisturbed second result is shared, so a third checkout gets it without running
            // its action.
            Assert.Equal("old", Build("third", () => Assert.Fail("It is drawn already.")));
        }
        finally
        {
            Environment.SetEnvironmentVariable("CONTENT_CACHE", cache);
        }
    }

    [Fact]
    public void Every_named_picture_is_there()
    {
        var named = Names(typeof(Art)).ToList();
        Assert.NotEmpty(named);
        Assert.DoesNotContain(named, picture => picture.Name == "missing");
        // Trimmed edges count: parts that share a canvas are laid over each other.
        Assert.Equal(Art.Goals.CanaryRedBody.Size, Art.Goals.CanaryRedWing.Size);
        Assert.Equal(new(72, 72, 72, 72), Art.Ui.Window.Border);
        Assert.NotEmpty(Art.Rooms.Kitchen.TableA.Outline);
    }

    public class Visit
    {
        [Date] public string Date = "";
        [Json] public string Guest = "";
    }

    public class Calendar : Component
    {
        [global::Scene] public List<int> Scenes = [];
        [AssetPath(typeof(Sprite))] public string Picture = "";
        public List<Visit> Visits = [];
    }

    [Fact]
    public void Fields_are_checked_by_what_they_are_about()
    {
        var world = new World { SceneSource = new SceneFolder(folder, new Resources()) };
        var problems = new List<string>();
        var check = new FieldCheck(world, problems);
        var room = new SceneObject("room");
        // An empty visit is in order, and so is one with a date of this form and JSON that can be
        // parsed.
        var calendar = room.AddChild("wall").Add(new Calendar { Visits = [new(), new() { Date = "24 12 2026 18:00", Guest = "{}" }] });
        check.Look(room);
        Assert.Empty(problems);

        (calendar.Scenes, calendar.Picture) = ([0], "ui/none");
        // Now each field is wrong: the empty folder has no scene 0, the picture doesn't exist, the
        // date has another form, and the brace is never closed.
        calendar.Visits = [new() { Date = "2026-12-24", Guest = "{" }];
        new FieldCheck(world, problems).Look(room);
        // Cuts off the path in front and the explanation from the colon on. What remains are the
        // fields in the order of their declaration, those of a list's items with the list's name
        // before them.
        Assert.Equal(["Scenes", "Picture", "Visits.Date", "Visits.Guest"], problems.Select(problem => problem["room/wall, Calendar.".Length..problem.IndexOf(':')]));
    }

    /// <summary>
    /// Goes down into nested types, so that a picture as deep as Art.Rooms.Kitchen.TableA is found
    /// too. The cast demands that each public static property on the way is a Sprite.
    /// </summary>
    static IEnumerable<Sprite> Names(Type type) => type.GetProperties(BindingFlags.Static | BindingFlags.Public)
        .Select(property => (Sprite)property.GetValue(null))
        .Concat(type.GetNestedTypes().SelectMany(Names));
}
